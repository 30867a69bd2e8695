/*
 * Shows a signed, coloured change, or hides itself if the change is too small.
 */
#include "features/card_care/upgrade/ui_card_upgrade_stat.h"

#include "engine/view/look.h"
#include "foundation/text/local_text.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UICardUpgradeStat)

void UICardUpgradeStat::SetValue(float delta) {
    bool changes = std::abs(delta) > kMinValue;
    Owner().SetActive(changes);
    m_label->SetText(changes ? LocalText::Format(delta > 0 ? "+{0:N2}" : "{0:N2}", delta) : "");
    // With m_biggerIsBetter false, -0.2 gives false == false, and so the good colour.
    m_label->SetColor((delta > 0) == m_biggerIsBetter ? UICard::kUpgradeStatPlus : Look::kBad);
}

}  // namespace gridlane
