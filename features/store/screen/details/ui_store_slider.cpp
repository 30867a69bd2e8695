/*
 * Sets up the button of one tier, where the image's colour has to be set before the text's,
 * because the text's colour is worked out from it.
 */
#include "features/store/screen/details/ui_store_slider.h"

#include <utility>

#include "ui/widgets/readable_on.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIStoreSlider)
DESCRIBED(UIStoreScreenTierButton)

void UIStoreScreenTierButton::Setup(int tier, bool isHighlighted, std::function<void()> onClick) {
    m_image->SetColor(UIUtils::GetTierColour(tier));
    m_text->SetText(UIUtils::GetTierCharacter(tier));
    m_text->SetColor(ReadableOn(m_image->GetColor()));
    m_highlightedImage->SetEnabled(isHighlighted);
    m_buttonCallback = std::move(onClick);
}

}  // namespace gridlane
