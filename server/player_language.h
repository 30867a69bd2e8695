// For the few texts that the server sends in words and not as keys: names of ladders, events and tabs.
#pragma once

#include <string>

namespace gridlane {

class ServerPlayer;

/// By the language of the player's last login; English for all that the server doesn't speak.
const std::string& InLanguageOf(ServerPlayer& player, const std::string& english, const std::string& german);

}  // namespace gridlane
