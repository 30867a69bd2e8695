// The socket of one battle's leaderboard: first all its lines, then those that change.
#include "network/formatters/record_formatter.h"
#include "server/clubs/war_reports.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

using Type = ClubEventLeaderboardWebSocketMessageType;

class LeaderboardConversation final : public Conversation {
public:
    LeaderboardConversation(Call& call, std::shared_ptr<ServerSocket> socket)
        : m_server(call.server), m_socket(std::move(socket)) {
        try {
            m_eventId = GUID(call.request.Parameter("eventId"));
        } catch (const FormatError& error) {
            throw Refusal(400, error.what());
        }
        OnTick();
    }

    void OnMessage(std::string_view) override {}

    /// Sends nothing before the battle has started or after it has ended.
    void OnTick() override {
        const Battle* battle = CurrentWar(m_server).FindBattle(m_eventId);
        if (!battle) {
            return;
        }
        // The messages about changes can't say that somebody has left, so then all lines are sent.
        bool tellsAll =
            m_told.empty() || std::ranges::any_of(m_told, [&](const auto& told) { return !battle->Find(told.first); });
        if (tellsAll) {
            m_told.clear();
        }
        Json lines = TakeChangedLines(*battle);
        if (tellsAll) {
            Send(Type::FullLeaderboard, FullLeaderboardMessage{m_lastId + 1, m_eventId, m_eventId, std::move(lines)});
        } else if (!lines.empty()) {
            Send(Type::DeltaLeaderboard, DeltaLeaderboardMessage{m_lastId + 1, m_eventId, m_eventId, std::move(lines)});
        }
    }

private:
    /// The lines that have changed, under the player's id, or under the name of a computer driver, who has no id.
    Json TakeChangedLines(const Battle& battle) {
        Json lines = Json::object();
        for (const Fighter* fighter : battle.Ranking()) {
            auto line = war_reports::LineOf(battle, *fighter);
            std::string text = WriteRecord(*line);
            if (std::exchange(m_told[fighter->number], text) != text) {
                lines[fighter->IsPerson() ? *line->corvexId : *line->socialName] = Json::parse(text);
            }
        }
        return lines;
    }

    void Send(Type type, Json body) {
        m_socket->Send(Json(CorvexWebSocketMessage<Type, Json>{++m_lastId, type, std::move(body)}).dump());
    }

    GameServer& m_server;
    std::shared_ptr<ServerSocket> m_socket;
    GUID m_eventId;
    std::map<int, std::string> m_told;  // the line that was sent last for each fighter's number
    int64_t m_lastId = 0;
};

std::unique_ptr<Conversation> Open(Call& call, std::shared_ptr<ServerSocket> socket) {
    return std::make_unique<LeaderboardConversation>(call, std::move(socket));
}

const SocketEndpoint s_leaderboard("api/clubevents/leaderboard/", &Open);

}  // namespace

}  // namespace gridlane
