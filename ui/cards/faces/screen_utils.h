// The tiers' colours as materials.
#pragma once

#include <memory>

#include "engine/view/material.h"

namespace gridlane {

class IScreenManager;

struct ScreenUtils {
    /// "T1" to "T7" of the screens' materials; none for another tier. Masks cut them like everything else.
    static std::shared_ptr<Material> GetUIMaterialForTier(const IScreenManager& screenManager, int tier);
};

}  // namespace gridlane
