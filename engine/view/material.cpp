/*
 * Builds materials from JSON files and keeps their shader, values and keyword bits in step. The
 * reader registered with Assets parses a file and returns a maker, which starts from a shader or
 * from a copy of another material and lays the file's queue, values and keywords over it. Set,
 * SetShader and a real change of a keyword each raise the version. Lookups try the material's own
 * values first and then the shader's.
 */
#include "engine/view/material.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/json.h"

namespace engine {

DESCRIBED(Material)

namespace {

ShaderValue ReadShaderValue(const Json& json) {
    if (json.is_number()) {
        return json.get<float>();
    }
    if (json.is_array()) {
        glm::vec4 vector(0);
        // Components that the list lacks stay 0, and those after the fourth are ignored: [1, 0.5]
        // gives (1, 0.5, 0, 0).
        for (size_t i = 0; i < std::min<size_t>(json.size(), 4); ++i) {
            vector[static_cast<int>(i)] = json[i].get<float>();
        }
        return vector;
    }
    if (json.is_object()) {
        const auto name = json.at("tiled").get<std::string>();
        std::shared_ptr<Texture> texture = Assets::Get<Texture>(name);
        if (!texture) {
            throw std::runtime_error("There is no picture " + name);
        }
        texture->SetWrap(TextureWrap::Repeat);
        texture->SetFilter(TextureFilter::Anisotropic);
        return texture;
    }
    const auto text = json.get<std::string>();
    // Text that starts with # but is no valid colour ends up as the name of a texture, like any
    // other text.
    std::optional<Color32> color = text.starts_with('#') ? ColorFromHex(text) : std::nullopt;
    return color ? ShaderValue(ToVector(*color)) : ShaderValue(Assets::Get<Texture>(text));
}

std::shared_ptr<Material> StartOf(const Json& json) {
    if (!json.contains("material")) {
        return std::make_shared<Material>(Assets::Get<Shader>(json.at("shader").get<std::string>()));
    }
    const auto name = json.at("material").get<std::string>();
    std::shared_ptr<Material> base = Assets::Get<Material>(name);
    // The copy keeps what the file sets from reaching the base, which other materials may use too.
    // If a file names both, "material" wins and "shader" is not read.
    return base ? base->Copy() : throw std::runtime_error("There is no material " + name + " to start from");
}

std::shared_ptr<Material> ReadMaterial(const Json& json) {
    std::shared_ptr<Material> material = StartOf(json);
    material->queue = json.value("queue", material->queue);
    // Held in a variable because items() only refers to the object: called on a temporary, it
    // would leave the loop with a dangling reference.
    const Json values = json.value("values", Json::object());
    for (const auto& [name, value] : values.items()) {
        material->Set(std::string_view(name), ReadShaderValue(value));
    }
    for (const std::string keyword : json.value("keywords", Json::array())) {
        material->EnableKeyword(keyword);
    }
    return material;
}

const bool s_loadable = Assets::Register<Material>(
    {"materials", {".json"}, [](const std::filesystem::path& file, const std::string&) -> Assets::Maker {
         // The file is read and parsed here, but other assets are looked up only when the returned
         // maker runs.
         return [json = ParseJson(File::Read(file).value_or(""))] { return ReadMaterial(json); };
     }});

}  // namespace

// The copy also takes over the version number, so equal versions mean "unchanged" only for one and
// the same material.
std::shared_ptr<Material> Material::Copy() const {
    return std::make_shared<Material>(*this);
}

Material::Material(std::shared_ptr<Shader> shader) {
    SetShader(std::move(shader));
}

void Material::SetShader(std::shared_ptr<Shader> shader) {
    m_shader = std::move(shader);
    m_keywordBits = 0;
    // Which bit stands for a keyword is up to the shader, so the bits are worked out anew from the
    // names. The names outlive a change of shader; without a shader all bits are 0.
    for (const std::string& keyword : m_keywords) {
        m_keywordBits |= m_shader ? m_shader->KeywordBit(keyword) : 0;
    }
    ++m_version;
}

void Material::Set(ValueId id, ShaderValue value) {
    m_values.Set(id, std::move(value));
    ++m_version;
}

const ShaderValue* Material::Find(ValueId id) const {
    if (const ShaderValue* own = m_values.Find(id)) {
        return own;
    }
    const Shader::Declared* declared = m_shader ? m_shader->FindDeclared(id) : nullptr;
    return declared ? &declared->otherwise : nullptr;
}

void Material::EnableKeyword(std::string_view keyword, bool enable) {
    // Keeps each keyword in the list at most once, and leaves the version alone when nothing
    // changes.
    if (enable == IsKeywordEnabled(keyword)) {
        return;
    }
    if (enable) {
        m_keywords.emplace_back(keyword);
    } else {
        std::erase(m_keywords, keyword);
    }
    // Setting the same shader again recomputes the bits and raises the version.
    SetShader(m_shader);
}

bool Material::IsKeywordEnabled(std::string_view keyword) const {
    return std::ranges::find(m_keywords, keyword) != m_keywords.end();
}

}  // namespace engine
