// Finds the materials that have the colours of the tiers.
#pragma once

#include <memory>

#include "engine/view/material.h"

namespace gridlane {

class IScreenManager;

struct ScreenUtils {
    /// The screens' materials are named "T1" to "T7". Null for any other tier. Masks work on these materials, too.
    static std::shared_ptr<Material> GetUIMaterialForTier(const IScreenManager& screenManager, int tier);
};

}  // namespace gridlane
