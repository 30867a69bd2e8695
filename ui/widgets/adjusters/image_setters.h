// Components that give many images the same colour or material.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

/// Affects all images on its object and below it. It looks for them when it is first used.
class UIImageSetter : public Component {
    DESCRIBE(UIImageSetter, Component)
public:
    const std::vector<Ref<Image>>& Images();
    /// Looks for the images again.
    void Initialise();
    void TryInitialise() { Images(); }
    void Tint(const Color& color);

protected:
    void OnCreated() override { TryInitialise(); }

private:
    std::optional<std::vector<Ref<Image>>> m_images;
};

class UIImageMaterialSetter : public UIImageSetter {
    DESCRIBE(UIImageMaterialSetter, UIImageSetter, m_sharedMaterial)
public:
    const std::shared_ptr<Material>& SharedMaterial() const { return m_sharedMaterial; }
    void SetSharedMaterial(std::shared_ptr<Material> material);

private:
    std::shared_ptr<Material> m_sharedMaterial;
};

/// Colours only the images that its template names.
class UIColouriser : public Component {
    DESCRIBE(UIColouriser, Component, m_masterColor, m_colorables)
public:
    void SetMasterColorAndApply(const Color& color);
    void SetColors();

private:
    Color m_masterColor;
    std::vector<Ref<Image>> m_colorables;
};

}  // namespace gridlane
