// Reads JSON that came over the network, from anybody.
#pragma once

#include "engine/core/guid.h"
#include "engine/core/json.h"

namespace gridlane {

/// Raises Json::exception for what isn't JSON, and FormatError for values within values within values: copying them
/// takes a stack as deep as they are, which would end the server.
inline Json ReadOutsideJson(std::string_view text) {
    constexpr int kDeepest = 64;  // no request of the game comes near
    return Json::parse(text, [](int depth, Json::parse_event_t, const Json&) {
        return depth < kDeepest ? true : throw FormatError("The JSON is nested too deeply");
    });
}

}  // namespace gridlane
