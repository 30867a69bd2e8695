#include "engine/view/material.h"

#include <algorithm>

namespace engine {

DESCRIBED(Material)

Material::Material(std::shared_ptr<Shader> shader) {
    SetShader(std::move(shader));
}

void Material::SetShader(std::shared_ptr<Shader> shader) {
    m_shader = std::move(shader);
    m_keywordBits = 0;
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
    if (enable == IsKeywordEnabled(keyword)) {
        return;
    }
    if (enable) {
        m_keywords.emplace_back(keyword);
    } else {
        std::erase(m_keywords, keyword);
    }
    SetShader(m_shader);
}

bool Material::IsKeywordEnabled(std::string_view keyword) const {
    return std::ranges::find(m_keywords, keyword) != m_keywords.end();
}

}  // namespace engine
