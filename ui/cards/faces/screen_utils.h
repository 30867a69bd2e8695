// Finds the materials that have the colours of the tiers.
#pragma once

#include <memory>

#include "engine/view/material.h"

namespace gridlane {

class IScreenManager;

struct ScreenUtils {
    /// Returns the screens' material "T1" to "T7", on which masks work too. Null for any other tier.
    static std::shared_ptr<Material> GetUIMaterialForTier(const IScreenManager& screenManager, int tier);
};

}  // namespace gridlane
