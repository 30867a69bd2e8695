// Where each feature adds its part of the server, in a few lines of a file of its own:
//
//   void SellCard(Call& call, SellCardResponseDto& answer) {
//       UserDto& profile = call.player->Change<UserDto>();
//       ...
//   }
//   const Endpoint s_sellCard("api/game/sellcard", &SellCard);
#pragma once

#include <stdexcept>

#include "engine/core/json.h"
#include "network/records/boot_sync_records.h"
#include "server/access_token.h"
#include "server/players.h"
#include "server/web_server.h"

namespace gridlane {

class GameServer;

/// One request that an endpoint answers.
struct Call {
    GameServer& server;
    const WebRequest& request;
    Json payload = Json::object();           // stays empty when the request brought none
    std::shared_ptr<ServerPlayer> player{};  // none before registration

    /// What follows the last "/" of the path.
    std::string_view PathEnd() const;
};

/// Thrown by an endpoint: the request ends with this status and text, and changes nothing.
class Refusal : public std::runtime_error {
public:
    Refusal(int code, const std::string& message) : std::runtime_error(message), status(code) {}
    int status;
};

/// Answers all requests to a path; one that ends with "*" stands for all that begin with what is before it. The answer
/// is a record, a Json, or a WebAnswer for anything that isn't JSON. The server adds its time and the player's profile.
class Endpoint {
public:
    /// Who may ask, by the kind of token. A player who comes back brings one that has expired.
    enum class For { Everybody, Installations, NewPlayers, Players, ReturningPlayers };

    template <class T>
    Endpoint(std::string_view path, void (*answer)(Call&, T&), For whom = For::Players)
        : Endpoint(path, whom, [answer](Call& call) {
              T record;
              answer(call, record);
              if constexpr (std::same_as<T, WebAnswer>) {
                  return record;
              } else if constexpr (std::same_as<T, Json>) {
                  return WebAnswer{.body = record.dump()};
              } else {
                  AddSideData(call, record);
                  return WebAnswer{.body = WriteRecord(record)};
              }
          }) {}

    /// Null when the server has nothing at that path.
    static const Endpoint* Find(std::string_view path);
    const std::string& Path() const { return m_path; }
    For Whom() const { return m_for; }
    WebAnswer Answer(Call& call) const { return m_answer(call); }

private:
    using Handler = std::function<WebAnswer(Call&)>;

    Endpoint(std::string_view path, For whom, Handler handler);
    static void AddSideData(Call& call, Record& answer);

    std::string m_path;
    For m_for;
    Handler m_answer;
};

/// Talks on the web sockets that players open at a path.
class SocketEndpoint {
public:
    using Opener = std::function<std::unique_ptr<Conversation>(Call&, std::shared_ptr<ServerSocket>)>;
    SocketEndpoint(std::string_view path, Opener open);

    static const SocketEndpoint* Find(std::string_view path);
    const std::string& Path() const { return m_path; }
    std::unique_ptr<Conversation> Open(Call& call, std::shared_ptr<ServerSocket> socket) const {
        return m_open(call, std::move(socket));
    }

private:
    std::string m_path;
    Opener m_open;
};

/// Adds a feature's share to what every player receives at the start of the game.
class BootSyncPart {
public:
    using Handler = void (*)(Call&, GameSyncResponseDto&);
    explicit BootSyncPart(Handler handler);
    static void AddAll(Call& call, GameSyncResponseDto& answer);
};

/// Gives a new player what a feature has for beginners.
class NewPlayerPart {
public:
    using Handler = void (*)(Call&);
    explicit NewPlayerPart(Handler handler);
    static void GiveAll(Call& call);
};

}  // namespace gridlane
