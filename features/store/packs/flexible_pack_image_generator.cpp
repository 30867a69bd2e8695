/*
 * Draws the picture of a flexible pack into a texture that is shared through one counted handle
 * per look. GetTextureForObject finds or makes the handle, clears its texture and starts to load
 * the layers; ComposeOnceLoaded waits for them and Compose draws them in a single blit.
 * ReleaseTexture returns the texture of the last user to the pool, from which TakeTexture serves
 * the next look. Each handle that was handed out therefore needs one ReleaseTexture.
 */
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

// Registers the module as a side effect of initialisation; the value itself is not read.
const bool s_registered = ModuleTable::Register<FlexiblePackImageGenerator>();

/// Each layer with the name that it has in the material.
using Layers = std::vector<std::pair<const char*, std::shared_ptr<AssetLoad>>>;

Layers LoadLayers(const FlexiblePackImageData& look) {
    const std::pair<const char*, const std::string&> names[] = {{"_BackgroundTex", look.m_backgroundTex},
                                                                {"_BackgroundTex2", look.m_backgroundTex2},
                                                                {"_Text", look.m_text},
                                                                {"_Collection", look.m_collection},
                                                                {"_Logo", look.m_logo},
                                                                {"_Car", look.m_car},
                                                                {"_FrontStrip", look.m_frontStrip},
                                                                {"_PackMask", look.m_packMask}};
    Layers layers;
    for (const auto& [layer, name] : names) {
        // A layer without a known name is left out, and the material keeps what it already has
        // under that property.
        if (std::shared_ptr<AssetLoad> load = FlexiblePackAssets::Load(name)) {
            layers.emplace_back(layer, std::move(load));
        }
    }
    return layers;
}

void Compose(const FlexiblePackImageData& look, const Layers& layers, const std::shared_ptr<RenderTexture>& target) {
    // A copy, so that the layers and tints of one look don't stay in the shared asset and show up
    // in the next pack.
    std::shared_ptr<Material> material = Assets::Get<Material>("DynamicPackRenderer")->Copy();
    for (const auto& [layer, load] : layers) {
        material->Set(layer, load->Result<Texture>());
    }
    const std::pair<const char*, const std::string&> tints[] = {{"_BackgroundColorTint", look.m_backgroundColorTint},
                                                                {"_BackgroundColorTint2", look.m_backgroundColorTint2},
                                                                {"_FrontStripColor", look.m_frontStripColor}};
    for (const auto& [tint, hex] : tints) {
        // A text that can't be read as a colour leaves the material's own tint in place.
        if (std::optional<Color32> colour = ColorFromHex(hex)) {
            material->Set(tint, Color(*colour));
        }
    }
    material->Set("_HighlightStrength", look.m_highlightStrength);
    FlexiblePackAssets::PlaceLogoAndCar(*material, !look.m_collection.empty());
    Graphics::Blit(nullptr, target, material.get());
}

/// Does nothing if nobody shows the picture any more by then: its texture may belong to another pack.
void ComposeOnceLoaded(const FlexiblePackImageData& look, const Layers& layers,
                       const std::shared_ptr<DynamicImageHandle>& handle) {
    auto missing = std::ranges::find_if(layers, [](const auto& layer) { return !layer.second->IsDone(); });
    if (missing != layers.end()) {
        // Waits for one unfinished layer at a time and then searches again, until none is left.
        // The callback captures copies of the look, the layers and the handle, because the
        // caller's references may be gone when it runs.
        missing->second->WhenDone([=] { ComposeOnceLoaded(look, layers, handle); });
    } else if (handle->ReferenceCount() > 0) {
        Compose(look, layers, std::static_pointer_cast<RenderTexture>(handle->Texture()));
    }
}

}  // namespace

std::shared_ptr<DynamicImageHandle> FlexiblePackImageGenerator::GetTextureForObject(const Param& targetObject) {
    const auto* look = targetObject.As<FlexiblePackImageData>();
    if (!look) {
        return nullptr;
    }
    // Looks with equal contents have the same hash and so end up at the same handle.
    auto key = static_cast<int32_t>(std::hash<FlexiblePackImageData>()(*look));
    // A new key puts a null pointer in the map, which is how a first request is told from a
    // repeated one.
    std::shared_ptr<DynamicImageHandle>& handle = m_textureHandles[key];
    bool isNew = !handle;
    if (isNew) {
        handle = std::make_shared<DynamicImageHandle>(TakeTexture(), this, key);
    }
    // Has to come before ComposeOnceLoaded: if all layers are loaded already, that composes at
    // once, and with a count of 0 it would skip the picture.
    handle->IncrementReferenceCount();
    if (const std::shared_ptr<Texture>& texture = handle->Texture(); isNew && texture) {
        // A texture from the pool still shows the pack that used it before.
        texture->Replace({0, 0}, Picture(texture->Size()));  // transparent until the layers are loaded
        ComposeOnceLoaded(*look, LoadLayers(*look), handle);
    }
    return handle;
}

std::shared_ptr<RenderTexture> FlexiblePackImageGenerator::TakeTexture() {
    if (!m_unusedTextures.empty()) {
        std::shared_ptr<RenderTexture> texture = m_unusedTextures.front();
        m_unusedTextures.erase(m_unusedTextures.begin());
        return texture;
    }
    // Counts the textures made, not those in use, so it doesn't fall on release. As the pool is
    // tried first, reaching the limit here means that all 20 are taken.
    if (m_numTextures == kMaxRenderTexturesAtATime) {
        DebugUtils::LogError(
            this, "Too many flexible packs on the screen at once, tell the designer to keep within the limits");
        return nullptr;
    }
    ++m_numTextures;
    // 1024 << 20 is 1,073,741,824. Below that the texture has 256 pixels a side instead of 512, a
    // quarter of the pixels.
    constexpr int64_t kLittleMemory = int64_t{1024} << 20;
    return std::make_shared<RenderTexture>(glm::ivec2(DeviceFacts::GetTotalMemAvailable() < kLittleMemory ? 256 : 512));
}

void FlexiblePackImageGenerator::ReleaseTexture(DynamicImageHandle& handle) {
    auto known = m_textureHandles.find(handle.TargetHandleId());
    // A handle released after Dispose has emptied the map is ignored, so its texture doesn't enter
    // a pool that no longer counts it.
    if (known == m_textureHandles.end()) {
        return;
    }
    handle.DecrementReferenceCount();
    if (handle.ReferenceCount() < 1) {
        if (handle.Texture()) {
            m_unusedTextures.push_back(std::static_pointer_cast<RenderTexture>(handle.Texture()));
        }
        // Must stay last: the map may own the last pointer to the handle, which must not be read
        // after this.
        m_textureHandles.erase(known);
    }
}

void FlexiblePackImageGenerator::Dispose() {
    m_textureHandles.clear();
    m_unusedTextures.clear();
    m_numTextures = 0;
}

}  // namespace gridlane
