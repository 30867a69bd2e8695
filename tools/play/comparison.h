// Checks that the game and its server agree about the player.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace gridlane {

class ServerPlayer;

/// One matter that game and server each describe as a text. A feature adds its own in a file of its own:
///
///   const Comparison s_tokens("tokens", [] { return ...; }, [](ServerPlayer& player) { return ...; });
class Comparison {
public:
    Comparison(std::string matter, std::function<std::string()> inGame,
               std::function<std::string(ServerPlayer&)> onServer);

    /// One line for each matter in which the two differ.
    static std::vector<std::string> Differences(ServerPlayer& player);

private:
    std::string m_matter;
    std::function<std::string()> m_inGame;
    std::function<std::string(ServerPlayer&)> m_onServer;
};

}  // namespace gridlane
