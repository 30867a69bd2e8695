// How a surface is drawn: a shader with values and keywords.
#pragma once

#include <memory>
#include <string>

#include "engine/view/shader.h"

namespace engine {

/// An asset, shared by all that name it: a change shows everywhere. Who wants its own takes a Copy.
///   data/materials/Stripes.json
///   {"shader": "stripes", "queue": 3000, "values": {"_Color": "#ff5a36", "_MainTex": "Stripe"}, "keywords": ["WIDE"]}
/// In place of its shader a file may name a "material" that it starts from. A picture that lies on the ground, again
/// and again, is named as {"tiled": "Gravel"}.
class Material : public Object {
    DESCRIBE(Material, Object, name, queue)
public:
    std::string name;
    static constexpr int kShadersQueue = -1;
    int queue = kShadersQueue;  // lower queues are drawn first; from 2500 on sorted from far to near

    Material() = default;
    explicit Material(std::shared_ptr<Shader> shader);
    std::shared_ptr<Material> Copy() const;

    const std::shared_ptr<Shader>& GetShader() const { return m_shader; }
    void SetShader(std::shared_ptr<Shader> shader);
    int Queue() const { return queue == kShadersQueue && m_shader ? m_shader->Queue() : queue; }

    /// Whether the shader knows a value of that name.
    bool Has(ValueId id) const { return m_shader && m_shader->FindDeclared(id); }
    void Set(ValueId id, ShaderValue value);
    void Set(ValueId id, const Color& color) { Set(id, ToVector(color)); }
    void Set(ValueId id, std::shared_ptr<RenderTexture> texture) { Set(id, std::shared_ptr<Texture>(texture)); }
    /// The value that is set here, or else the shader's own; T's default when that is no T.
    template <class T>
    T Get(ValueId id) const {
        const T* value = Find(id) ? std::get_if<T>(Find(id)) : nullptr;
        return value ? *value : T();
    }
    const ShaderValues& Values() const { return m_values; }

    void EnableKeyword(std::string_view keyword, bool enable = true);
    bool IsKeywordEnabled(std::string_view keyword) const;
    uint32_t Keywords() const { return m_keywordBits; }

    /// A number that changes with every change of the material. Code that remembers something about a material compares
    /// it.
    uint32_t Version() const { return m_version; }

private:
    const ShaderValue* Find(ValueId id) const;

    std::shared_ptr<Shader> m_shader;
    ShaderValues m_values;
    std::vector<std::string> m_keywords;
    uint32_t m_keywordBits = 0;
    uint32_t m_version = 0;
};

}  // namespace engine
