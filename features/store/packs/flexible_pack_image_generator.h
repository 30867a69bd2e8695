// Makes the pictures of flexible packs from layers, which are in data/pictures/packs/layers.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "contracts/store/i_dynamic_flexible_pack_image_generator.h"
#include "engine/core/param.h"
#include "engine/view/texture.h"
#include "ui/framework/dynamic_image_handle.h"

namespace gridlane {

/// Its parameter is a FlexiblePackImageData. All packs with the same look share one texture, and textures that are no
/// longer needed are used again.
class FlexiblePackImageGenerator : public Object, public IDynamicFlexiblePackImageGenerator {
    DESCRIBE(FlexiblePackImageGenerator, Object)
public:
    static constexpr size_t kMaxRenderTexturesAtATime = 20;  // enough for one screen that leaves and one that comes in

    std::shared_ptr<DynamicImageHandle> GetTextureForObject(const Param& targetObject) override;
    void ReleaseTexture(DynamicImageHandle& handle) override;
    void Dispose() override;

private:
    /// Returns null when all textures are in use.
    std::shared_ptr<RenderTexture> TakeTexture();

    size_t m_numTextures = 0;
    std::vector<std::shared_ptr<RenderTexture>> m_unusedTextures;
    std::map<int32_t, std::shared_ptr<DynamicImageHandle>> m_textureHandles;
};

}  // namespace gridlane
