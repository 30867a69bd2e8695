// Each feature adds its part of the server by these classes, in a few lines of a file of its own:
//
//   void SellCard(Call& call, const SellCardRequest& request, SellCardResponseDto& answer) {
//       UserDto& profile = call.player->Change<UserDto>();
//       ...
//   }
//   const Endpoint s_sellCard(&SellCard);
#pragma once

#include <stdexcept>

#include "contracts/network/request.h"
#include "engine/core/json.h"
#include "network/records/record.h"
#include "server/access_token.h"
#include "server/players.h"
#include "server/web_server.h"

namespace gridlane {

class GameServer;
struct GameSyncResponseDto;
struct RootGridlaneNetworkResponseDto;

/// Thrown by an endpoint: the request ends with this status and text, and changes nothing. The text is for the log; the
/// player is told by the game, which asks the same rule first.
class Refusal : public std::runtime_error {
public:
    Refusal(int code, const std::string& message) : std::runtime_error(message), status(code) {}
    int status;
};

/// One request that an endpoint answers.
struct Call {
    GameServer& server;
    const WebRequest& request;
    Json payload = Json::object();           // stays empty if the request brought none
    std::shared_ptr<ServerPlayer> player{};  // null before registration

    /// Reads the request that the game has sent from the address and the payload. Refuses it if a member is missing or
    /// malformed.
    template <Request R>
    R Read() const {
        R read;
        R::Members([&]<class T>(const char* name, T R::* member) {
            Json value = Member(R::kPath, name, std::is_arithmetic_v<T>);
            if constexpr (kMayBeLeftOut<T>) {
                if (!value.is_null()) {
                    ReadExactly(value, (read.*member).emplace());
                }
            } else if (value.is_null()) {
                throw Refusal(400, std::string("The request lacks ") + name);
            } else {
                ReadExactly(value, read.*member);
            }
        });
        return read;
    }

private:
    /// Null if the member wasn't sent.
    Json Member(std::string_view pattern, const std::string& name, bool isNumber) const;

    /// Refuses other values than integers: the JSON library would convert true, 0.5 or 2^32 to an int.
    static void ReadExactly(const Json& value, int& number);
    static void ReadExactly(const Json& value, std::vector<int>& numbers);
    static void ReadExactly(const Json& value, auto& other) { value.get_to(other); }
};

/// Answers one kind of request. The server adds the time and the player's profile to the answer.
class Endpoint {
public:
    /// Who may send the request, which the kind of their token shows. A returning player's token may have expired.
    enum class For { Everybody, Installations, NewPlayers, Players, ReturningPlayers };

    template <Request R>
    explicit Endpoint(void (*answer)(Call&, const R&, typename R::Answer&), For whom = For::Players)
        : Endpoint(R::kPath.substr(0, R::kPath.find('?')), whom, [answer](Call& call) {
              typename R::Answer record;
              answer(call, call.Read<R>(), record);
              return Write(call, record);
          }) {}

    /// For requests that aren't declared as a struct, such as the login: the function reads the call itself. It fills
    /// in a record, a Json, or a WebAnswer if the answer isn't JSON.
    template <class T>
    Endpoint(std::string_view path, void (*answer)(Call&, T&), For whom = For::Players)
        : Endpoint(path, whom, [answer](Call& call) {
              T written;
              answer(call, written);
              if constexpr (std::same_as<T, WebAnswer>) {
                  return written;
              } else if constexpr (std::same_as<T, Json>) {
                  return WebAnswer{.body = written.dump()};
              } else {
                  return Write(call, written);
              }
          }) {}

    /// Null if the server has nothing at that path.
    static const Endpoint* Find(std::string_view path);
    const std::string& Path() const { return m_path; }
    For Whom() const { return m_for; }
    WebAnswer Answer(Call& call) const { return m_answer(call); }
    /// Writes the answer with everything that the server adds to it. For endpoints that choose between kinds of
    /// records.
    static WebAnswer Write(Call& call, Record& answer);

private:
    using Handler = std::function<WebAnswer(Call&)>;

    Endpoint(std::string_view path, For whom, Handler handler);

    std::string m_path;
    For m_for;
    Handler m_answer;
};

/// Answers the web sockets that players open at a path.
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

/// Adds a feature's data to what every player receives at the start of the game: network/records/boot_sync_records.h.
class BootSyncPart {
public:
    using Handler = void (*)(Call&, GameSyncResponseDto&);
    explicit BootSyncPart(Handler handler);
    static void AddAll(Call& call, GameSyncResponseDto& answer);
};

/// Adds a feature's news to the answer of any request of a player, once its endpoint is done. Many answers have no room
/// for that; then the news stay with the player until one has.
class SideData {
public:
    using News = std::vector<std::string>;
    /// Looks what the request has changed, and gives each piece of news a name of its own. What it changes itself is
    /// kept with the request.
    using Notice = News (*)(Call&);
    /// Adds the present state of what is named to the answer. `news` may have names of other features.
    using Tell = void (*)(Call&, const News& news, RootGridlaneNetworkResponseDto&);
    SideData(Notice notice, Tell tell);
    /// The answer is null if it has no room.
    static void AddAll(Call& call, RootGridlaneNetworkResponseDto* answer);

private:
    Notice m_notice;
    Tell m_tell;
};

/// Takes a player whose account is being deleted out of what a feature shows to others. The changes are kept with the
/// deletion.
class FarewellPart {
public:
    using Handler = void (*)(Call&);
    explicit FarewellPart(Handler handler);
    static void SayAll(Call& call);
};

/// Gives a new player what a feature has for beginners.
class NewPlayerPart {
public:
    using Handler = void (*)(Call&);
    explicit NewPlayerPart(Handler handler);
    static void GiveAll(Call& call);
};

}  // namespace gridlane
