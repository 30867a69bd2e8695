// Date-times in JSON, in the server's form: json.get<DateTime>(), json = time.
#pragma once

#include "engine/core/json.h"
#include "platform/time/time_utils.h"

namespace gridlane {

struct DateTimeISOJsonConverter {
    /// Anything but a text raises an error; a text in another form is TimeUtils::INVALID_DATETIME.
    static void from_json(const auto& json, DateTime& time) {
        time = TimeUtils::ParseJavaScriptISODateTimeString(json.template get_ref<const std::string&>());
    }
    static void to_json(auto& json, DateTime time) { json = TimeUtils::BuildJavaScriptTimeString(time); }
};

}  // namespace gridlane

template <>
struct nlohmann::adl_serializer<engine::DateTime> : gridlane::DateTimeISOJsonConverter {};
