// Plain records as JSON objects, by their member tables: json.get<Row>(), Json(row). Members that an object lacks, or
// that are null, keep their values.
#pragma once

#include <type_traits>

#include "engine/core/json.h"
#include "engine/core/object.h"

namespace engine {

template <class T>
concept HasMembers =
    std::is_class_v<T> && !std::derived_from<T, Object> && requires { T::Members([](const char*, auto) {}); };

}  // namespace engine

template <engine::HasMembers T>
struct nlohmann::adl_serializer<T> {
    static void from_json(const auto& json, T& record) {
        T::Members([&](const char* name, auto member) {
            if (auto at = json.find(name); at != json.end() && !at->is_null()) {
                at->get_to(record.*member);
            }
        });
    }
    static void to_json(auto& json, const T& record) {
        T::Members([&](const char* name, auto member) { json[name] = record.*member; });
    }
};
