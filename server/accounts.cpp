// Makes an installation a player, logs players in, and links their social accounts.
#include "network/records/session_responses.h"
#include "network/sign_in_token.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

// No account and a bad one are told apart: without `socialType` the result is none, and the caller
// decides what that means, but a sign-in that CheckSignInToken turns down ends the request.
std::optional<Players::SocialAccount> AccountIn(const Json& payload) {
    if (!payload.contains("socialType")) {
        return std::nullopt;
    }
    std::string type = payload.at("socialType");
    std::optional<std::string> id = CheckSignInToken(type, payload.at("socialAccessToken").get<std::string>());
    if (!id) {
        throw Refusal(400, "The provider doesn't know this sign-in");
    }
    return Players::SocialAccount{type, *id};
}

void Begin(Call& call, RegistrationFactoryResponseDto& answer) {
    // There is no player yet, so the token is made for nobody.
    answer.registrationToken = call.server.NewToken(TokenKind::Registration, nullptr);
}

void Register(Call& call, GameRegisterResponseDto& answer) {
    // The player must be in the call before the rest: GiveAll gets only the call, and the login
    // token is made for this player.
    call.player = call.server.GetPlayers().Create();
    NewPlayerPart::GiveAll(call);
    answer.loginToken = call.server.NewToken(TokenKind::Login, call.player.get());
}

void LogIn(Call& call, LoginResponseDto& answer) {
    // An account in the payload outranks the player the request came with. Without one that player
    // stays, and there may be none.
    if (std::optional<Players::SocialAccount> account = AccountIn(call.payload)) {
        call.player = call.server.GetPlayers().FindByAccount(*account);
        if (!call.player) {
            throw Refusal(400, "No account associated with social details");
        }
    }
    if (call.player) {
        constexpr size_t kLongestLocale = 8;
        // Only the first 8 characters are kept, and a payload without a locale stores an empty
        // one.
        call.player->Change<UserDto>().locale = call.payload.value("locale", "").substr(0, kLongestLocale);
    }
    answer.accessToken = call.server.NewToken(TokenKind::Access, call.player.get());
    answer.ip = "127.0.0.1";
    answer.regionWillSunsetAt = "";
    answer.wentBackToCopy = call.server.GetPlayers().TakeNewsOfGoingBack();
}

void Refresh(Call& call, RefreshResponseDto& answer) {
    answer.accessToken = call.server.NewToken(TokenKind::Access, call.player.get());
}

/// If the social account belongs to another player already, the answer holds that player's token, and the game decides
/// whether to change over to them.
void Associate(Call& call, GameAssociateResponseDto& answer) {
    Players& players = call.server.GetPlayers();
    std::optional<Players::SocialAccount> account = AccountIn(call.payload);
    if (!account) {
        throw Refusal(400, "The request names no account");
    }
    std::shared_ptr<ServerPlayer> owner = players.FindByAccount(*account);
    if (!owner) {
        owner = call.player;
        // Only an account that nobody owns gets here. A player can have one account of each type,
        // so a second one of the same type is refused before Attach.
        if (std::ranges::count(players.AccountsOf(*owner), account->type, &Players::SocialAccount::type) > 0) {
            throw Refusal(400, "Social mapping already exists");
        }
        players.Attach(*owner, *account);
    }
    // `owner` is the caller after a new link, or if the account was theirs already.
    answer.accessToken = call.server.NewToken(TokenKind::Access, owner.get());
}

void DeleteUser(Call& call, Json& answer) {
    answer["userId"] = call.player->Id();
    // The farewells still find the player, as Delete comes last.
    FarewellPart::SayAll(call);
    call.server.GetPlayers().Delete(call.player->Id());
}

const Endpoint s_begin("reg/factory", &Begin, Endpoint::For::Everybody);
const Endpoint s_register("api/game/register", &Register, Endpoint::For::Installations);
const Endpoint s_logIn("api/game/login_v2", &LogIn, Endpoint::For::NewPlayers);
const Endpoint s_refresh("api/refresh", &Refresh, Endpoint::For::ReturningPlayers);
const Endpoint s_associate("api/game/associate", &Associate);
const Endpoint s_deleteUser("api/game/deleteuser", &DeleteUser);

}  // namespace

}  // namespace gridlane
