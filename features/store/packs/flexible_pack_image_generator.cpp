#include "features/store/packs/flexible_pack_image_generator.h"

#include <algorithm>
#include <optional>
#include <string>

#include "cards/packs/pack_image_data.h"
#include "contracts/game/module_table.h"
#include "engine/assets/assets.h"
#include "engine/view/color.h"
#include "engine/view/graphics.h"
#include "engine/view/material.h"
#include "features/store/packs/flexible_pack_assets.h"
#include "foundation/log/debug_utils.h"
#include "platform/device_facts.h"

namespace gridlane {

DESCRIBED(FlexiblePackImageGenerator)

namespace {

const bool s_registered = ModuleTable::Register<FlexiblePackImageGenerator>();

void Compose(const FlexiblePackImageData& look, const std::shared_ptr<RenderTexture>& target) {
    std::shared_ptr<Material> material = Assets::Get<Material>("DynamicPackRenderer")->Copy();
    const std::pair<const char*, const std::string&> layers[] = {{"_BackgroundTex", look.m_backgroundTex},
                                                                 {"_BackgroundTex2", look.m_backgroundTex2},
                                                                 {"_Text", look.m_text},
                                                                 {"_Collection", look.m_collection},
                                                                 {"_Logo", look.m_logo},
                                                                 {"_Car", look.m_car},
                                                                 {"_FrontStrip", look.m_frontStrip},
                                                                 {"_PackMask", look.m_packMask}};
    for (const auto& [layer, name] : layers) {
        if (auto texture = FlexiblePackAssets::TextureLookup(name)) {
            material->Set(layer, texture);
        }
    }
    const std::pair<const char*, const std::string&> tints[] = {{"_BackgroundColorTint", look.m_backgroundColorTint},
                                                                {"_BackgroundColorTint2", look.m_backgroundColorTint2},
                                                                {"_FrontStripColor", look.m_frontStripColor}};
    for (const auto& [tint, hex] : tints) {
        if (std::optional<Color32> colour = ColorFromHex(hex)) {
            material->Set(tint, Color(*colour));
        }
    }
    material->Set("_HighlightStrength", look.m_highlightStrength);
    FlexiblePackAssets::PlaceLogoAndCar(*material, !look.m_collection.empty());
    Graphics::Blit(nullptr, target, material.get());
}

}  // namespace

std::shared_ptr<DynamicImageHandle> FlexiblePackImageGenerator::GetTextureForObject(const Param& targetObject) {
    const auto* look = targetObject.As<FlexiblePackImageData>();
    if (!look) {
        return nullptr;
    }
    auto key = static_cast<int32_t>(std::hash<FlexiblePackImageData>()(*look));
    std::shared_ptr<DynamicImageHandle>& handle = m_textureHandles[key];
    if (!handle) {
        std::shared_ptr<RenderTexture> texture = TakeTexture();
        if (texture) {
            Compose(*look, texture);
        }
        handle = std::make_shared<DynamicImageHandle>(texture, this, key);
    }
    handle->IncrementReferenceCount();
    return handle;
}

std::shared_ptr<RenderTexture> FlexiblePackImageGenerator::TakeTexture() {
    if (!m_unusedTextures.empty()) {
        std::shared_ptr<RenderTexture> texture = m_unusedTextures.front();
        m_unusedTextures.erase(m_unusedTextures.begin());
        return texture;
    }
    if (m_numTextures == kMaxRenderTexturesAtATime) {
        DebugUtils::LogError(
            this, "Too many flexible packs on the screen at once, tell the designer to keep within the limits");
        return nullptr;
    }
    ++m_numTextures;
    constexpr int64_t kLittleMemory = int64_t{1024} << 20;
    return std::make_shared<RenderTexture>(glm::ivec2(DeviceFacts::GetTotalMemAvailable() < kLittleMemory ? 256 : 512));
}

void FlexiblePackImageGenerator::ReleaseTexture(DynamicImageHandle& handle) {
    auto known = m_textureHandles.find(handle.TargetHandleId());
    if (known == m_textureHandles.end()) {
        return;
    }
    handle.DecrementReferenceCount();
    if (handle.ReferenceCount() < 1) {
        if (handle.Texture()) {
            m_unusedTextures.push_back(std::static_pointer_cast<RenderTexture>(handle.Texture()));
        }
        m_textureHandles.erase(known);
    }
}

void FlexiblePackImageGenerator::Dispose() {
    m_textureHandles.clear();
    m_unusedTextures.clear();
    m_numTextures = 0;
}

}  // namespace gridlane
