#include "tools/play/comparison.h"

#include "contracts/game/game.h"
#include "foundation/text/split.h"
#include "network/records/root_responses.h"
#include "player/currency.h"
#include "player/player_level.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

std::vector<const Comparison*>& All() {
    static std::vector<const Comparison*> all;
    return all;
}

template <class Member>
Comparison Balance(CurrencyType type, const char* name, Member UserDto::* balance) {
    return {name, [type] { return std::to_string(Game::Currency()->GetBalance(type)); },
            [balance](ServerPlayer& player) { return std::to_string(*(player.Get<UserDto>().*balance)); }};
}

const Comparison s_cash = Balance(CurrencyType::Cash, "cash", &UserDto::softCurrency1);
const Comparison s_gold = Balance(CurrencyType::Gold, "gold", &UserDto::hardCurrency1);
const Comparison s_passes = Balance(CurrencyType::FestivalPasses, "festival passes", &UserDto::hardCurrency2);
const Comparison s_level(
    "level", [] { return std::to_string(Game::Find<PlayerLevel>()->Level()); },
    [](ServerPlayer& player) { return std::to_string(*player.Get<UserDto>().raceQuota); });

/// The lines of a long list that the other side lacks.
std::string Without(const std::string& text, const std::string& other) {
    std::string rest;
    for (const std::string& line : Split(text, '\n')) {
        rest += other.find('\n' + line + '\n') == other.npos ? (rest.empty() ? "" : "\n") + line : "";
    }
    return rest;
}

}  // namespace

Comparison::Comparison(std::string matter, std::function<std::string()> inGame,
                       std::function<std::string(ServerPlayer&)> onServer)
    : m_matter(std::move(matter)), m_inGame(std::move(inGame)), m_onServer(std::move(onServer)) {
    All().push_back(this);
}

std::vector<std::string> Comparison::Differences(ServerPlayer& player) {
    std::vector<std::string> differences;
    for (const Comparison* comparison : All()) {
        std::string inGame = comparison->m_inGame();
        std::string onServer = comparison->m_onServer(player);
        if (inGame != onServer) {
            differences.push_back(fmt::format("{}: the game has {}, the server {}", comparison->m_matter,
                                              Without(inGame, onServer), Without(onServer, inGame)));
        }
    }
    return differences;
}

}  // namespace gridlane
