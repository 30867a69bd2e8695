/*
 * Coordinates the rows and the fuse panel through events. A row's Card_FuseStart opens the panel
 * and hides the rows that are not selected; selecting a part, confirming the fuse or an upgrade
 * closes it and brings them back. OnRefreshContent has to supply the card before
 * OnWillTransitionIn, which otherwise registers no listeners.
 */
#include "features/card_care/upgrade/ui_card_upgrades.h"

#include "cards/card_record.h"
#include "cards/i_card_view.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/card_care/fuse/ui_card_fusing.h"
#include "features/card_care/upgrade/ui_card_upgrade.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UICardUpgrades)

UICardUpgrade& UICardUpgrades::RowOf(CardUpgradeType part) const {
    auto row = std::ranges::find(m_upgrades, part, [](const Ref<UICardUpgrade>& any) { return any->UpgradeType(); });
    // The fallback takes the first row, so the list must not be empty.
    return row == m_upgrades.end() ? *m_upgrades.front() : **row;
}

void UICardUpgrades::OnRefreshContent(const Param& parameter) {
    m_cardRecord = ICardView::CardOf(parameter);
    Owner().SetActive(m_cardRecord != nullptr);
    ShowPoints();
}

void UICardUpgrades::ShowPoints() {
    if (m_cardRecord) {
        m_upgradeSlotsLabel->SetText(Format("{0}/{1}", m_cardRecord->UpgradeSlotsUsed(), CardRecord::kMaxUpgradeSlots));
    }
}

void UICardUpgrades::OnWillTransitionIn() {
    // Without a card, no event may reach OnFuseStart, which reads the record unchecked.
    if (!m_cardRecord) {
        return;
    }
    Listen({UIEventCode::Card_FuseStart}, &UICardUpgrades::OnFuseStart);
    Listen({UIEventCode::Card_FuseConfirm, GameEventCode::PlayerDeck_CardsUsedForFusing},
           &UICardUpgrades::CloseFusePanel);
    Listen({UIEventCode::CardUpgrade_Selected}, &UICardUpgrades::OnPartSelected);
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded}, &UICardUpgrades::OnCardUpgraded);
}

void UICardUpgrades::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    m_upgradeParticleObject->Owner().SetActive(false);
}

void UICardUpgrades::OnPartSelected(CardUpgradeType part) {
    m_lastSelectedUpgrade = part;
    m_upgradeParticleObject->Owner().SetActive(false);
    CloseFusePanel();
}

void UICardUpgrades::OnCardUpgraded() {
    CloseFusePanel();
    ShowPoints();
    m_upgradeParticleObject->Owner().SetActive(true);
    m_upgradeParticleObject->Play("Burst");
}

// ---- The fuse panel

void UICardUpgrades::OnFuseStart(CardUpgradeType part) {
    int gateCost = m_cardRecord->GetNextUpgradeCost(part);
    Route(AnalyticsEventCode::Card_FuseStart, CardFuseStartData{m_fusePanel->FuseCardCount(), gateCost, m_cardRecord});
    // The story starts only if the panel allows the fuse, and no longer once it has been
    // completed.
    if (m_fusePanel->IsFuseAllowed() && !m_tutorialManager->IsStoryCompleted(TutorialStory::FirstFuseCard)) {
        Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, TutorialStory::FirstFuseCard);
        Route(AnalyticsEventCode::Flow_FuseStart);
    }
    m_upgradeParticleObject->Owner().SetActive(false);
    MakeRoomForFusePanel(true);
    m_fusePanel->Open();
}

void UICardUpgrades::OnFuseCancelled() {
    // The row may well be selected already, but SelectUpgrade does not stop at that: it ends the
    // row's fuse mode and routes CardUpgrade_Selected, which comes back to OnPartSelected here and
    // closes the panel.
    RowOf(m_lastSelectedUpgrade).SelectUpgrade(true);
}

void UICardUpgrades::CloseFusePanel() {
    // Several events can ask for this in turn, as the confirmation of a fuse and the upgrade after
    // it do. The second finds the panel closed and changes nothing.
    if (m_fusePanel->IsOpen()) {
        m_fusePanel->Close();
        MakeRoomForFusePanel(false);
    }
}

void UICardUpgrades::MakeRoomForFusePanel(bool isOpen) {
    m_roomForFusePanel->SetActive(isOpen);
    for (const Ref<UICardUpgrade>& row : m_upgrades) {
        row->Owner().SetActive(!isOpen || row->IsSelected());
    }
}

}  // namespace gridlane
