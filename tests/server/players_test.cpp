/*
 * Checks how the server stores players, what they share, their long lists and the tokens they log
 * in with. Changes are made on records in memory and reach the SQLite database with KeepChanges,
 * while TakeBackChanges returns to what was last kept. The tests therefore read through newly made
 * objects, or take changes back, to see what is really stored. Some use Players as a whole, others
 * put ServerPlayer and SharedState directly on a database.
 */
#include "server/players.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include "network/records/root_responses.h"
#include "platform/data_folder.h"
#include "server/access_token.h"
#include "server/player_cards.h"
#include "server/players_file.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

// The tests that need a file surviving its Players object share this path.
class PlayersTest : public testing::Test {
protected:
    std::string file = DataFolder::Path() / "players_test.db";
};

// The inner block ends the first Players before the file is opened again, which is necessary
// because a file in use by one Players is refused to a second.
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
        // The 5 is never kept, so taking changes back must lead to 100, the last kept value, and
        // not to an empty record.
        player->Change<UserDto>().softCurrency1 = 5;
        player->TakeBackChanges();
        EXPECT_EQ(player->Get<UserDto>().softCurrency1, 100);
        // No KeepChanges follows, yet the account must be found after reopening: attaching is
        // stored by itself.
        players.Attach(*player, {"facebook", "ann"});
        EXPECT_ANY_THROW(Players{file}) << "Two servers would overwrite each other's players";
    }
    Players players(file);
    EXPECT_EQ(players.SigningKey(), key);
    ASSERT_NE(players.FindByAccount({"facebook", "ann"}), nullptr);
    EXPECT_EQ(players.FindByAccount({"facebook", "ann"})->Id(), id);
    EXPECT_EQ(players.Find(id)->Get<UserDto>().softCurrency1, 100);

    // Deleting has to remove the account's link as well, or the login would lead to a player who
    // no longer exists.
    players.Delete(id);
    EXPECT_EQ(players.Find(id), nullptr);
    EXPECT_EQ(players.FindByAccount({"facebook", "ann"}), nullptr);
}

TEST_F(PlayersTest, WhatTheyShareIsKeptWithTheirOwnChangesOrNotAtAll) {
    PlayersFile kept("");
    SQLite::Database& database = kept.Database();
    // ServerPlayer is built directly here, without Players::Create, so the test adds the player's
    // row itself.
    database.exec("INSERT INTO player VALUES ('ann')");
    SharedState shared(database);
    ServerPlayer ann(database, "ann", shared);
    // Changes both sides without keeping either: after pay(10) ann has -10 and the pot 10, both in
    // memory only.
    auto pay = [&](int amount) {
        ann.Change<UserDto>().softCurrency1 = -amount;
        shared.Change<UserDto>("pot").softCurrency1 = amount;
    };
    // Reads ann and the pot through new objects on the same database, which know only what is
    // stored. The last check compares the pot in the long-lived shared state too, so memory and
    // database must agree.
    auto expectStored = [&](std::optional<int> paid, std::optional<int> pot) {
        SharedState read(database);
        EXPECT_EQ(ServerPlayer(database, "ann", read).Get<UserDto>().softCurrency1, paid);
        EXPECT_EQ(read.Get<UserDto>("pot").softCurrency1, pot);
        EXPECT_EQ(shared.Get<UserDto>("pot").softCurrency1, pot);
    };
    pay(10);
    // Only ann is told to keep her changes, and the pot must be written along with them.
    ann.KeepChanges();
    expectStored(-10, 10);
    // A key that was never stored reads as an empty record and is no error.
    EXPECT_FALSE(shared.Get<UserDto>("another pot").softCurrency1);

    // Makes writing the pot fail while ann's own row still succeeds. RAISE(FAIL) does not undo
    // what was written before it, so the storing code itself has to roll back ann's -20.
    database.exec(
        "CREATE TRIGGER full BEFORE INSERT ON matter WHEN NEW.player != 'ann' BEGIN SELECT RAISE(FAIL, 'full'); END");
    pay(20);
    EXPECT_ANY_THROW(ann.KeepChanges());
    // Taking back ann's changes also returns the pot from 20 to 10 in memory, as expectStored
    // checks.
    ann.TakeBackChanges();
    expectStored(-10, 10);

    // Without a player's change to go with, the shared state can keep its own changes. A removed
    // record then reads as having no value.
    shared.Remove<UserDto>("pot");
    shared.KeepChanges();
    expectStored(-10, std::nullopt);
}

TEST_F(PlayersTest, AChangeThatNobodyReportsIsFoundByTheTests) {
    // Switched on before any record exists, so that KeepChanges compares records with what was
    // reported as changed.
    Matter::WatchForUnreportedChanges();
    HeardLog log;
    Players players("");
    std::shared_ptr<ServerPlayer> player = players.Create();
    auto& cards = player->Change<PlayerCards>().cards;
    cards = RecordList<CardRecordDto>{std::make_shared<CardRecordDto>(), std::make_shared<CardRecordDto>()};
    player->KeepChanges();
    CardRecordDto& first = *(*cards)[0];
    CardRecordDto& second = *(*cards)[1];
    // ChangeOnly names the one card about to change. Altering just that card leaves the log empty.
    player->ChangeOnly<PlayerCards>(&first);
    first.locked = true;
    player->KeepChanges();
    EXPECT_THAT(log.Lines(), testing::IsEmpty());

    // Here the first card is reported but the second is altered, so KeepChanges must log a
    // complaint.
    player->ChangeOnly<PlayerCards>(&first);
    second.locked = true;
    player->KeepChanges();
    EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("PlayerCards was changed without Change()")));
}

// Each step changes the list, keeps it and counts the rows written, then reads it back from the
// database. The expected count is one for the record itself plus one for each card added, altered,
// moved or removed.
TEST(LongList, IsReadAsItWasLeftAndOnlyWhatChangedIsWritten) {
    PlayersFile file("");
    SQLite::Database& database = file.Database();
    database.exec("INSERT INTO player VALUES ('ann')");
    // Here the whole list lies inside the record's JSON. It must still be readable, and the first
    // keeping moves the old card to a row of its own: 1 old and 20 new cards make 21 rows.
    database.exec(fmt::format(R"(INSERT INTO matter VALUES ('ann', '{}', '{{"cards":[{{"cardId":"old"}}]}}', 0))",
                              TypeName(typeid(PlayerCards))));  // in the format of older files
    SharedState shared(database);
    ServerPlayer player(database, "ann", shared);
    ASSERT_EQ(player.Get<PlayerCards>().cards->size(), 1u);

    using Cards = RecordList<CardRecordDto>;
    auto add = [](Cards& cards, int count) {
        while (count-- > 0) {
            cards.emplace_back(std::make_shared<CardRecordDto>())->cardRecordId = GUID::Generate().ToString();
        }
    };
    // Reports the card before altering it, so only its row is written.
    auto win = [&](CardRecordDto& card) {
        player.ChangeOnly<PlayerCards>(&card);
        card.cardWins = 1;
    };
    // The list has 21 cards after the first step and 20 after one leaves. Removing the fourth
    // costs one row, so the cards behind it are not rewritten. Replacing the last costs a removal
    // and an insertion, and Change without naming a card writes all 20.
    const std::tuple<const char*, std::function<void(Cards&)>, int> steps[] = {
        {"twenty come, and the old one moves to its row", [&](Cards& cards) { add(cards, 20); }, 21},
        {"one wins", [&](Cards& cards) { win(*cards[7]); }, 1},
        {"one leaves", [](Cards& cards) { cards.erase(cards.begin() + 3); }, 1},
        {"the last is replaced", [&](Cards& cards) { cards.pop_back(), add(cards, 1); }, 2},
        {"the last two change places", [](Cards& cards) { std::swap(cards[18], cards[19]); }, 2},
        {"any may have changed", [&](Cards& cards) { player.Change<PlayerCards>(), cards[0]->locked = true; }, 20},
        {"all leave", [](Cards& cards) { cards.clear(); }, 20}};
    for (const auto& [what, change, rows] : steps) {
        Cards cards = *player.Get<PlayerCards>().cards;
        change(cards);
        // Without a card as argument, this reports the list as changed but none of the cards in
        // it.
        player.ChangeOnly<PlayerCards>().cards = cards;
        // SQLite counts rows changed since the connection was opened, so only the difference
        // belongs to this step.
        int before = database.getTotalChanges();
        player.KeepChanges();
        EXPECT_EQ(database.getTotalChanges() - before, 1 + rows) << what;

        // Dropping the list in memory forces it to be read back from its rows, and the comparison
        // then covers order and content, also for the empty list of the last step.
        player.Change<PlayerCards>().cards = nullptr;
        player.TakeBackChanges();
        EXPECT_EQ(WriteRecords(*player.Get<PlayerCards>().cards), WriteRecords(cards)) << what;
    }
}

TEST(TokenSigner, KnowsItsOwnTokensOnly) {
    TokenSigner signer("key");
    std::string token = signer.Sign({.userId = "ann", .socialTypes = {"facebook"}, .socialIds = {"7"}, .expiresAt = 9});
    ASSERT_TRUE(signer.Check(token));
    EXPECT_EQ(signer.Check(token)->userId, "ann");
    EXPECT_EQ(signer.Check(token)->expiresAt, 9);

    std::string forged = token;
    // Flips the lowest bit of one character after the first dot, so the content no longer fits the
    // signature.
    forged[token.find('.') + 5] ^= 1;
    // The others have a character too many, lack the last section, or have no content at all.
    // Check must answer with nothing, not throw.
    for (const std::string& text :
         {forged, token + "A", token.substr(0, token.rfind('.')), std::string(".."), std::string()}) {
        EXPECT_FALSE(signer.Check(text)) << text;
    }
    // A token holds only under the key that signed it, which is why Players must give the same
    // SigningKey after a restart.
    EXPECT_FALSE(TokenSigner("other").Check(token));
}

}  // namespace
}  // namespace gridlane
