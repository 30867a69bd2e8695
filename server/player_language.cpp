/*
 * Picks between an English and a German text by the locale in the player's profile.
 */
#include "server/player_language.h"

#include "network/records/root_responses.h"
#include "server/players.h"

namespace gridlane {

// The result refers to one of the arguments, so a temporary text is gone after the caller's
// statement.
const std::string& InLanguageOf(ServerPlayer& player, const std::string& english, const std::string& german) {
    return player.Get<UserDto>().locale->starts_with("DE") && !german.empty() ? german : english;
}

}  // namespace gridlane
