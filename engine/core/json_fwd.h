// The name of untyped data, for those who only pass it on.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace engine {

using Json = nlohmann::ordered_json;

}  // namespace engine
