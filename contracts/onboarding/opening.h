// How the game begins for a new player: `--opening`. The server stores it with each of them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Lessons: no cards yet, and the driving school. Stories: no cards either, and the older opening, which begins with a
/// match in lent cars. None: ten cards and nothing to learn.
NAMED_ENUM(Opening, int, None, Lessons, Stories)

/// As a person types it: "lessons". None for a word that names no opening.
std::optional<Opening> OpeningNamed(std::string_view word);
/// Why that word won't do, and which would.
std::string WhyNoOpening(std::string_view word);

}  // namespace gridlane
