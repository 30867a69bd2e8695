/*
 * Derives the material's name from the tier, so tier 3 asks for "T3". The number isn't checked
 * here.
 */
#include "ui/cards/faces/screen_utils.h"

#include "contracts/ui/i_screen_manager.h"
#include "engine/core/format.h"
#include "ui/framework/screen_materials.h"

namespace gridlane {

std::shared_ptr<Material> ScreenUtils::GetUIMaterialForTier(const IScreenManager& screenManager, int tier) {
    return screenManager.GetScreenMaterials()->GetMaterial(Format("T{0}", tier));
}

}  // namespace gridlane
