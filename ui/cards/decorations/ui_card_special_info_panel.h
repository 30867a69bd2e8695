// A panel beside a card. It says that the car has changed its tier, or that it can only be won.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IScreenManager;

/// Its template is "CardSpecialInfoPanel", and an IUIElementController<UICardSpecialInfoPanel> fills it. It has two
/// signs, and a tap on either opens an explanation.
class UICardSpecialInfoPanel : public UIElement {
    DESCRIBE(UICardSpecialInfoPanel, UIElement, m_legacyTierRootObject, m_legacyTierButtonImage, m_prizeCarRootObject,
             m_specialInfoText, m_screenManager, OnLegacyTierInfoButtonClicked, OnPrizeCarInfoButtonClicked)
public:
    void Setup(bool isLegacyCar, bool isPrizeCar);
    /// Colours the sign for changed tiers. Does nothing if the number isn't a tier.
    void SetTierColor(int tier);
    void OnLegacyTierInfoButtonClicked() { Explain("POPUP_LEGACY_HEADER", "POPUP_LEGACY_MESSAGE"); }
    void OnPrizeCarInfoButtonClicked() { Explain("POPUP_PRIZE_CAR_HEADER", "POPUP_PRIZE_CAR_MESSAGE"); }

    void OnRefreshContent(const Param& parameter) override;

private:
    void Explain(std::string_view headerKey, std::string_view messageKey);

    OptionalRef<SceneObject> m_legacyTierRootObject;
    OptionalRef<Image> m_legacyTierButtonImage;
    OptionalRef<SceneObject> m_prizeCarRootObject;
    OptionalRef<Label> m_specialInfoText;
    Use<IScreenManager> m_screenManager;
};

}  // namespace gridlane
