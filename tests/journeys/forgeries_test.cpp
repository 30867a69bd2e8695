// GRIDLANE_CHEAT=1 lets the cheat listen to every journey of the tests, which reach all endpoints.
#include "contracts/game/game.h"
#include "contracts/network/i_network_request_handler.h"
#include "network/requests/battle_pass_requests.h"
#include "network/requests/boot_sync_request.h"
#include "network/requests/wishlist_requests.h"
#include "server/game_server.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/match.h"
#include "tools/play/features/progression.h"

namespace gridlane {
namespace {

// Plays through the game while the cheat listens, then checks that the game agrees with the server
// or that the requests were answered. The last test goes past the game and posts bodies straight
// to the server with a genuine token, so that it is the body that gets judged.
class ForgeriesTest : public JourneyTest {
protected:
    // Sends the request through the game's own handler and runs the game until the reply is there,
    // so one answer can supply the ids for the next request.
    template <Request R>
    std::shared_ptr<typename R::Answer> Ask(const R& request) {
        Reply reply = Game::Find<IGenericNetworkRequestHandler>()->Ask(request);
        WaitUntil("the server has granted it", [&] { return bool(reply); });
        return reply.Answer();
    }
};

TEST_F(ForgeriesTest, GainNothingFromTheStartOverAMatchToAPack) {
    LetCheatListen();
    ReachHome();
    ReachMatch(*this, 1);
    PlayBestHand(*this);
    Tap("@0.5,0.1");
    PickPrizes(*this);
    ReachHome();
    Tap("Store");
    ScrollTo("Barn find");
    Tap("Barn find");
    Tap("Buttons/CashButton");
    AgreeWithServer();
}

TEST_F(ForgeriesTest, GainNothingWhereNoOtherJourneyLeads) {
    Give(gifts::MilestonePoints(500));
    ReachHome();
    LetCheatListen();
    GUID season = Ask(GetBattlePassDataRequest{})->battlePass->id;
    Ask(ClaimAllBattlePassPrizesRequest{season, false});
    // The wishlist is the player's own, but the freshly generated GUID below matches nothing in
    // it.
    GUID wishlist(*Ask(BootSyncRequest{"0"})->wishlists->front()->wishlistId);
    Ask(RemoveFromWishlistRequest{wishlist, {GUID::Generate()}});
}

TEST_F(ForgeriesTest, OfAnAccountAreRefused) {
    ReachHome();
    std::string token = Server().NewToken(TokenKind::Access, &PlayerOnServer());
    auto statusOf = [&](const char* path, const char* body) {
        return Server().Answer({"POST", path, {}, {{"Authorization", "Bearer " + token}}, body}).status;
    };
    EXPECT_EQ(statusOf("api/game/associate", "{}"), 400);
    for (const char* path : {"api/game/login_v2", "api/game/associate"}) {
        // Broken JSON, an array instead of an object, a negative type, a missing token and a
        // foreign one, each sent to both paths.
        for (const char* body : {"{", "[]", R"({"socialType": -1})", R"({"socialType": "facebook"})",
                                 R"({"socialType": "facebook", "socialAccessToken": "somebody.else"})"}) {
            EXPECT_EQ(statusOf(path, body), 400) << path << body;
        }
    }
    // The status alone would not show that nothing was linked, so the server's records are checked
    // too.
    EXPECT_TRUE(Server().GetPlayers().AccountsOf(PlayerOnServer()).empty());
}

}  // namespace
}  // namespace gridlane
