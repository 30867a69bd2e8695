#pragma once

#include "engine/scene/component.h"
#include "engine/view/material.h"

namespace gridlane {

/// Gives a material the version of its picture that belongs to the player's language, where there is one.
class LocalizedAsset : public Component {
    DESCRIBE(LocalizedAsset, Component, localizeTarget)
public:
    void LocalizeAsset();
    /// Changes the picture of a material, or of a mesh renderer's material. Textures stay as they are.
    static void LocalizeAsset(Object* target);

protected:
    void OnCreated() override { LocalizeAsset(); }

private:
    std::shared_ptr<Material> localizeTarget;  // none: the material of the mesh renderer on the same object
};

}  // namespace gridlane
