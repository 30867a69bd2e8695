/*
 * Draws the ladders from the state of their manager and sends presses back to it. A refresh
 * creates a short-lived controller for each ladder on the screen, which fills the header and then
 * the rungs, and finishes by writing the timers. UpdateCallback rewrites only the timers, without
 * touching the rest. Both leave the screen as it is while the manager has no ladders, because the
 * lookups by type need them.
 */
#include "features/ads/screens/progressive_ads_screen_controller.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/view/look.h"
#include "features/ads/rewards/progressive_ads_manager.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

/// Fills the header and the rungs of one ladder.
class ProgressiveAdsLadderController : public IUIElementController<UIProgressiveAdsLadderHeader>,
                                       public IUIElementController<UIProgressiveAdsButton> {
public:
    // Keeps references into the manager's data, so an instance is made anew for each refresh and
    // not stored.
    ProgressiveAdsLadderController(ProgressiveAdsManager& manager, AdsLadderType type)
        : m_manager(manager), m_type(type), m_ladder(manager.Ladders()[type]) {}

    void RefreshPanels(const UIProgressiveAdsScreen::Ladder& panels) {
        // SetController calls RefreshUI at once and keeps no reference to the controller. That is
        // why a temporary object can serve here.
        panels.header->SetController(*this);
        for (int index = 0; const Ref<UIProgressiveAdsButton>& button : panels.buttons) {
            button->SetController(*this, index++);
        }
    }

    void RefreshUI(UIProgressiveAdsLadderHeader& header) override {
        Connect(header);
        header.SetNoCarsWarningPanelActive(m_type == AdsLadderType::Upgrades && !m_manager.HasCarForUpgrade());
        header.SetButtonInteractable(m_manager.CanClaimPrizeForLadder(m_type));
        header.SetTimerPanelActive(m_ladder.HasTimerStarted());
    }

    void RefreshUI(UIProgressiveAdsButton& button) override {
        int rung = button.LadderIndex();
        Connect(button);
        // The screen may have more buttons than the ladder has rungs. With 5 buttons and 3 rungs,
        // those with index 3 and 4 are hidden.
        button.Owner().SetActive(rung < m_ladder.RungCount());
        // Rungs are claimed in order. If the next prize has index 2, then 0 and 1 show as claimed,
        // 2 can be pressed if the manager allows a claim, and higher ones stay locked.
        button.SetButtonInteractable(rung == m_ladder.NextPrizeIndex() && m_manager.CanClaimPrizeForLadder(m_type));
        button.SetClaimed(rung < m_ladder.NextPrizeIndex());
        std::optional<EventPrizeData> prize = m_ladder.GetPrizeForIndex(rung);
        // The Upgrades ladder expects cash prizes just as the cash ladder does. For a missing
        // prize or one of another type the button keeps its present title.
        if (prize && prize->Type() == (m_type == AdsLadderType::Gold ? PrizeType::Gold : PrizeType::Cash)) {
            button.SetTitleTextAndColor(UIUtils::GetIconWithValueString(Icon(), prize->IntValue()), Colour());
        }
    }

private:
    UIUtils::Icons Icon() const { return m_type == AdsLadderType::Gold ? UIUtils::Icons::Gold : UIUtils::Icons::Cash; }
    Color Colour() const { return m_type == AdsLadderType::Upgrades ? Look::kLink : UIUtils::GetIconColor(Icon()); }

    void Connect(UIAdsLadderPart& part) const {
        part.SetColour(Colour());
        // Captures the manager and the type instead of `this`: the controller is gone by the time
        // the player presses.
        part.SetOnClickCallback(
            WhileAlive(&m_manager, [manager = &m_manager, type = m_type] { manager->OnClaimButtonPressed(type); }));
    }

    ProgressiveAdsManager& m_manager;
    AdsLadderType m_type;
    const AdsLadderData& m_ladder;
};

}  // namespace

void ProgressiveAdsScreenController::RefreshUI(UIProgressiveAdsScreen& screen) {
    if (!m_progressiveAdsManager->HasLadders()) {
        return;
    }
    for (const UIProgressiveAdsScreen::Ladder& ladder : screen.Ladders()) {
        ProgressiveAdsLadderController(*m_progressiveAdsManager, ladder.type).RefreshPanels(ladder);
    }
    // Writes the timers at once, so that a refreshed screen doesn't show old text until the next
    // update.
    UpdateCallback(screen);
}

void ProgressiveAdsScreenController::UpdateCallback(UIProgressiveAdsScreen& screen) {
    if (!m_progressiveAdsManager->HasLadders()) {
        return;
    }
    for (const UIProgressiveAdsScreen::Ladder& ladder : screen.Ladders()) {
        // Measured against the server's time, not the device's: a finish at 12:30 seen at 12:10
        // leaves 20 minutes. The text is set even if the timer hasn't started, since RefreshUI
        // hides its panel then.
        ladder.header->SetTimerText(m_progressiveAdsManager->Ladders()[ladder.type].TimerFinishTime() -
                                    Game::ServerTime());
    }
}

void ProgressiveAdsScreenController::OnWillTransitionIn(UIProgressiveAdsScreen& screen) {
    m_progressiveAdsManager->RegisterScreenController(*this);
    RefreshUI(screen);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::BottomBar_Hide);
}

void ProgressiveAdsScreenController::OnHasTransitionedOut(UIProgressiveAdsScreen&) {
    m_progressiveAdsManager->DeregisterScreenController(*this);
}

}  // namespace gridlane
