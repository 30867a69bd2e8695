#include "server/players.h"

#include "network/records/root_responses.h"
#include "platform/data_folder.h"
#include "server/access_token.h"

namespace gridlane {
namespace {

class PlayersTest : public testing::Test {
protected:
    std::string file = DataFolder::Path() / "players_test.db";
};

TEST_F(PlayersTest, OutliveTheServerWithWhatTheyHave) {
    std::string id;
    std::string key;
    {
        Players players(file);
        std::shared_ptr<ServerPlayer> player = players.Create();
        id = player->Id();
        key = players.SigningKey();
        player->Change<UserDto>().softCurrency1 = 100;
        player->KeepChanges();
        player->Change<UserDto>().softCurrency1 = 5;
        player->TakeBackChanges();
        EXPECT_EQ(player->Get<UserDto>().softCurrency1, 100);
        players.Attach(*player, {"facebook", "ann"});
        EXPECT_ANY_THROW(Players{file}) << "Two servers would overwrite each other's players";
    }
    Players players(file);
    EXPECT_EQ(players.SigningKey(), key);
    ASSERT_NE(players.FindByAccount({"facebook", "ann"}), nullptr);
    EXPECT_EQ(players.FindByAccount({"facebook", "ann"})->Id(), id);
    EXPECT_EQ(players.Find(id)->Get<UserDto>().softCurrency1, 100);

    players.Delete(id);
    EXPECT_EQ(players.Find(id), nullptr);
    EXPECT_EQ(players.FindByAccount({"facebook", "ann"}), nullptr);
}

TEST(TokenSigner, KnowsItsOwnTokensOnly) {
    TokenSigner signer("key");
    std::string token = signer.Sign({.userId = "ann", .socialTypes = {"facebook"}, .socialIds = {"7"}, .expiresAt = 9});
    ASSERT_TRUE(signer.Check(token));
    EXPECT_EQ(signer.Check(token)->userId, "ann");
    EXPECT_EQ(signer.Check(token)->expiresAt, 9);

    std::string forged = token;
    forged[token.find('.') + 5] ^= 1;
    for (const std::string& text :
         {forged, token + "A", token.substr(0, token.rfind('.')), std::string(".."), std::string()}) {
        EXPECT_FALSE(signer.Check(text)) << text;
    }
    EXPECT_FALSE(TokenSigner("other").Check(token));
}

}  // namespace
}  // namespace gridlane
