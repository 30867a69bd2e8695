/*
 * Fills the panel beside a card and opens its explanations. A refresh passes the panel to the
 * controller in its parameter, while a tap on a sign ends in Explain, which opens a popup.
 */
#include "ui/cards/decorations/ui_card_special_info_panel.h"

#include "cards/tables/card_tier_list.h"
#include "platform/languages/localisation.h"
#include "ui/cards/decorations/ui_card_messaging_popup.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardSpecialInfoPanel)

void UICardSpecialInfoPanel::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UICardSpecialInfoPanel>>()) {
        controller->RefreshUI(*this);
    }
}

void UICardSpecialInfoPanel::Setup(bool isLegacyCar, bool isPrizeCar) {
    Owner().SetActive(isLegacyCar || isPrizeCar);
    UIUtils::SetGameObjectActive(m_legacyTierRootObject, isLegacyCar);
    UIUtils::SetGameObjectActive(m_prizeCarRootObject, isPrizeCar);
    const char* key = isLegacyCar ? "INFO_CARD_LEGACY" : "INFO_CARD_UNCOLLECTABLE";
    // Both signs share this one label, so it names a reason only when exactly one applies. If both
    // flags are true, true != true is false and the label is emptied.
    UIUtils::SetText(m_specialInfoText, isLegacyCar != isPrizeCar ? Localisation::Localise(key) : "");
}

void UICardSpecialInfoPanel::SetTierColor(int tier) {
    if (tier >= 1 && tier <= kNumTiers) {
        UIUtils::SetColour(m_legacyTierButtonImage, UIUtils::GetTierColour(tier));
    }
}

void UICardSpecialInfoPanel::Explain(std::string_view headerKey, std::string_view messageKey) {
    // The texts are localised here because the popup shows its strings unchanged.
    m_screenManager->Open<UICardMessagingPopup>(std::make_shared<UICardMessagingPopupController>(
        Localisation::Localise(headerKey), Localisation::Localise(messageKey)));
}

}  // namespace gridlane
