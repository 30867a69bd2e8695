// GUIDs in JSON: json.get<GUID>(), json = guid.
#pragma once

#include "engine/core/guid.h"
#include "engine/core/json.h"

namespace gridlane {

struct GUIDJsonConverter {
    /// Null means the invalid GUID. Anything else that isn't the text of a GUID raises an error.
    static void from_json(const auto& json, GUID& guid) {
        guid = json.is_null() ? GUID() : GUID(json.template get_ref<const std::string&>());
    }
    static void to_json(auto& json, const GUID& guid) { json = guid.ToString(); }
};

}  // namespace gridlane

template <>
struct nlohmann::adl_serializer<engine::GUID> : gridlane::GUIDJsonConverter {};
