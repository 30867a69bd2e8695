// Lets a designer compose the picture of a flexible pack from the store's own layers, and writes it in the form of the
// server's record.
#pragma once

#include <deque>

#include "engine/assets/object_template.h"
#include "engine/view/material.h"
#include "tools/authoring/pack_designer/selectable_pack_property.h"

namespace gridlane {

/// A tile of the designer's browser.
class SelectableImage : public Component {
    DESCRIBE(SelectableImage, Component, m_image, m_imageName, OnClick)
public:
    using Chosen = std::function<void(const std::shared_ptr<Texture>&)>;
    void Setup(const std::shared_ptr<Texture>& image, Chosen textureSelectedCallback);

protected:
    void OnCreated() override { m_defaultImageSize = m_image->GetRectTransform().Size(); }

private:
    void OnClick() { OnTextureSelected(m_image->GetTexture()); }

    Ref<RawImage> m_image;
    Ref<Label> m_imageName;
    Chosen OnTextureSelected;
    glm::vec2 m_defaultImageSize{0};
};

/// It finds its properties in the scene. The exported text goes into data/server/make_store.py as the "uiElements" of a
/// pack.
class FlexiblePackDesigner : public Component {
    DESCRIBE(FlexiblePackDesigner, Component, m_targetImage, m_firstDesign, m_imageTemplate, m_imageLayout,
             m_searchField, m_exportField, OnExportClicked, OnImportClicked, OnUndoClicked)
public:
    static constexpr size_t kMostUndos = 20;

    void OnExportClicked();
    /// Changes nothing unless the whole text can be read. Unknown keys are skipped.
    void OnImportClicked();
    void OnUndoClicked();

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    using Property = SelectablePackProperty;
    struct UserActionRecord {
        Ref<Property> PropertyChanged;
        Property::PropertyValue PreviousValue;
    };

    void RebuildImages();
    void OnClickSelectImage(Property& property);
    void OnImageSelected(const std::shared_ptr<Texture>& image) const;
    void OnPropertyChanged(Property& property, const Property::PropertyValue& previous,
                           const Property::PropertyValue& now);
    /// Throws if two properties have the same name.
    std::map<std::string, Ref<Property>> PropertiesByServerName() const;

    Ref<RawImage> m_targetImage;
    std::shared_ptr<Material> m_firstDesign;
    std::shared_ptr<ObjectTemplate> m_imageTemplate;
    Ref<SceneObject> m_imageLayout;
    Ref<TextField> m_searchField;
    Ref<TextField> m_exportField;

    std::shared_ptr<Material> m_material;
    std::shared_ptr<RenderTexture> m_preview;
    std::vector<Ref<SelectableImage>> m_currentImages;
    std::vector<Ref<Property>> m_selectablePackProperties;  // the colours first
    Ref<SelectableImageProperty> m_currentEdited;
    std::deque<UserActionRecord> m_actionRecords;  // the latest action first
    bool m_isUndoing = false;
};

}  // namespace gridlane
