/*
 * Finds a material by its exact name; if several share it, the first in the list wins.
 */
#include "ui/framework/screen_materials.h"

namespace gridlane {

DESCRIBED(ScreenMaterials)

std::shared_ptr<Material> ScreenMaterials::GetMaterial(std::string_view materialName) const {
    auto found = std::ranges::find(m_materials, materialName, &Material::name);
    return found == m_materials.end() ? nullptr : *found;
}

}  // namespace gridlane
