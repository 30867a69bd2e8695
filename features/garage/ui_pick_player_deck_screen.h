// The garage, with "My cars" and "All cars". Here the player also picks the hand for a match.
#pragma once

#include <functional>
#include <memory>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "foundation/injectable.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ICarWishlistService;
class IDependencyInjector;
class IEventModeManager;
class ILocalisationService;
class IMatchEngine;
class INotificationsService;
class IPlayerDeckService;
class IPlayerLevelService;
class IServerDateTimeService;
class ITutorialManager;
class IUIPickPlayerDeckScreenController;
class PopupBase;
class UICard;
class UICardDeckGrid;
class UICardGridEntry;
class UIHand;
class UITrackWithOpponentsPreviewPanel;

/// Shown with a PickPlayerDeckMode, or with the IUIPickPlayerDeckScreenController of a game mode. Such a controller
/// sets up the bars itself, and gets the hand when the player may race with it. The bottom bar shows the hand, and this
/// screen fills it by events.
class UIPickPlayerDeckScreen : public ScreenBase, public IPickPlayerDeckScreen, public IInjectable {
    DESCRIBE(UIPickPlayerDeckScreen, ScreenBase, m_cardDeckGrid, m_cardDeckGridDragTarget, m_compareHint, m_racesPanel,
             m_tutorialManager, m_matchEngine, m_playerDeck, m_playerLevel, m_wishlistService, m_notificationsService,
             m_dependencyInjector, m_serverDateTimeService, m_eventManager, m_localisationService, AddCurrentToWishlist,
             RemoveCurrentFromWishlist)

public:
    using Mode = PickPlayerDeckMode;

    Mode CurrentMode() const { return m_mode; }
    const Ref<UICardDeckGrid>& CardDeckGrid() const { return m_cardDeckGrid; }
    /// For the way back from the races to the hand: the next time the garage is shown, it has the same filter, place
    /// and panel as before.
    void StayAsLeft();

    // ---- For a controller's RefreshUI

    void SetMode(Mode mode) override { m_mode = mode; }
    bool IsPickingHand() const override {
        return m_mode == Mode::PickingForMatch || m_mode == Mode::PickingForClubEvent;
    }
    void SetRandomHandRequestCallback(std::function<void()> callback) override;
    void SetActiveCardDeckGridDragTarget(bool isActive) override;
    void SetOverrideCardRecordList(CardRecordList cards) override;

    // ---- For lessons and tools

    /// While it is blocked, a tap on a card does nothing.
    void SetDoBlockCardSelect(bool doBlock) { m_doBlockCardSelect = doBlock; }
    /// Calls `callback` for each cell that shows a card now, in the order of the grid.
    void QueryCardDeckGridCardSlots(const std::function<void(UICardGridEntry&)>& callback) const;
    /// The next card that the player taps is compared with this one. Null cancels that.
    void SetupCardCompare(std::shared_ptr<CardRecord> card);
    /// Both apply to the cars of all cards in the grid.
    void AddCurrentToWishlist();
    void RemoveCurrentFromWishlist();

    void OnRefreshContent(const Param& parameter) override;
    bool ReadyForTransitionIn() const override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

protected:
    virtual void HandValidated();

private:
    // Showing and hiding.
    void OpenForManagement();
    void OpenForPicking();
    void LinkBackToMatchList();
    void DeclareModeAndSetTitles() const;
    void StartStories() const;
    void OnEventFinished(const std::shared_ptr<EventGL>& ended);
    void LeaveForEventList(std::shared_ptr<EventGL> event);
    Routine DelayedSwitchToPickEventMatchScreen(std::shared_ptr<EventGL> event);

    // The grid's cards, and popups.
    void OnCardSelected(UICard& card);
    Param CardInfoControllerFor(const std::shared_ptr<CardRecord>& card) const;
    void OnCardCompare(UICard& card);
    void OnComparisonClosed(const std::shared_ptr<CardRecord>& newCar);
    void OnHeldCardsGone();
    void OnBackToStartClicked();
    void OnSlotOptions();
    void OnPopupClosed(PopupBase& popup);
    void AskAboutNotifications();

    // The hand (ui_pick_player_deck_screen_hand.cpp).
    void RestoreHand();
    Routine DelayedRecoverHandFromEventHandMemory();
    void DoRestoreHand(CardRecordList hand) const;
    void OnCardAddToHand(UICard& card);
    void OnCardRemoveFromHand(UICard& card);
    void OnHandSelected(UIHand& hand);
    void OnRandomHandClicked();
    void OnBottomBarNextClicked();
    enum class Verdict { MayPlay, Refused, StoryExplains };
    Verdict JudgeHand();
    void OnEligibilityPopupClosed();

    Ref<UICardDeckGrid> m_cardDeckGrid;
    Ref<SceneObject> m_cardDeckGridDragTarget;  // the space for the hand, which the grid leaves free while it is active
    OptionalRef<SceneObject> m_compareHint;     // tells the player to tap the second card of a comparison
    Ref<UITrackWithOpponentsPreviewPanel> m_racesPanel;
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IPlayerLevelService> m_playerLevel;
    Use<ICarWishlistService> m_wishlistService;
    Use<INotificationsService> m_notificationsService;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IEventModeManager> m_eventManager;
    Use<ILocalisationService> m_localisationService;

    Mode m_mode = Mode::CardManagement;
    std::shared_ptr<IUIPickPlayerDeckScreenController> m_controller;
    std::function<void()> m_randomHandCallback;
    std::shared_ptr<CardRecord> m_compareCardRecord;  // waits until a second card is tapped
    bool m_doBlockCardSelect = false;
    Ref<PopupBase> m_eligibilityPromptPopup;
    std::shared_ptr<EventGL> m_currentlyViewingEvent;
};

}  // namespace gridlane
