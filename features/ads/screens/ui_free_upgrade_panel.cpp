/*
 * Shows what a free upgrade of the selected part is worth: the step in level, its usual price and
 * the change in performance. The card arrives with a refresh and the part with an event, and Show
 * needs both, so the refresh has to come before the first selection.
 */
#include "features/ads/screens/ui_free_upgrade_panel.h"

#include "cards/car_type_texts.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "contracts/player/currency_amount.h"
#include "contracts/ui/ui_event_code.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIFreeUpgradePanel)

void UIFreeUpgradePanel::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    m_card = parameter.Share<CardRecord>();
}

void UIFreeUpgradePanel::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({UIEventCode::RewardedAd_UpgradeSelected}, &UIFreeUpgradePanel::Show);
}

void UIFreeUpgradePanel::Show(CardUpgradeType part) {
    m_content->SetActive(true);
    m_part->SetText(CardUpgradeTypeToString(part));
    m_levels->SetText(m_card->GetUpgradeData(part).DisplayString() + " → " + NextLevelText(*m_card, part));
    // The cash price of the next step serves only as a display of its worth; nothing is charged
    // here.
    CurrencyAmount price{CurrencyType::Cash, m_card->GetNextUpgradeCost(part)};
    m_worth->SetText(Localisation::LocaliseFormat("ADS_UPGRADE_WORTH", price.ToHtmlString()));

    CardUpgradeDelta delta = m_card->CalculatePotentialUpgradeDelta(part);
    m_topSpeed->SetValue(delta.topSpeed);
    m_zeroTo60->SetValue(delta.zeroTo60);
    m_handling->SetValue(delta.handling);
    m_mass->SetValue(delta.mass);
}

}  // namespace gridlane
