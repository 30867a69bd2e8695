// The short ways in which a template places an object; object_template.h lists them.
#pragma once

#include <string_view>

#include "engine/core/json_fwd.h"

namespace engine {

/// The fields of a RectTransform that a short key stands for; null when it is no such key. Raises an error for a value
/// that the key can't have.
Json ExpandRectShorthand(std::string_view key, const Json& value);

}  // namespace engine
