// The screen on which the player sets a card against each race, for all races at once.
#pragma once

#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_card_showcase.h"
#include "contracts/ui/i_quick_card_pick_screen.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen_base.h"

namespace gridlane {

class CardDropData;
class ICarWishlistService;
class UICard;
class UICardDropVFXController;
class UIQuickChallengeCardPickSlot;

/// The slots move the cards. The screen notes in the hand which race each card is to drive, and marks the slot to fill
/// next. Placing the last card starts the match, so there is no button for it.
class UIQuickChallengeCardPickScreen : public UIChallengeCardPickScreenBase,
                                       public IQuickCardPickScreen,
                                       public ICardShowcase {
    DESCRIBE(UIQuickChallengeCardPickScreen, UIChallengeCardPickScreenBase, m_debugResolveMatchButton,
             m_debugFillAllSlotsButton, m_quickChallengeCardPickSlots, m_cardDropVFXController, m_refreshButton,
             m_inputBlocker, m_title, m_wishlistService, OnResetButtonClicked)
public:
    using Slots = std::vector<Ref<UIQuickChallengeCardPickSlot>>;
    const Slots& QuickChallengeCardPickSlots() const { return m_quickChallengeCardPickSlots; }

    void SetTitleLabelText(const std::string& text) override { m_title->SetText(text); }
    void SetActiveRefreshButton(bool isActive) override { m_refreshButton->SetActive(isActive); }
    void SetActiveDebugFillAllSlotsButton(bool isActive);
    void SetActiveDebugResolveMatchButton(bool isActive);
    void OnResetButtonClicked();

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

protected:
    /// Called whenever a card has been placed or taken back.
    virtual void HighlightNextSlot();

private:
    void OnCardDropped(CardDropData& drop);
    void OnCardSelected(UICard& face);
    void ReceiveDroppedCard(const std::shared_ptr<CardRecord>& card, const UIQuickChallengeCardPickSlot& slot);
    int NumCardsDropped() const;
    Routine DelayedResolveMatchAndSwitchScreen();

    OptionalRef<SceneObject> m_debugResolveMatchButton, m_debugFillAllSlotsButton;
    Slots m_quickChallengeCardPickSlots;
    OptionalRef<UICardDropVFXController> m_cardDropVFXController;
    Ref<SceneObject> m_refreshButton, m_inputBlocker;
    Ref<Label> m_title;
    Use<ICarWishlistService> m_wishlistService;

    bool m_respondToDrop = true;  // false once the last card has been placed
};

/// The same screen, with the opponent's car for each race above its slot. As soon as both cars of a race are known,
/// each has the figures marked in which it beats the other.
class UIQuickChallengeCardPickScreenWithOpponentHand : public UIQuickChallengeCardPickScreen {
    DESCRIBE(UIQuickChallengeCardPickScreenWithOpponentHand, UIQuickChallengeCardPickScreen, m_opponentCards)
public:
    void OnWillTransitionIn() override;

protected:
    void HighlightNextSlot() override;

private:
    void OnHandSetMode(HandMode mode);

    std::vector<Ref<UICard>> m_opponentCards;
};

}  // namespace gridlane
