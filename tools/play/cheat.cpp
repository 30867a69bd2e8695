#include "tools/play/cheat.h"

#include <fmt/ranges.h>

#include "cards/card_list.h"
#include "engine/core/entropy.h"
#include "foundation/sheets/design_table.h"
#include "server/inventory.h"
#include "server/player_cards.h"

namespace gridlane {

namespace {

/// These aren't forged. What the first two do can't be taken back. For the third, the test store sells to anybody for
/// nothing, and has no receipts that the server could check.
constexpr std::string_view kLeftAlone[] = {"api/game/associate", "api/game/deleteuser", "api/game/completepurchase"};
/// Repeating one of these is allowed: it plays the next match, or takes the next of the three free upgrades.
constexpr std::string_view kMeantToBeRepeated[] = {"api/game/resolveladdermatch", "api/game/resolveladdermatch_v2",
                                                   "api/game/resolvefestivalmatch",
                                                   "api/game/ftue/claimfreeupgrade_v2"};

/// How often one endpoint is forged in a journey. A long journey would otherwise take hours.
constexpr int kMostTimesForged = 4;

using Wealth = std::map<std::string, int64_t>;

Wealth WealthOf(ServerPlayer& player) {
    const UserDto& profile = player.Get<UserDto>();
    Wealth wealth{{"cash", profile.softCurrency1.value_or(0)},
                  {"gold", profile.hardCurrency1.value_or(0)},
                  {"passes", profile.hardCurrency2.value_or(0)},
                  {"experience", profile.xp.value_or(0)},
                  {"slots", profile.garageSlots.value_or(0)},
                  {"cards", 0},
                  {"upgrades", 0},
                  {"items", 0}};
    for (const auto& card : *player.Get<PlayerCards>().cards) {
        wealth["cards"] += 1;
        for (auto stage : {card->engineMajor, card->weightMajor, card->chassisMajor}) {
            wealth["upgrades"] += 4 * stage.value_or(0);
        }
        for (auto step : {card->engineMinor, card->weightMinor, card->chassisMinor}) {
            wealth["upgrades"] += step.value_or(0);
        }
    }
    for (const auto& item : HeldItems(player)) {
        wealth["items"] += item->count;
    }
    return wealth;
}

bool HasMoreOfAnything(const Wealth& one, const Wealth& other) {
    return std::ranges::any_of(one, [&](const auto& amount) { return amount.second > other.at(amount.first); });
}

/// Sends requests to an endpoint without consequences, and with the same random numbers each time.
class Rehearsal {
public:
    Rehearsal(GameServer& server, std::shared_ptr<ServerPlayer> player, const Endpoint& endpoint)
        : m_server(server), m_player(std::move(player)), m_endpoint(endpoint) {}
    ~Rehearsal() { Entropy::Repeat(m_luck + 1); }

    Wealth WealthNow() const { return m_player ? WealthOf(*m_player) : Wealth(); }

    /// Returns what the player would own afterwards.
    Wealth Try(const WebRequest& request) {
        Entropy::Repeat(m_luck);
        Call call{.server = m_server, .request = request, .player = m_player};
        std::optional<Wealth> after;
        try {
            call.payload = request.body.empty() ? Json::object() : Json::parse(request.body);
            m_endpoint.Answer(call);
            after = WealthNow();
        } catch (...) {
            if (m_server.AnswerToError(request.path).status == 500) {
                Log::Error(fmt::format("The server has a fault at {} {:.300}", request.path, request.body));
            }
        }
        m_player ? m_player->TakeBackChanges() : m_server.Shared().TakeBackChanges();
        return after ? *after : WealthNow();
    }

private:
    GameServer& m_server;
    std::shared_ptr<ServerPlayer> m_player;
    const Endpoint& m_endpoint;
    int m_luck = static_cast<int>(Entropy()() >> 40);
};

std::vector<std::string> ForgedTexts(const std::string& foreignCard) {
    return {"", "-1", "2147483647", "99999999999999999999", "..%2f'\"{0}\\", foreignCard, std::string(5000, 'x')};
}

/// All forms of the value that have exactly one thing wrong, at any depth.
std::vector<Json> Forgeries(const Json& value, const std::string& foreignCard) {
    std::vector<Json> forgeries{nullptr, true,          -1,   INT32_MIN,      INT32_MAX,           int64_t{1} << 32,
                                0.5,     Json::array(), 1e30, Json::object(), Json::array({value})};
    std::ranges::copy(ForgedTexts(foreignCard), std::back_inserter(forgeries));
    auto forgeAt = [&](const auto& place) {
        for (Json& forged : Forgeries(value[place], foreignCard)) {
            forgeries.emplace_back(value)[place] = std::move(forged);
        }
    };
    if (value.is_object()) {
        for (const auto& member : value.items()) {
            forgeAt(member.key());
        }
    } else if (value.is_array() && !value.empty()) {
        forgeAt(value.size() - 1);
        for (size_t length : {std::max<size_t>(value.size(), 2), size_t{1000}}) {
            forgeries.emplace_back(std::vector(length, value[0]));
        }
    }
    std::erase(forgeries, value);
    return forgeries;
}

std::vector<WebRequest> Forgeries(const WebRequest& request, const Endpoint& endpoint, const std::string& foreignCard) {
    std::vector<WebRequest> forgeries;
    if (Json payload = Json::parse(request.body, nullptr, false); !payload.is_discarded()) {
        for (const Json& forged : Forgeries(payload, foreignCard)) {
            forgeries.emplace_back(request).body = forged.dump();
        }
    }
    for (const std::string& text : ForgedTexts(foreignCard)) {
        for (size_t begin = 0, end = 0; end != std::string::npos; begin = end + 1) {
            end = request.path.find('/', begin);
            std::string path = std::string(request.path).replace(begin, end - begin, text);
            if (Endpoint::Find(path) == &endpoint) {
                forgeries.emplace_back(request).path = path;
            }
        }
        for (size_t i = 0; i < request.query.size(); ++i) {
            forgeries.emplace_back(request).query[i].second = text;
        }
    }
    return forgeries;
}

/// The request's endpoint; null if it can't be tried without consequences.
const Endpoint* EndpointOf(const WebRequest& request, bool hasPlayer) {
    const Endpoint* endpoint = Endpoint::Find(request.path);
    bool admits = endpoint && (endpoint->Whom() == Endpoint::For::Everybody ||
                               (endpoint->Whom() == Endpoint::For::Players && hasPlayer));
    bool isLeftAlone = std::ranges::count(kLeftAlone, request.path) > 0 || request.path.starts_with("debug/");
    return admits && !isLeftAlone ? endpoint : nullptr;
}

std::string CardOfAStranger(GameServer& server) {
    std::shared_ptr<ServerPlayer> stranger = server.GetPlayers().Create();
    const CardData& car = *DesignTable<CardList>()->GetNormalCardsForTier(1).front();
    std::string card = *GiveCard(*stranger, car, server.Now())->cardRecordId;
    stranger->KeepChanges();
    return card;
}

}  // namespace

void Cheat::TryForgeries(GameServer& server, const std::shared_ptr<ServerPlayer>& player, const WebRequest& request) {
    const Endpoint* endpoint = EndpointOf(request, player != nullptr);
    if (!endpoint || ++m_timesForged[endpoint] > kMostTimesForged) {
        return;
    }
    if (m_foreignCard.empty()) {
        m_foreignCard = CardOfAStranger(server);
    }
    Rehearsal rehearsal(server, player, *endpoint);
    Wealth before = rehearsal.WealthNow();
    Wealth honest = rehearsal.Try(request);
    for (const WebRequest& forgery : Forgeries(request, *endpoint, m_foreignCard)) {
        if (Wealth forged = rehearsal.Try(forgery); forged != before && forged != honest) {
            Log::Error(fmt::format("A forgery has worked: {} {:.300} leads from {} to {}; the honest {} to {}",
                                   forgery.path, forgery.body, before, forged, request.body, honest));
        }
    }
}

void Cheat::TryAgain(GameServer& server, const std::shared_ptr<ServerPlayer>& player, const WebRequest& request) {
    const Endpoint* endpoint = EndpointOf(request, player != nullptr);
    if (!endpoint || std::ranges::count(kMeantToBeRepeated, request.path) > 0) {
        return;
    }
    Rehearsal rehearsal(server, player, *endpoint);
    Wealth before = rehearsal.WealthNow();
    Wealth after = rehearsal.Try(request);
    if (HasMoreOfAnything(after, before) && !HasMoreOfAnything(before, after)) {
        Log::Error(
            fmt::format("A repetition has paid: {} {} leads from {} to {}", request.path, request.body, before, after));
    }
}

}  // namespace gridlane
