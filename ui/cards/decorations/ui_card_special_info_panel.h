// Says beside a card that its car has changed its tier, or can only be won.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IScreenManager;

/// The template "CardSpecialInfoPanel". It is filled by an IUIElementController<UICardSpecialInfoPanel>; each of its
/// two signs opens an explanation.
class UICardSpecialInfoPanel : public UIElement {
    DESCRIBE(UICardSpecialInfoPanel, UIElement, m_legacyTierRootObject, m_legacyTierButtonImage, m_prizeCarRootObject,
             m_specialInfoText, m_screenManager, OnLegacyTierInfoButtonClicked, OnPrizeCarInfoButtonClicked)
public:
    void Setup(bool isLegacyCar, bool isPrizeCar);
    /// Of the legacy sign. What is no tier changes nothing.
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
