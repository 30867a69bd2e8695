/*
 * Stores one level and switches the shader keywords so that only the one for that level is on.
 */
#include "features/race_view/shader_lods.h"

#include "engine/view/graphics.h"

namespace gridlane {

void ShaderLods::Create() {
    SetLod(Graphics::QualityLevel());
}

void ShaderLods::SetLod(int lod) {
    m_lod = lod;
    for (int level : {LowLod, MidLod, HighLod}) {
        Graphics::EnableKeyword(GetLodKeyword(level), level == lod);
    }
}

}  // namespace gridlane
