/*
 * Gives a group of images one colour or material. UIImageSetter keeps the images found below its
 * object, and its setters reach them through Images(), while UIColouriser works from a list of its
 * own.
 */
#include "ui/widgets/adjusters/image_setters.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIImageSetter)
DESCRIBED(UIImageMaterialSetter)
DESCRIBED(UIColouriser)

const std::vector<Ref<Image>>& UIImageSetter::Images() {
    if (!m_images) {
        Initialise();
    }
    // References that have become null are dropped on each call, so callers needn't check for
    // them. Images added later are found only by another Initialise().
    std::erase(*m_images, nullptr);
    return *m_images;
}

void UIImageSetter::Initialise() {
    m_images = Owner().FindAllBelow<Image>(Inactive::Include);
}

void UIImageSetter::Tint(const Color& color) {
    for (const Ref<Image>& image : Images()) {
        image->SetColor(color);
    }
}

void UIImageMaterialSetter::SetSharedMaterial(std::shared_ptr<Material> material) {
    m_sharedMaterial = std::move(material);
    // Images found by a later Initialise() don't get the material until this is called again.
    for (const Ref<Image>& image : Images()) {
        image->SetMaterial(m_sharedMaterial);
    }
}

void UIColouriser::SetMasterColorAndApply(const Color& color) {
    m_masterColor = color;
    SetColors();
}

void UIColouriser::SetColors() {
    for (const Ref<Image>& image : m_colorables) {
        UIUtils::SetColour(image, m_masterColor);
    }
}

}  // namespace gridlane
