// GRIDLANE_CHEAT=1 lets the cheat listen to every journey of the tests, which reach all endpoints.
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/match.h"

namespace gridlane {
namespace {

class ForgeriesTest : public JourneyTest {};

TEST_F(ForgeriesTest, GainNothingFromTheStartOverAMatchToAPack) {
    LetCheatListen();
    ReachHome();
    ReachMatch(*this, 1);
    PlayBestHand(*this);
    Tap("@0.5,0.1");
    PickPrizes(*this);
    ReachHome();
    Tap("Packs");
    ScrollTo("Barn find");
    Tap("Barn find");
    Tap("Buttons/CashButton");
    AgreeWithServer();
}

TEST_F(ForgeriesTest, OfAnAccountAreRefused) {
    ReachHome();
    std::string token = Server().NewToken(TokenKind::Access, &PlayerOnServer());
    auto statusOf = [&](const char* path, const char* body) {
        return Server().Answer({"POST", path, {}, {{"Authorization", "Bearer " + token}}, body}).status;
    };
    EXPECT_EQ(statusOf("api/game/associate", "{}"), 400);
    for (const char* path : {"api/game/login_v2", "api/game/associate"}) {
        for (const char* body : {"{", "[]", R"({"socialType": -1})", R"({"socialType": "facebook"})",
                                 R"({"socialType": "facebook", "socialAccessToken": "somebody.else"})"}) {
            EXPECT_EQ(statusOf(path, body), 400) << path << body;
        }
    }
    EXPECT_TRUE(Server().GetPlayers().AccountsOf(PlayerOnServer()).empty());
}

}  // namespace
}  // namespace gridlane
