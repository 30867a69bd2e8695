// Untyped data: authored files, request bodies, saved lists. Keys keep their order.
#pragma once

#include <nlohmann/json.hpp>

namespace engine {

using Json = nlohmann::ordered_json;

}  // namespace engine
