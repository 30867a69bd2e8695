// Values that a shader gets by name: "_Color", "_Progress", "_MainTex".
#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/view/color.h"
#include "engine/view/texture.h"

namespace engine {

/// The number that stands for a value's name. Making one looks the name up, so keep those that are used in each frame.
class ValueId {
public:
    ValueId(std::string_view name);
    ValueId(const char* name) : ValueId(std::string_view(name)) {}
    const std::string& Name() const;
    int Number() const { return m_number; }
    friend bool operator==(ValueId, ValueId) = default;

private:
    int m_number;
};

using ShaderValue =
    std::variant<float, glm::vec4, glm::mat4, std::shared_ptr<Texture>, std::vector<float>, std::vector<glm::vec4>>;

inline glm::vec4 ToVector(const Color& color) {
    return {color.r, color.g, color.b, color.a};
}

/// Values by name; few enough that a search from the start is the quickest.
class ShaderValues {
public:
    void Set(ValueId id, ShaderValue value);
    const ShaderValue* Find(ValueId id) const;
    template <class T>
    const T* Find(ValueId id) const {
        const ShaderValue* value = Find(id);
        return value ? std::get_if<T>(value) : nullptr;
    }

private:
    struct Entry {
        ValueId id;
        ShaderValue value;
    };
    std::vector<Entry> m_entries;
};

}  // namespace engine
