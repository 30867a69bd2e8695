// Untyped data: authored files, request bodies, saved lists. Keys keep their order.
#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "engine/core/json_fwd.h"

/// The template is instantiated once, in json.cpp: it costs the compiler seconds in every file that makes its own.
extern template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace engine {

/// Raises FormatError, which says where the text stops being JSON.
Json ParseJson(std::string_view text);
/// Writes JSON, indented by so many spaces, or on one line without `indent`. Broken UTF-8 is replaced and is never an
/// error.
std::string JsonText(const Json& json, int indent = -1);

}  // namespace engine
