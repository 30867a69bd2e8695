// The socket of the war map: first the whole war, then what changes.
#include <map>
#include <set>

#include "server/clubs/war_reports.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "server/outside_json.h"

namespace gridlane {

namespace {

constexpr const char* kPath = "api/clubevents/map";
constexpr TimeSpan kPauseAfterFullSync{TimeSpan::kTicksPerSecond};  // gives the game time to apply the full state
constexpr TimeSpan kUntilSeasonResults{5 * TimeSpan::kTicksPerSecond};
constexpr TimeSpan kLongestSilenceOfTheChain{3 * TimeSpan::kTicksPerSecond};
constexpr int kLongestSilenceOfABattle = 5;  // seconds; needed because the countdowns of the game run a little fast
constexpr size_t kKeptForReplay = 256;

using Type = WarMapWebSocketMessageType;

/// It remembers what the game has been told, and sends only the difference to the present state. So it sends little
/// after a long pause, and never mentions a change that was taken back with a refused request.
class MapConversation final : public Conversation {
public:
    MapConversation(Call& call, std::shared_ptr<ServerSocket> socket)
        : m_server(call.server), m_player(call.player), m_socket(std::move(socket)) {
        const War& war = CurrentWar(m_server);
        m_season = war.Season();
        Send(Type::FullSync, war_reports::Everything(m_server, war, *m_player));
        m_quietUntil = m_server.Now() + kPauseAfterFullSync;
        for (const War::Sector& sector : war.Sectors()) {
            m_sectors.push_back(
                {sector.eventId, StageOf(war.FindBattle(sector.eventId)), war_reports::NewsOf(war, sector, *m_player)});
        }
        TakeNewResults(war);
    }

    void OnMessage(std::string_view text) override {
        int64_t id = 0;
        try {
            auto message = ReadOutsideJson(text).get<CorvexWebSocketMessage<ClientWebSocketMessageTypes, Json>>();
            id = message.MessageId;
            if (message.MessageType == ClientWebSocketMessageTypes::ReplayMessage) {
                m_socket->Send(m_keptForReplay.at(message.Message.get<ReplayMissedMessage>().Id));
            }
        } catch (const std::exception&) {
            Send(Type::BadClientRequestMessage, BadClientRequestMessage{"That can't be answered", id});
        }
    }

    void OnTick() override {
        if (m_server.Now() < m_quietUntil) {
            return;
        }
        // The game notices that it has missed a message only when the next one of the chain arrives, and it never
        // notices that it has missed the first.
        if (m_server.Now() >= m_lastControlAt + kLongestSilenceOfTheChain) {
            SendControl(Type::CorvexKeepAlive, nullptr);
        }
        if (!m_hasToldEnd) {
            TellChanges(WarOf(m_server, m_season));
        } else if (std::exchange(m_owesSeasonResults, false)) {
            SendControl(Type::SeasonResultsAvailable, ResultsAvailableMessage{m_season.id});
        }
    }

private:
    enum class Stage { Dormant, Running, Ended };
    struct Told {
        GUID eventId{};
        Stage stage = Stage::Dormant;
        ClubEventStartedMessage news{};  // the last news that was sent of it
        ClubEventBalanceOfPowerUpdateMessage balance{};
        int balanceAt = 0;
    };

    static Stage StageOf(const Battle* battle) {
        return !battle ? Stage::Dormant : battle->IsDecided() ? Stage::Ended : Stage::Running;
    }

    void TellChanges(const War& war) {
        for (size_t sector = 0; sector < m_sectors.size(); ++sector) {
            TellChanges(war, war.Sectors()[sector], m_sectors[sector]);
        }
        for (const GUID& eventId : TakeNewResults(war)) {
            SendControl(Type::EventResultsAvailable, ResultsAvailableMessage{eventId});
        }
        if (war.IsOver()) {
            SendControl(
                Type::CurrentFactionSeasonChanged,
                CurrentSeasonChangedMessage{.season = war_reports::SeasonOf(war_rules::Seasons().After(m_season))});
            m_hasToldEnd = true;
            m_owesSeasonResults = war.FindVeteran(GUID(m_player->Id())) != nullptr;
            m_quietUntil = m_season.end + kUntilSeasonResults;
        }
    }

    void TellChanges(const War& war, const War::Sector& sector, Told& told) {
        const Battle* battle = war.FindBattle(sector.eventId);
        if (told.eventId != sector.eventId) {
            if (told.stage == Stage::Running) {
                told.news.ClubEvent["state"] = ClubEvent::EventState::FINISHED;
                SendControl(Type::EventEnded, told.news);
            }
            told = {sector.eventId};
            SendControl(Type::EventSpawned, war_reports::NewsOf(war, sector, *m_player));
        }
        if (battle && told.stage != Stage::Ended) {
            TellBalance(war, *battle, told);
        }
        if (StageOf(battle) != told.stage) {
            told.stage = StageOf(battle);
            told.news = war_reports::NewsOf(war, sector, *m_player);
            SendControl(told.stage == Stage::Running ? Type::EventStarted : Type::EventEnded, told.news);
        }
    }

    void TellBalance(const War& war, const Battle& battle, Told& told) {
        ClubEventBalanceOfPowerUpdateMessage balance = war_reports::BalanceOf(battle);
        if (balance.Scores != told.balance.Scores || balance.NumPlayers != told.balance.NumPlayers ||
            battle.IsDecided() || war.Clock() >= told.balanceAt + kLongestSilenceOfABattle) {
            Send(Type::BalanceOfPowerUpdate, balance);
            told.balance = std::move(balance);
            told.balanceAt = war.Clock();
        }
    }

    std::vector<GUID> TakeNewResults(const War& war) {
        std::vector<GUID> events;
        for (const War::Result& result : war.ResultsOf(GUID(m_player->Id()))) {
            if (result.readyAt <= war.Clock() && m_toldResults.insert(result.eventId).second) {
                events.push_back(result.eventId);
            }
        }
        return events;
    }

    Json NextFrame(Type type, Json body) {
        return CorvexWebSocketMessage<Type, Json>{++m_lastId, type, std::move(body)};
    }
    void Send(Type type, Json body) { m_socket->Send(NextFrame(type, std::move(body)).dump()); }

    /// Each of these messages names the one before it, so that the game notices when it has missed one.
    void SendControl(Type type, Json body) {
        Json frame = NextFrame(type, std::move(body));
        frame["LastControlMessageId"] = std::exchange(m_lastControlId, m_lastId);
        m_lastControlAt = m_server.Now();
        const std::string& text = m_keptForReplay[m_lastId] = frame.dump();
        if (type == Type::CorvexKeepAlive || !m_server.GetScript().LosesNextMessage(kPath)) {
            m_socket->Send(text);
        }
        if (m_keptForReplay.size() > kKeptForReplay) {
            m_keptForReplay.erase(m_keptForReplay.begin());
        }
    }

    GameServer& m_server;
    std::shared_ptr<ServerPlayer> m_player;
    std::shared_ptr<ServerSocket> m_socket;
    CalendarRun m_season;
    DateTime m_quietUntil;

    std::vector<Told> m_sectors;  // in the same order as War::Sectors()
    std::set<GUID> m_toldResults;
    bool m_hasToldEnd = false;
    bool m_owesSeasonResults = false;

    int64_t m_lastId = 0;
    int64_t m_lastControlId = 0;
    DateTime m_lastControlAt;
    std::map<int64_t, std::string> m_keptForReplay;
};

std::unique_ptr<Conversation> Open(Call& call, std::shared_ptr<ServerSocket> socket) {
    return std::make_unique<MapConversation>(call, std::move(socket));
}

const SocketEndpoint s_map(kPath, &Open);

}  // namespace

}  // namespace gridlane
