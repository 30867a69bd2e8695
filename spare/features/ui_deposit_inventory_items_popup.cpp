/*
 * Fills a popup from a DepositRequest and keeps its slider on whole steps. The first fill and
 * later moves both go through OnSliderMoved, and the button hands the resulting count to the
 * request's callback.
 */
#include "spare/features/ui_deposit_inventory_items_popup.h"

#include "contracts/ui/screen_words.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIDepositInventoryItemsPopup)

void UIDepositInventoryItemsPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // Without a request the defaults apply: 10 to 50 in steps of 5.
    m_request = parameter.ValueOr(DepositRequest());
    m_inventoryItemIcon->Setup(m_request.itemImage, ScreenImageFlags::Inventory);
    m_ownedItemCount->SetText(Localisation::LocaliseFormat("DEPOSIT_OWNED", m_request.ownedCount));
    m_requiredItemCountText->SetText(Localisation::LocaliseFormat("DEPOSIT_NEEDED", m_request.requiredCount));
    m_sliderBackgroundImage->SetColor(m_request.sliderColour);
    // The range is set before the value, so that the value meets the new limits and not the old
    // ones.
    m_depositCountSlider->SetRange(static_cast<float>(m_request.minimumCount),
                                   static_cast<float>(m_request.requiredCount));
    m_depositCountSlider->SetValueSilently(static_cast<float>(m_request.defaultCount));
    OnSliderMoved();
}

void UIDepositInventoryItemsPopup::OnSliderMoved() {
    // An interval of 0 or less counts as 1, which keeps the division below valid.
    auto step = static_cast<float>(std::max(m_request.sliderInterval, 1));
    // Rounds down to a multiple of the step, counted from 0: with steps of 5, 23 becomes 20.
    // Silent, so that this handler doesn't set itself off again.
    m_depositCountSlider->SetValueSilently(step * std::floor(m_depositCountSlider->Value() / step));
    m_depositCountText->SetText(LocalText::Number(static_cast<int>(m_depositCountSlider->Value())));
}

void UIDepositInventoryItemsPopup::OnDepositItemsButtonClicked() {
    if (m_request.onDeposit) {
        m_request.onDeposit(static_cast<int>(m_depositCountSlider->Value()));
    }
}

}  // namespace gridlane
