/*
 * Handles the selection, figures and pips of a part's row. SelectUpgrade switches the row, lets
 * the subclass react through OnSelectionChanged and, when selecting, routes CardUpgrade_Selected,
 * on which the rows of other parts unselect themselves. The pips depend on m_upgradeSelected, so
 * ShowPart has to run again after the selection changes.
 */
#include "features/card_care/upgrade/ui_part_row.h"

#include "cards/card_record.h"
#include "cards/upgrade_data.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/upgrade/ui_card_upgrade_stat.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIPartRow)

void UIPartRow::OnWillTransitionIn() {
    Listen({UIEventCode::CardUpgrade_Selected}, &UIPartRow::OnPartSelected);
}

void UIPartRow::OnHasTransitionedIn() {
    // The engine's row is the one selected at the start, unless it is hidden.
    if (m_upgradeType == CardUpgradeType::Engine && Owner().IsActiveInHierarchy()) {
        SelectUpgrade(true);
    }
}

void UIPartRow::OnPartSelected(CardUpgradeType part) {
    if (part != m_upgradeType) {
        SelectUpgrade(false);
    }
}

void UIPartRow::SelectUpgrade(bool isSelected) {
    // Only false after false stops here. Selecting a selected row goes through again, which
    // UICardUpgrades relies on to cancel a fuse.
    if (!std::exchange(m_upgradeSelected, isSelected) && !isSelected) {
        return;
    }
    m_selectTrigger->SetActive(!isSelected);
    m_buttons->SetActive(isSelected);
    m_animator->Play(isSelected ? "UpgradeSelected" : "UpgradeUnselected");
    OnSelectionChanged();
    if (isSelected) {
        Route(UIEventCode::CardUpgrade_Selected, m_upgradeType);
    }
}

void UIPartRow::ShowPart(const CardRecord& card) {
    bool canUpgrade = card.CanUpgrade(m_upgradeType);
    m_upgradeStageLabel->SetText(
        Localisation::LocaliseFormat("CARD_UPGRADE_STAGE", card.GetUpgradeData(m_upgradeType).DisplayString()));
    // A part that cannot be upgraded gets an empty change, so that its figures are hidden.
    CardUpgradeDelta delta = canUpgrade ? card.CalculatePotentialUpgradeDelta(m_upgradeType) : CardUpgradeDelta();
    m_topSpeedStat->SetValue(delta.topSpeed);
    m_zeroToSixtyTimeStat->SetValue(delta.zeroTo60);
    m_gripStat->SetValue(delta.handling);
    m_weightStat->SetValue(delta.mass);
    m_gateHint->SetActive(canUpgrade && card.IsNextUpgradeCardFusion(m_upgradeType));
    ShowPips(card);
}

void UIPartRow::ShowPips(const CardRecord& card) {
    // With done = 2 and showsNext, pips 0 and 1 are painted as upgraded, 2 as next and the rest in
    // the default colour.
    auto paint = [](const std::vector<Ref<Image>>& pips, int done, bool showsNext) {
        for (int i = 0; const Ref<Image>& pip : pips) {
            pip->SetColor(i < done                 ? kUpgradedPipColour
                          : i == done && showsNext ? kNextUpgradePipColour
                                                   : kDefaultPipColour);
            ++i;
        }
    };
    UpgradeData part = card.GetUpgradeData(m_upgradeType);
    bool showsNext = m_upgradeSelected && card.CanUpgrade(m_upgradeType);
    // Once the sub-stages are full, the next step is the gate, so the highlight moves from the
    // upgrade pips to the gate's.
    bool isAtGate = part.m_subStageIndex == UpgradeData::kMaxNumSubStages;
    paint(m_upgradePips, part.GetUpgradeLookupIndex(), showsNext && !isAtGate);
    paint(m_fuseGatePips, part.m_stageIndex, showsNext && isAtGate);
}

}  // namespace gridlane
