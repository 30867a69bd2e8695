// How the game begins for a new player, chosen by `--opening`. The server stores it with each player.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Lessons: the player has no cards yet, and begins in the driving school. Stories: the player has no cards either, and
/// plays the older opening, which begins with a match in lent cars. None: the player has ten cards and nothing to
/// learn.
NAMED_ENUM(Opening, int, None, Lessons, Stories)

/// Reads an opening as a person types it: "lessons". No result for any other word.
std::optional<Opening> OpeningNamed(std::string_view word);
/// The message for a word that names no opening; it lists those that exist.
std::string WhyNoOpening(std::string_view word);

}  // namespace gridlane
