/*
 * Parses and prints JSON, turning the library's parse error into FormatError, so that callers
 * catch one type for GUIDs, number formats and JSON alike.
 */
#include "engine/core/json.h"

#include "engine/core/guid.h"

template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace engine {

Json ParseJson(std::string_view text) {
    try {
        return Json::parse(text);
    } catch (const Json::parse_error& error) {
        throw FormatError(error.what());
    }
}

std::string JsonText(const Json& json, int indent) {
    return json.dump(indent, ' ', false, Json::error_handler_t::replace);
}

}  // namespace engine
