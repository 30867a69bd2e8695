/*
 * Gives each distinct name of a shader value one number, so that ids compare as integers, and
 * keeps the values set under such ids in a plain list. The table of names is shared by the whole
 * program; numbers count from 0 in the order in which names first appear.
 */
#include "engine/view/shader_value.h"

#include <deque>
#include <unordered_map>

namespace engine {

namespace {

struct Names {
    std::unordered_map<std::string_view, int> numbers;
    std::deque<std::string> names;
};

Names& KnownNames() {
    static auto* names = new Names;  // ids with static storage may be older than anything here
    return *names;
}

}  // namespace

ValueId::ValueId(std::string_view name) {
    Names& known = KnownNames();
    auto at = known.numbers.find(name);
    if (at == known.numbers.end()) {
        known.names.emplace_back(name);
        // The key views the string in the deque, not the caller's text, which may be gone later. A
        // deque doesn't move its elements when it grows at the end, so the keys stay valid.
        at = known.numbers.emplace(known.names.back(), static_cast<int>(known.names.size()) - 1).first;
    }
    m_number = at->second;
}

const std::string& ValueId::Name() const {
    return KnownNames().names[m_number];
}

void ShaderValues::Set(ValueId id, ShaderValue value) {
    for (Entry& entry : m_entries) {
        if (entry.id == id) {
            entry.value = std::move(value);
            return;
        }
    }
    m_entries.push_back({id, std::move(value)});
}

const ShaderValue* ShaderValues::Find(ValueId id) const {
    for (const Entry& entry : m_entries) {
        if (entry.id == id) {
            return &entry.value;
        }
    }
    return nullptr;
}

}  // namespace engine
