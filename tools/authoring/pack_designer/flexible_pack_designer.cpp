/*
 * Edits a copy of a material through the properties found in the scene and draws each change into
 * a preview texture. Whether a value comes from the image browser, a typed colour, an import or an
 * undo, the property reports it to OnPropertyChanged, which updates the material, records the
 * previous value and redraws. The browser hands a picked image to the property being edited.
 * Export and import also go through the properties, so that text and preview agree.
 */
#include "tools/authoring/pack_designer/flexible_pack_designer.h"

#include "engine/core/json.h"
#include "engine/program/input.h"
#include "engine/scene/scene.h"
#include "engine/view/graphics.h"
#include "features/store/packs/flexible_pack_assets.h"
#include "foundation/text/color_hex.h"
#include "foundation/text/compare.h"

namespace gridlane {

DESCRIBED(SelectableImage)
DESCRIBED(FlexiblePackDesigner)

void SelectableImage::Setup(const std::shared_ptr<Texture>& image, Chosen textureSelectedCallback) {
    m_image->SetTexture(image);
    m_imageName->SetText(FlexiblePackAssets::NameOf(*image));
    OnTextureSelected = std::move(textureSelectedCallback);
    const glm::vec2 box = m_defaultImageSize;
    const float aspect = static_cast<float>(image->Width()) / static_cast<float>(image->Height());
    const glm::vec2 scaled(box.x * aspect, box.y / aspect);
    m_image->GetRectTransform().SetSize(scaled.x < scaled.y ? glm::vec2(scaled.x, box.y) : glm::vec2(box.x, scaled.y));
}

static bool IsColour(const Ref<SelectablePackProperty>& property) {
    return static_cast<bool>(property.As<SelectableColorProperty>());
}

void FlexiblePackDesigner::OnFirstFrame() {
    m_material = m_firstDesign->Copy();
    m_preview = std::make_shared<RenderTexture>(glm::ivec2(512));
    m_targetImage->SetTexture(m_preview);

    m_selectablePackProperties = Scene::FindAll<Property>(Inactive::Skip);
    std::ranges::stable_partition(m_selectablePackProperties, &IsColour);
    // The callbacks must be connected before the values are set, because it is the report of each
    // value that draws the first preview.
    for (const Ref<Property>& property : m_selectablePackProperties) {
        property->SetupController(std::bind_front(&FlexiblePackDesigner::OnPropertyChanged, this),
                                  std::bind_front(&FlexiblePackDesigner::OnClickSelectImage, this));
        const ValueId id(property->ProprietyId());
        if (IsColour(property)) {
            auto colour = m_material->Get<glm::vec4>(id);
            property->SetPropertyValue(Color(colour.r, colour.g, colour.b, colour.a));
        } else {
            property->SetPropertyValue(m_material->Get<std::shared_ptr<Texture>>(id));
        }
    }
    // Setting the first values has recorded steps as well. Without this, undo could go back behind
    // the first design.
    m_actionRecords.clear();

    m_searchField->changed.Add(this, &FlexiblePackDesigner::RebuildImages);
    RebuildImages();
}

void FlexiblePackDesigner::OnFrame() {
    if (Input::IsHeld(Key::LeftControl) && Input::WentDown(Key::Z)) {
        OnUndoClicked();
    }
}

// Tiles are created as needed and then reused. If 30 names match and later 5, the first 5 tiles
// are set up anew and the other 25 become inactive.
void FlexiblePackDesigner::RebuildImages() {
    size_t shown = 0;
    for (const std::string& name : FlexiblePackAssets::Names()) {
        if (!ContainsIgnoreCase(name, m_searchField->Text())) {
            continue;
        }
        if (shown == m_currentImages.size()) {
            m_currentImages.push_back(m_imageTemplate->Instantiate(m_imageLayout.Get()).Find<SelectableImage>());
        }
        m_currentImages[shown++]->Setup(FlexiblePackAssets::TextureLookup(name),
                                        std::bind_front(&FlexiblePackDesigner::OnImageSelected, this));
    }
    for (size_t i = 0; i < m_currentImages.size(); ++i) {
        m_currentImages[i]->Owner().SetActive(i < shown);
    }
}

void FlexiblePackDesigner::OnClickSelectImage(Property& property) {
    // The property has switched its own mark on before this call, so a second click on the same
    // one must not switch it off again.
    if (m_currentEdited && m_currentEdited.Get() != &property) {
        m_currentEdited->SetUnselected();
    }
    m_currentEdited = property.As<SelectableImageProperty>();
}

void FlexiblePackDesigner::OnImageSelected(const std::shared_ptr<Texture>& image) const {
    if (m_currentEdited) {
        m_currentEdited->SetPropertyValue(image);
    }
}

void FlexiblePackDesigner::OnPropertyChanged(Property& property, const Property::PropertyValue& previous,
                                             const Property::PropertyValue& now) {
    // Undo reports its change here too, and must not record it as a new step. The latest record
    // stands in front, so the resize drops the oldest: after 21 changes the first can no longer be
    // undone.
    if (!m_isUndoing && previous != now) {
        m_actionRecords.push_front({&property, previous});
        m_actionRecords.resize(std::min(m_actionRecords.size(), kMostUndos));
    }
    std::visit([&](const auto& value) { m_material->Set(ValueId(property.ProprietyId()), value); }, now);
    // Where the logo and the car stand depends on whether there is a collection picture, so they
    // are placed before the preview is drawn.
    if (property.ProprietyId() == "_Collection") {
        FlexiblePackAssets::PlaceLogoAndCar(*m_material, std::get<std::shared_ptr<Texture>>(now) != nullptr);
    }
    Graphics::Blit(nullptr, m_preview, m_material.get());
    m_targetImage->MarkChanged();
}

void FlexiblePackDesigner::OnUndoClicked() {
    if (m_actionRecords.empty()) {
        return;
    }
    // SetPropertyValue comes back into OnPropertyChanged. Without the flag a new record would be
    // pushed in front, and pop_front would remove that one instead of the record just undone.
    m_isUndoing = true;
    m_actionRecords.front().PropertyChanged->SetPropertyValue(m_actionRecords.front().PreviousValue);
    m_actionRecords.pop_front();
    m_isUndoing = false;
}

std::map<std::string, Ref<SelectablePackProperty>> FlexiblePackDesigner::PropertiesByServerName() const {
    std::map<std::string, Ref<Property>> properties;
    for (const Ref<Property>& property : m_selectablePackProperties) {
        if (!properties.emplace(property->ServerName(), property).second) {
            throw std::logic_error("Two properties are called " + property->ServerName());
        }
    }
    return properties;
}

void FlexiblePackDesigner::OnExportClicked() {
    PropertiesByServerName();  // throws if two properties have the same name, since one would hide the other
    Json design = Json::object();
    for (const Ref<Property>& property : m_selectablePackProperties) {
        design[property->ServerName()] = property->Value();
    }
    m_exportField->SetText(JsonText(design));
}

void FlexiblePackDesigner::OnImportClicked() {
    const Json design = ParseJson(m_exportField->Text());
    if (!design.is_object() || !std::ranges::all_of(design, &Json::is_string)) {
        throw std::invalid_argument("A design is a JSON object whose values are texts.");
    }
    const auto properties = PropertiesByServerName();
    // Each value is set like a single edit, so an import leaves one undo step for each property
    // that it changes, up to the limit.
    for (const auto& [key, value] : design.items()) {
        auto found = properties.find(key);
        if (found == properties.end()) {
            continue;
        }
        const auto& text = value.get_ref<const std::string&>();
        if (IsColour(found->second)) {
            found->second->SetPropertyValue(Color(ColorHex(text)));
        } else {
            found->second->SetPropertyValue(FlexiblePackAssets::TextureLookup(text));
        }
    }
}

}  // namespace gridlane
