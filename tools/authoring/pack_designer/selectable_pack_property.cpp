/*
 * Holds one value of a pack's design, a picture or a colour, and reports its changes through the
 * callback given to SetupController. Setting, clearing and typing all end in OnPropertyChanged
 * with the previous and the new value, after the controls already show the new one.
 */
#include "tools/authoring/pack_designer/selectable_pack_property.h"

#include "features/store/packs/flexible_pack_assets.h"
#include "foundation/text/color_hex.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

DESCRIBED(SelectablePackProperty)
DESCRIBED(SelectableImageProperty)
DESCRIBED(SelectableColorProperty)

void SelectablePackProperty::SetupController(Changed propertyChangedCallback, Selected selectButtonClicked) {
    OnPropertyChanged = std::move(propertyChangedCallback);
    OnSelectButtonClicked = std::move(selectButtonClicked);
}

// Drops the first character and lowers the second, so "_LogoColor" becomes "logoColor". An id
// needs at least two characters, or substr throws.
std::string SelectablePackProperty::ServerName() const {
    return ToLower(ProprietyId().substr(1, 1)) + ProprietyId().substr(2);
}

void SelectableImageProperty::SetPropertyValue(const PropertyValue& value) {
    std::shared_ptr<Texture> previous = std::exchange(m_currentSelected, std::get<std::shared_ptr<Texture>>(value));
    m_imageNameLabel->SetText(m_currentSelected ? FlexiblePackAssets::NameOf(*m_currentSelected) : "");
    OnPropertyChanged(*this, previous, m_currentSelected);
}

void SelectableImageProperty::OnSelect() {
    m_selectedImage->SetEnabled(true);
    OnSelectButtonClicked(*this);
}

// The colour is converted to its code and back, so that the preview shows exactly what is exported.
void SelectableColorProperty::SetPropertyValue(const PropertyValue& value) {
    // Set silently because OnTyped is called directly afterwards; the field's own signal would
    // report the change a second time.
    m_colorField->SetTextSilently(ColorHex(std::get<Color>(value)).HexCode());
    OnTyped(m_colorField->Text());
}

void SelectableColorProperty::ClearValue() {
    m_colorField->SetTextSilently("");
    OnTyped("");
}

// The field accepts any text as a colour, but the store only complete codes.
std::string SelectableColorProperty::Value() const {
    // While the text is no complete code, the colour on display is exported in its place.
    return ColorFromHex(m_colorField->Text()) ? m_colorField->Text() : ColorHex(m_colourDisplay->GetColor()).HexCode();
}

void SelectableColorProperty::OnTyped(std::string code) {
    const Color previous = m_colourDisplay->GetColor();
    m_colourDisplay->SetColor(ColorHex(code));
    OnPropertyChanged(*this, previous, m_colourDisplay->GetColor());
}

}  // namespace gridlane
