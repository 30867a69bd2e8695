// Structs with a member table as JSON, for saved data and web sockets: json.get<Handshake>(), json = handshake. The
// server's answers have their own, strict formatters.
#pragma once

#include <cctype>
#include <string_view>

#include "engine/core/json.h"
#include "foundation/guid_json.h"

namespace gridlane {

template <class T>
concept WithMembers = requires { T::Members([](const char*, auto) {}); } && !std::is_polymorphic_v<T>;

/// The value of a key, whatever the case of its letters; null when there is none.
template <class J>
const J* FindInAnyCase(const J& object, std::string_view key) {
    auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    for (auto entry = object.begin(); entry != object.end(); ++entry) {
        if (std::ranges::equal(entry.key(), key, isSame)) {
            return &entry.value();
        }
    }
    return nullptr;
}

/// What the JSON lacks, or has as null, keeps the struct's default.
struct MembersJsonConverter {
    template <WithMembers T>
    static void from_json(const auto& json, T& value) {
        if (!json.is_object()) {
            throw FormatError("An object was expected instead of " + std::string(json.type_name()));
        }
        T::Members([&](const char* name, auto member) {
            if (const auto* found = FindInAnyCase(json, name); found && !found->is_null()) {
                found->get_to(value.*member);
            }
        });
    }
    template <WithMembers T>
    static void to_json(auto& json, const T& value) {
        json = std::remove_cvref_t<decltype(json)>::object();
        T::Members([&](const char* name, auto member) { json[name] = value.*member; });
    }
};

}  // namespace gridlane

template <gridlane::WithMembers T>
struct nlohmann::adl_serializer<T, void> : gridlane::MembersJsonConverter {};
