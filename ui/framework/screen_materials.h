// Finds the materials of the interface by their names.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/material.h"

namespace gridlane {

class ScreenMaterials : public Component {
    DESCRIBE(ScreenMaterials, Component, m_materials)
public:
    /// Null for an unknown name.
    std::shared_ptr<Material> GetMaterial(std::string_view materialName) const;

private:
    std::vector<std::shared_ptr<Material>> m_materials;
};

}  // namespace gridlane
