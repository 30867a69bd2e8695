// Plain records as JSON objects, by their member tables: json.get<Row>(), Json(row). Members that an object lacks, or
// that are null, keep their values. The case of a key's letters doesn't count when reading.
#pragma once

#include <strings.h>

#include <type_traits>

#include "engine/core/json.h"
#include "engine/core/object.h"

namespace engine {

template <class T>
concept HasMembers =
    std::is_class_v<T> && !std::derived_from<T, Object> && requires { T::Members([](const char*, auto) {}); };

/// The value of that key, also when only the case of its letters differs; null when there is none.
template <class J>
const J* FindInAnyCase(const J& object, const char* key) {
    if (auto exact = object.find(key); exact != object.end()) {
        return &*exact;
    }
    for (auto entry = object.begin(); object.is_object() && entry != object.end(); ++entry) {
        if (strcasecmp(entry.key().c_str(), key) == 0) {
            return &*entry;
        }
    }
    return nullptr;
}

}  // namespace engine

template <engine::HasMembers T>
struct nlohmann::adl_serializer<T> {
    static void from_json(const auto& json, T& record) {
        T::Members([&](const char* name, auto member) {
            if (const auto* value = engine::FindInAnyCase(json, name); value && !value->is_null()) {
                value->get_to(record.*member);
            }
        });
    }
    static void to_json(auto& json, const T& record) {
        T::Members([&](const char* name, auto member) { json[name] = record.*member; });
    }
};
