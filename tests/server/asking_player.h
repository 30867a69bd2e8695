// A player who sends requests to the server without a game, and gets the answer at once.
#pragma once

#include "cards/card_data.h"
#include "server/game_server.h"
#include "server/player_cards.h"

namespace gridlane {

class AskingPlayer {
public:
    /// A new player, with everything that beginners get.
    explicit AskingPlayer(GameServer& server) : AskingPlayer(server, server.GetPlayers().Create()) {
        Do(&NewPlayerPart::GiveAll);
    }
    AskingPlayer(GameServer& server, std::shared_ptr<ServerPlayer> player)
        : m_server(server), m_player(std::move(player)) {}

    /// Sends the request, and returns the answer. Throws a Refusal if the server refuses.
    template <Request R>
    std::shared_ptr<typename R::Answer> Ask(const R& request) {
        RequestMessage message = RequestMessage::Of(request);
        return ReadRecord<typename R::Answer>(Send(message.address, message.payload));
    }
    std::string Send(const std::string& address, const Json& payload) {
        WebRequest web{.method = payload.is_null() ? "GET" : "POST"};
        web.SetTarget("/" + address);
        web.headers = {{"Authorization", "Bearer " + m_token}, {"Corvex-Nonce", GUID::Generate().ToString()}};
        web.body = payload.is_null() ? "" : payload.dump();
        WebAnswer answer = m_server.Answer(web);
        if (answer.status != 200) {
            throw Refusal(answer.status, answer.body);
        }
        return answer.body;
    }
    void DeleteAccount() { Send("api/game/deleteuser", Json::object()); }
    /// Does something to this player that an endpoint might do.
    void Do(const std::function<void(Call&)>& action) {
        WebRequest none;
        Call call{.server = m_server, .request = none, .player = m_player};
        action(call);
        m_player->KeepChanges();
    }
    /// Puts a card of that car into the garage, and returns its id.
    GUID Give(const CardData& car) {
        GUID card;
        Do([&](Call& call) { card.Set(*GiveCard(*m_player, car, call.server.Now())->cardRecordId); });
        return card;
    }
    ServerPlayer* operator->() const { return m_player.get(); }

private:
    GameServer& m_server;
    std::shared_ptr<ServerPlayer> m_player;
    std::string m_token = m_server.NewToken(TokenKind::Access, m_player.get());
};

}  // namespace gridlane
