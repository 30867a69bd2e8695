// Shown when an event is over: the trophies count up, the rank counts down, and the player gets all prizes as one pack.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class EventRewardData;
class IEventModeManager;
class UIEventMatchPrize;
class UIPrizeDisplay;

class UIEventRewardPopupPrizeDisplay : public UIElement {
    DESCRIBE(UIEventRewardPopupPrizeDisplay, UIElement, m_largeDisplays, m_currencyDisplaysRoot, m_currencyDisplays)
public:
    void Setup(const EventPrizes& prizes);

private:
    std::vector<Ref<UIPrizeDisplay>> m_largeDisplays;
    Ref<SceneObject> m_currencyDisplaysRoot;
    std::vector<Ref<UIEventMatchPrize>> m_currencyDisplays;
};

/// Its parameter is an EventRewardData. The server has already paid the prizes, and the cards are in the deck: the pack
/// only presents them.
class UIEventRewardPopup : public PopupBase {
    DESCRIBE(UIEventRewardPopup, PopupBase, m_eventNameLabel, m_eventTypeBG, m_tierLabel, m_eventScoreLabel,
             m_trophyScoreLabel, m_rankNumberLabel, m_entrantsLabel, m_rejectedNote, m_multiItemPrizeDisplay,
             m_yesButton, m_eventModeManager, OnClaimPrizesClicked, OnTransInEndFinish)
public:
    void OnClaimPrizesClicked();
    void OnTransInEndFinish();

    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

private:
    Routine TickRankAndTierThenContinue();
    Routine Count(Ref<Label> label, int from, int to);
    std::string TierText() const;
    /// A copy of the pack that the player has won, or else an empty pack, to which all other prizes are added.
    std::shared_ptr<CardPackData> PackOfPrizes() const;

    Ref<Label> m_eventNameLabel, m_tierLabel, m_eventScoreLabel, m_trophyScoreLabel, m_rankNumberLabel, m_entrantsLabel;
    Ref<Image> m_eventTypeBG;
    Ref<SceneObject> m_rejectedNote;
    Ref<UIEventRewardPopupPrizeDisplay> m_multiItemPrizeDisplay;
    Ref<Button> m_yesButton;
    Use<IEventModeManager> m_eventModeManager;

    std::shared_ptr<EventRewardData> m_rewardData;
    int m_tierNum = 1;
    EventPrizes m_prizes;
    bool m_isClaimingPrize = false;
};

}  // namespace gridlane
