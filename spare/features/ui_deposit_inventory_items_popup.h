// Lets the player choose with a slider how many of an item to hand in.
#pragma once

#include <functional>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/view/look.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UILoadedImage;

/// The parameter of the popup.
struct DepositRequest {
    std::string itemImage{};
    int ownedCount = 0;
    int minimumCount = 10;
    int requiredCount = 50;  // also the maximum
    int sliderInterval = 5;
    int defaultCount = 10;
    Color sliderColour = Look::kLink;
    std::function<void(int count)> onDeposit{};
};

class UIDepositInventoryItemsPopup : public PopupBase {
    DESCRIBE(UIDepositInventoryItemsPopup, PopupBase, m_ownedItemCount, m_requiredItemCountText, m_inventoryItemIcon,
             m_depositCountSlider, m_sliderBackgroundImage, m_depositCountText, OnSliderMoved,
             OnDepositItemsButtonClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnSliderMoved();
    void OnDepositItemsButtonClicked();

    Ref<Label> m_ownedItemCount, m_requiredItemCountText, m_depositCountText;
    Ref<UILoadedImage> m_inventoryItemIcon;
    Ref<Slider> m_depositCountSlider;
    Ref<Image> m_sliderBackgroundImage;

    DepositRequest m_request;
};

}  // namespace gridlane
