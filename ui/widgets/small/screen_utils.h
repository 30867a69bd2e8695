// Looks that screens ask for.
#pragma once

#include <fmt/format.h>

#include "contracts/ui/i_screen_manager.h"
#include "platform/variables/colour_scheme.h"
#include "ui/framework/screen_materials.h"

namespace gridlane {

class ScreenUtils {
public:
    /// "T3", "T3Maskable"; none when the screen manager has no such material.
    static std::shared_ptr<Material> GetUIMaterialForTier(const IScreenManager& screenManager, int tier, bool maskable) {
        return screenManager.GetScreenMaterials()->GetMaterial(fmt::format("T{}{}", tier, maskable ? "Maskable" : ""));
    }
};

/// The colours of the interface's second variant, for those that have it injected.
class VariantBData : public Object, public IInjectable {
public:
    explicit VariantBData(std::shared_ptr<gridlane::ColourScheme> colourScheme)
        : m_colourScheme(std::move(colourScheme)) {}
    const std::shared_ptr<gridlane::ColourScheme>& ColourScheme() const { return m_colourScheme; }

private:
    std::shared_ptr<gridlane::ColourScheme> m_colourScheme;
};

}  // namespace gridlane
