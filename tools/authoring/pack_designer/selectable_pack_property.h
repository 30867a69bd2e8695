// One line of the pack designer: a layer's picture, or a colour.
#pragma once

#include <variant>

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "engine/view/texture.h"

namespace gridlane {

class SelectablePackProperty : public Component {
    DESCRIBE(SelectablePackProperty, Component)
public:
    /// The texture may be null.
    using PropertyValue = std::variant<std::shared_ptr<Texture>, Color>;
    using Changed =
        std::function<void(SelectablePackProperty&, const PropertyValue& previous, const PropertyValue& now)>;
    using Selected = std::function<void(SelectablePackProperty&)>;

    void SetupController(Changed propertyChangedCallback, Selected selectButtonClicked);

    virtual void SetPropertyValue(const PropertyValue& value) = 0;
    virtual void ClearValue() = 0;
    /// The value in the exported form.
    virtual std::string Value() const = 0;
    /// The property's name in the shader is "_Logo"; in the server's record it is "logo".
    virtual const std::string& ProprietyId() const = 0;
    std::string ServerName() const;

protected:
    Changed OnPropertyChanged = [](auto&&...) {};
    Selected OnSelectButtonClicked = [](auto&) {};
};

class SelectableImageProperty : public SelectablePackProperty {
    DESCRIBE(SelectableImageProperty, SelectablePackProperty, m_textureId, m_imageNameLabel, m_selectedImage, OnSelect,
             ClearValue)
public:
    void SetPropertyValue(const PropertyValue& value) override;
    void ClearValue() override { SetPropertyValue(std::shared_ptr<Texture>()); }
    std::string Value() const override { return m_imageNameLabel->Text(); }
    const std::string& ProprietyId() const override { return m_textureId; }
    void SetUnselected() const { m_selectedImage->SetEnabled(false); }

protected:
    void OnCreated() override { SetUnselected(); }

private:
    void OnSelect();

    std::string m_textureId;
    Ref<Label> m_imageNameLabel;
    Ref<Image> m_selectedImage;  // shown while the browser chooses a picture for this property
    std::shared_ptr<Texture> m_currentSelected;
};

class SelectableColorProperty : public SelectablePackProperty {
    DESCRIBE(SelectableColorProperty, SelectablePackProperty, m_colorId, m_colorField, m_colourDisplay, ClearValue)
public:
    void SetPropertyValue(const PropertyValue& value) override;
    void ClearValue() override;
    std::string Value() const override;
    const std::string& ProprietyId() const override { return m_colorId; }

protected:
    void OnCreated() override { m_colorField->changed.Add(this, &SelectableColorProperty::OnTyped); }

private:
    void OnTyped(std::string code);

    std::string m_colorId;
    Ref<TextField> m_colorField;
    Ref<Image> m_colourDisplay;
};

}  // namespace gridlane
