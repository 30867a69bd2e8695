/*
 * Carries each web request from its path to its answer: the endpoint is found, the bearer's token
 * checked, the endpoint run, the player's changes saved and the answer remembered for a repeat. An
 * exception on the way takes the player's changes back and becomes a status. A script of
 * disturbances can replace the whole process by an error, or spoil the answer afterwards. Web
 * sockets pass the same check of the token, but nothing of them is remembered.
 */
#include "server/game_server.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include "contracts/network/outcome.h"
#include "engine/core/log.h"
#include "network/session_token.h"
#include "platform/analytics/analytics_files.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/time/time_utils.h"
#include "server/outside_json.h"
#include "server/steady_time.h"

namespace gridlane {

namespace {

constexpr std::string_view kBearer = "Bearer ";

DateTime CalendarNow() {
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // A tick is 100 nanoseconds, so one second after the start of 1970 is 10,000,000 ticks above
    // kUnixEpochTicks.
    return {DateTime::kUnixEpochTicks + std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100,
            DateTimeKind::Utc};
}

// Players and ReturningPlayers both come to the default and need an access token. They differ only
// in CheckBearer, which lets the latter's token be past its time.
bool Admits(Endpoint::For whom, TokenKind kind) {
    switch (whom) {
        case Endpoint::For::Everybody:
            return true;
        case Endpoint::For::Installations:
            return kind == TokenKind::Registration;
        case Endpoint::For::NewPlayers:
            return kind != TokenKind::Registration;
        default:
            return kind == TokenKind::Access;
    }
}

/// Adds a new nonce to the answer, which the game sends back with its next change. Returns false if the answer isn't a
/// JSON object and so can't hold one.
bool AnnounceNonce(std::string& body) {
    if (!body.starts_with('{')) {
        return false;
    }
    // The nonce goes right behind the opening brace, so the body needn't be parsed. An empty
    // object gets no comma, since JSON allows none before the closing brace.
    body.insert(1, fmt::format(R"("nextSessionNonce":"{}"{})", GUID::Generate().ToString(), body == "{}" ? "" : ","));
    return true;
}

/// Whether the error is the machine's, mostly a full disk, and will pass.
bool KeepsFromWriting(const SQLite::Exception& error) {
    return std::ranges::count(std::array{SQLITE_FULL, SQLITE_IOERR, SQLITE_READONLY, SQLITE_CANTOPEN},
                              error.getErrorCode()) > 0;
}

/// The game sets its clock by each answer, and the repeat of a lost one may come hours later.
std::string WithTimeOfNow(const std::string& body, DateTime now) {
    Json answer = Json::parse(body);
    if (auto time = answer.find("serverTime"); time != answer.end()) {
        *time = TimeUtils::BuildJavaScriptTimeString(now);
    }
    return answer.dump();
}

void Disturb(WebAnswer& answer, const Disturbance& disturbance) {
    // Parsing is told not to throw: a text that isn't JSON gives a discarded value, which is no
    // object and so stays as it is.
    Json changed = disturbance.with.is_null() ? Json() : Json::parse(answer.body, nullptr, false);
    if (changed.is_object()) {  // a refusal is a plain text
        changed.update(disturbance.with);
        answer.body = changed.dump();
    }
    if (disturbance.broken) {
        // The cut comes after the merge, because half a JSON text could no longer be parsed.
        answer.body.resize(answer.body.size() / 2);
    }
    answer.delay = disturbance.late;
    answer.never = disturbance.never;
}

/// Breaks the connection in the middle of the next message.
class BrokenSocket : public ServerSocket {
public:
    explicit BrokenSocket(std::shared_ptr<ServerSocket> socket) : m_socket(std::move(socket)) {}
    void Send(std::string text) override { m_socket->Break(std::move(text)); }
    void Break(std::string text) override { m_socket->Break(std::move(text)); }
    void Close() override { m_socket->Close(); }

private:
    std::shared_ptr<ServerSocket> m_socket;
};

}  // namespace

// Members are initialised in the order of their declaration in the class, and this must stay
// settings, players, signer: the players need the file's name, and the signer needs the key that
// the players hold.
GameServer::GameServer(Settings settings)
    : m_settings(std::move(settings)), m_players(m_settings.playersFile), m_signer(m_players.SigningKey()) {
    if (!m_settings.now) {
        m_settings.now = SteadyTime(&CalendarNow, m_players.Shared());
    }
    if (!m_settings.webHitsFolder.empty()) {
        m_webHits = std::make_shared<AnalyticsFiles>(m_settings.webHitsFolder);
    }
}

std::string GameServer::NewToken(TokenKind kind, const ServerPlayer* player) {
    AccessToken token{.kind = kind, .expiresAt = (Now() + m_settings.tokenLife).UnixSeconds()};
    if (player) {
        token.userId = player->Id();
        // The two lists run in parallel: the type and the id at the same index belong to one
        // account.
        for (Players::SocialAccount& account : m_players.AccountsOf(*player)) {
            token.socialTypes.push_back(std::move(account.type));
            token.socialIds.push_back(std::move(account.id));
        }
    }
    // AnswerOnce compares this count before and after an endpoint runs, to learn whether the
    // answer may hold a token. So every token must be made here.
    ++m_numTokensGiven;
    return m_signer.Sign(token);
}

Opening GameServer::OpeningOfNewPlayers() const {
    bool hasLessons = m_settings.opening == Opening::Lessons;
    return hasLessons && !FeatureSetManager::NewFTUE() ? Opening::Stories : m_settings.opening;
}

WebAnswer GameServer::Answer(const WebRequest& request) {
    Disturbance disturbance = m_script.Next(request.path, request.Header("Disturb"));
    // Now() returns this time until the reset below. It is one member for the whole server, so two
    // requests must not be answered at once.
    m_timeOfRequest = m_settings.now();
    WebAnswer answer = disturbance.status ? WebAnswer{.status = disturbance.status, .body = disturbance.message}
                                          : Carry(request, disturbance.expired);
    m_timeOfRequest.reset();
    // By now the changes are saved and the intact answer is remembered, so a game that gets a
    // broken answer or none can repeat the request and receive the whole one.
    Disturb(answer, disturbance);
    return answer;
}

WebAnswer GameServer::Carry(const WebRequest& request, bool expired) {
    const Endpoint* endpoint = Endpoint::Find(request.path);
    if (!endpoint) {
        return {.status = 404, .body = "There is nothing at " + request.path};
    }
    if (endpoint->Path().starts_with("debug/") && !m_settings.isDebugging) {
        return {.status = 403, .body = "This server wasn't started for debugging"};
    }
    Call call{.server = *this, .request = request};
    try {
        CheckBearer(call, request.Header("Authorization"), endpoint->Whom(), expired);
        return AnswerOnce(call, *endpoint);
    } catch (...) {
        // The player is still null if the token was refused.
        if (call.player) {
            call.player->TakeBackChanges();
        }
        return AnswerToError(request.path);
    }
}

WebAnswer GameServer::AnswerToError(const std::string& path) const {
    try {
        // Throws the current exception again, so that the handlers below can sort it by type.
        // Without a current exception this would end the program.
        throw;
    } catch (const SQLite::Exception& error) {
        if (KeepsFromWriting(error)) {
            std::string folder = std::filesystem::path(m_settings.playersFile).parent_path();
            Log::Info(fmt::format("Nothing can be saved in {}: {}", folder, error.what()));  // once a second
            return {.status = kNothingCanBeSaved, .body = folder};
        }
        Log::Exception("The endpoint " + path);
        return {.status = 500, .body = "The server has a fault"};
    } catch (const Refusal& refusal) {
        return {.status = refusal.status, .body = refusal.what()};
    } catch (const Json::exception& error) {
        // Also reached if a member of the payload has the wrong type, such as a text where a list
        // belongs, since Call::Read doesn't catch what the JSON library throws.
        return {.status = 400, .body = error.what()};
    } catch (const FormatError& error) {
        return {.status = 400, .body = error.what()};
    } catch (...) {
        Log::Exception("The endpoint " + path);
        return {.status = 500, .body = "The server has a fault"};
    }
}

WebAnswer GameServer::AnswerOnce(Call& call, const Endpoint& endpoint) {
    const WebRequest& request = call.request;
    // Requests without a body or without a known player are always carried out afresh.
    bool mayBeRepeat = call.player && !request.body.empty();
    if (auto last = mayBeRepeat ? m_lastAnswers.Find(*call.player, request) : std::nullopt) {
        // Returns before the endpoint runs, so a repeated purchase isn't made twice.
        return {.body = WithTimeOfNow(*last, Now())};
    }
    if (!request.body.empty()) {
        call.payload = ReadOutsideJson(request.body);
    }
    int64_t numTokensBefore = m_numTokensGiven;
    WebAnswer answer = endpoint.Answer(call);
    // If the answer to a change is lost, the token may expire before the game repeats the request. The repeat must be
    // recognised all the same, so a refresh of the token doesn't replace the remembered answer.
    bool isRefresh = request.path == "api/refresh";
    // The order of the operands matters, because AnnounceNonce changes the body. A refresh gets no
    // nonce, whereas other answers get one even if the request can't be a repeat.
    bool isRemembered = !isRefresh && AnnounceNonce(answer.body) && mayBeRepeat;
    if (isRemembered && m_numTokensGiven == numTokensBefore) {  // answers that hold a token are never saved
        // Must come before KeepChanges, so that the answer is saved together with the change it
        // reports.
        LastAnswers::AddToChanges(*call.player, request, answer.body);
    }
    if (call.player) {
        call.player->KeepChanges();
    }
    m_players.KeepCopyWhenDue();
    // Must come after KeepChanges: if saving throws, the changes are taken back, and a remembered
    // answer would tell the repeat that they had been made.
    if (isRemembered) {
        m_lastAnswers.Remember(*call.player, request, answer.body);
    }
    return answer;
}

void GameServer::CheckBearer(Call& call, std::string_view authorization, Endpoint::For whom, bool expired) {
    // The player stays null here even if a token was sent.
    if (whom == Endpoint::For::Everybody) {
        return;
    }
    std::optional<AccessToken> token;
    if (authorization.starts_with(kBearer)) {
        token = m_signer.Check(authorization.substr(kBearer.size()));
    }
    if (!token || !Admits(whom, token->kind)) {
        throw Refusal(401, std::string(SessionToken::kUnknownToken));
    }
    // A token that expires at second 1000 is accepted at 999 and refused at 1000. An expiry
    // ordered by the script also holds for returning players.
    if (expired || (token->expiresAt <= Now().UnixSeconds() && whom != Endpoint::For::ReturningPlayers)) {
        throw Refusal(401, R"({"message":"Expired token"})");
    }
    // A token made for an installation has no user id, so the call goes on without a player.
    if (!token->userId.empty()) {
        call.player = m_players.Find(token->userId);
        if (!call.player) {
            throw Refusal(410, "The account was deleted");
        }
    }
}

std::unique_ptr<Conversation> GameServer::Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) {
    const SocketEndpoint* endpoint = SocketEndpoint::Find(request.path);
    Disturbance disturbance = m_script.Next(request.path);
    if (!endpoint || disturbance.status) {
        return nullptr;
    }
    try {
        Call call{.server = *this, .request = request};
        // The token of a socket comes as a parameter of the address instead of a header, but with
        // the same "Bearer " before it.
        CheckBearer(call, request.Parameter("Authorization"), Endpoint::For::Players, disturbance.expired);
        if (disturbance.broken) {
            socket = std::make_shared<BrokenSocket>(std::move(socket));
        }
        return endpoint->Open(call, std::move(socket));
    } catch (const Refusal&) {
        return nullptr;
    }
}

}  // namespace gridlane
