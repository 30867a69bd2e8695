// The screen with the matches of one location. The driving lessons use it too, with a grid of their own.
#pragma once

#include "contracts/match/i_single_player_match_data.h"
#include "features/campaign/outstanding_prize_picks.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class IMatchEngine;
class IPlayerDeckService;
class IPlayerOfferService;
class ISinglePlayerMatchHistoryService;
class UILoadedImage;
class UIPickMatchScreen;
class UIRecyclingList;

class IUIPickMatchScreenController : public IUIScreenController<UIPickMatchScreen> {
public:
    /// The moment to open a popup that has been waiting.
    virtual void OnHasTransitionedIn(UIPickMatchScreen& screen) = 0;
    virtual void OnMatchSelected(UIPickMatchScreen& screen, const ISinglePlayerMatchData& matchData) = 0;
    virtual void OnMatchTypeClicked(UIPickMatchScreen& screen, int matchTypeIndex) = 0;
};

/// It reacts to Match_Selected, no matter who routes it. Without a controller it shows the location that is selected in
/// the match engine.
class UIPickMatchScreen : public ScreenBase {
    DESCRIBE(UIPickMatchScreen, ScreenBase, m_matchGrid, m_backdrop, m_completedMatchesPanel,
             m_completedMatchesCountText, m_totalMatchesCountText, m_progressBarImage, m_doDisableObjectOnTransOut,
             m_matchEngine, m_history, m_prizes, m_deck, m_offers, OnMatchTypeClicked)
public:
    const Ref<UIRecyclingList>& MatchGrid() const { return m_matchGrid; }
    /// Shows the bars and the backdrop, and makes the back button lead to the map. The location may be null.
    void ShowSurroundings(const LocationData* location);
    void SetCompleteLabelActive(bool isActive);
    void SetCompletedMatchesProgress(int completedMatchesCount, int totalMatchesCount);
    void OnMatchTypeClicked(int matchTypeIndex);

    bool ReadyForTransitionIn() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

private:
    void OnMatchSelected(const Param& parameter);

    // Used only without a controller.
    bool TryShowTutorialLockedBoxPopup();
    bool TryShowOutstandingPrizePicksPopup();
    void TryShowRateUsPrompt() const;
    void OnPopupClosed(PopupBase& popup);

    Ref<UIRecyclingList> m_matchGrid;
    OptionalRef<UILoadedImage> m_backdrop;
    Ref<SceneObject> m_completedMatchesPanel;
    Ref<Label> m_completedMatchesCountText;
    Ref<Label> m_totalMatchesCountText;
    Ref<Image> m_progressBarImage;
    bool m_doDisableObjectOnTransOut = false;
    Use<IMatchEngine> m_matchEngine;
    Use<ISinglePlayerMatchHistoryService> m_history;
    Use<IPlayerPrizeService> m_prizes;
    Use<IPlayerDeckService> m_deck;
    Use<IPlayerOfferService> m_offers;

    Ref<IUIPickMatchScreenController> m_controller;
    std::optional<OutstandingPrizePicks> m_outstandingPrizePicks;
    Ref<PopupBase> m_outstandingPrizePicksMessagePopup;
};

}  // namespace gridlane
