// How much detail everything in space is drawn with.
#pragma once

#include <string>

namespace gridlane {

/// One level for the whole game. Shaders see it by a keyword.
class ShaderLods {
public:
    static constexpr int LowLod = 0;
    static constexpr int MidLod = 1;
    static constexpr int HighLod = 2;

    /// Takes over the quality level that the game has chosen for this device.
    static void Create();
    static int Lod() { return m_lod; }
    static void SetLod(int lod);
    static std::string GetLodKeyword(int lod) { return "SHADER_LOD_" + std::to_string(lod); }

private:
    static inline int m_lod = HighLod;
};

}  // namespace gridlane
