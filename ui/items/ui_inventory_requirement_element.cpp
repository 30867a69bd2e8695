/*
 * Fills one tile from an item definition. The two overloads with numbers only format a text and
 * choose a colour, then pass both to the first Setup, which alone handles a missing item.
 */
#include "ui/items/ui_inventory_requirement_element.h"

#include "contracts/ui/screen_words.h"
#include "foundation/text/local_text.h"
#include "player/inventory/inventory_item.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIInventoryRequirementElement)

void UIInventoryRequirementElement::Setup(const InventoryItem* item, const std::string& countText,
                                          const Color& countColour) {
    // Without an item the given count is replaced, whichever overload was called, but the colour
    // is kept.
    SetItemCountText(item ? countText : kItemCounErrorText, countColour);
    UIUtils::SetText(m_itemName, item ? item->ItemName() : kItemErrorText);
    UIUtils::SetText(m_description, item ? item->Description() : kItemErrorText);
    if (item) {
        m_imageLoader->Setup(item->ImageName(), ScreenImageFlags::Inventory);
    } else {
        // Without this, a tile that is set up again would keep the picture of its previous item.
        m_imageLoader->Clear();
    }
}

void UIInventoryRequirementElement::Setup(const InventoryItem* item, int countGiven) {
    Setup(item, LocalText::Format("x{0}", countGiven));
}

void UIInventoryRequirementElement::Setup(const InventoryItem* item, int countRequired, int countHeld) {
    // The order is swapped here: 3 required and 1 held gives "1/3" in kBad. Holding exactly the
    // required number already counts as enough.
    Setup(item, LocalText::Format("{0}/{1}", countHeld, countRequired),
          countHeld < countRequired ? Look::kBad : Look::kGood);
}

void UIInventoryRequirementElement::SetItemCountText(const std::string& text, const Color& colour) {
    // The background goes with the text, so that no empty badge remains.
    UIUtils::SetGameObjectActive(m_itemCountRequiredBackGround, !text.empty());
    m_itemCountRequired->SetText(text);
    m_itemCountRequired->SetColor(colour);
}

void UIInventoryRequirementElement::SetItemConsumed(bool isConsumed) {
    UIUtils::SetGameObjectActive(m_itemConsumedOverlay, isConsumed);
}

void UIInventoryRequirementElement::CleanUp() {
    m_imageLoader->Clear();
    // Lets go of whatever the callback has captured. Later taps do nothing, because OnClick checks
    // for an empty callback.
    OnItemClicked = nullptr;
}

void UIInventoryRequirementElement::OnClick() {
    if (OnItemClicked) {
        OnItemClicked();
    }
}

}  // namespace gridlane
