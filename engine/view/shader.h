// Programs of the graphics card, written in GLSL.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "engine/view/shader_value.h"

namespace engine {

/// The factors that a new colour and the one beneath it are multiplied with. Materials store these numbers.
enum class BlendFactor { Zero = 0, One = 1, SourceAlpha = 5, OneMinusSourceAlpha = 10 };

/// An asset of data/shaders. It is compiled once as VERTEX and once as FRAGMENT for each pass (PASS is its number) and
/// each set of keywords in use. Lines of its own say how it draws:
///     #pragma keywords VIGNETTE_ON ROUNDCORNERS_ON
///     #pragma passes 2
///     #pragma blend mix | add | off | material
///     #pragma depth write | test | off
///     #pragma cull back | off
///     #pragma queue 2000
///     #include "interface_base"
/// What it declares as `uniform` can be set by materials, or for all shaders at once in Graphics; the value written
/// behind the declaration holds otherwise. With "blend material" the material says how, by four BlendFactors:
/// "_SrcColourBlend", "_DstColourBlend", "_SrcAlphaBlend" and "_DstAlphaBlend"; without them it covers.
class Shader : public Object {
    DESCRIBE(Shader, Object, name)
public:
    enum class Blend { Mix, Add, Off, ByMaterial };
    enum class Depth { Write, Test, Off };

    struct Declared {
        ValueId id;
        ShaderValue otherwise;
        bool isTexture;
        bool isCubeMap;
    };
    struct Uniform {
        ValueId id;
        int location;
        int textureUnit;  // -1: not a texture
        bool isCubeMap;
        ShaderValue otherwise;
        ShaderValue sent;
    };
    struct Program {
        unsigned handle = 0;
        std::vector<Uniform> uniforms;
    };

    std::string name;

    Shader() = default;
    Shader(std::string shaderName, const std::string& source);

    int Passes() const { return m_passes; }
    Blend BlendMode() const { return m_blend; }
    Depth DepthMode() const { return m_depth; }
    int Queue() const { return m_queue; }
    bool CullsBack() const { return m_cullsBack; }
    const std::vector<std::string>& Keywords() const { return m_keywords; }
    /// The keyword's bit in a set of keywords; 0 when this shader does not know it.
    uint32_t KeywordBit(std::string_view keyword) const;
    const Declared* FindDeclared(ValueId id) const;

    /// The program for a pass and a set of keywords, which is compiled on first use; only for Graphics.
    Program& Variant(int pass, uint32_t keywords);
    /// Compiles every pass with the keywords that are enabled for all, so that the first drawing doesn't stutter.
    void WarmUp();

private:
    void ReadPragma(std::string_view line);
    void ReadUniform(std::string_view line);

    std::string m_source;
    int m_passes = 1;
    int m_queue = 2000;
    Blend m_blend = Blend::Off;
    Depth m_depth = Depth::Write;
    bool m_cullsBack = true;
    std::vector<std::string> m_keywords;
    std::vector<Declared> m_declared;
    std::map<std::pair<int, uint32_t>, Program> m_variants;
};

}  // namespace engine
