// Items, the tokens among them, and the correction of cards that pays in tokens.
#include "player/inventory/inventory.h"

#include "cards/card_record.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "engine/assets/assets.h"
#include "engine/view/texture.h"
#include "network/formatters/record_formatter.h"
#include "network/records/inventory_records.h"
#include "player/inventory/item_list.h"
#include "player/tokens/fuse_and_upgrade_tokens_context.h"
#include "tests/player/owner_test.h"

namespace gridlane {
namespace {

using enum GameEventCode;

// Feeds item definitions and stocks to the inventory, partly through the real start of the game
// and partly as hand-written sync records, and checks the counts that the inventory and the token
// service then report. Sync puts the GUIDs of the two test items into the JSON and routes the
// record as a network event. The last tests start from cards of older tiers and follow their
// correction, the tokens paid for it and the request for its summary.
class InventoryTest : public OwnerTest {
protected:
    static Inventory& Items() { return *Game::Find<Inventory>(); }
    static IFuseAndUpgradeTokensService& Tokens() { return *Game::Find<IFuseAndUpgradeTokensService>(); }
    /// "A" stands for the GUID of the item a, and so on.
    void Sync(std::string json) const {
        for (auto [name, id] : {std::pair("\"A\"", a), std::pair("\"B\"", b)}) {
            // Only the letter between the quotes is replaced, so the JSON string stays intact. The
            // loop ends because a GUID is longer than one letter and no longer matches.
            while (json.find(name) != std::string::npos) {
                json.replace(json.find(name) + 1, 1, id.ToString());
            }
        }
        Route(Network_ReceivedInventorySync, ReadRecord<InventoryDto>(json));
    }
    void ReachInventory() {
        ReachHome();
        // Reaching home does not mean that the items have arrived, and a sync sent too early could
        // be mixed up with the first stock.
        WaitUntil("the inventory is there", [] { return Items().IsPopulated(); });
    }

    // Generated anew for each test, since GoogleTest builds a fresh fixture every time.
    GUID a = GUID::Generate();
    GUID b = GUID::Generate();
};

TEST_F(InventoryTest, EveryItemOfTheSheetArrivesWithItsTextsAndItsPicture) {
    SetLanguage("DE");
    Give(gifts::Item("FuseToken3", 7), gifts::Item("ComponentEngine", 500));
    ReachInventory();
    AgreeWithServer();
    for (const ItemRow& row : DesignTable<ItemList>()->Data()) {
        std::shared_ptr<InventoryItem> item = Items().GetItemDefinition(row.id);
        // The sheet's own entry must not show up as the text, which proves that it was looked up
        // for the chosen language.
        EXPECT_NE(item->ItemName(), row.name);
        EXPECT_NE(item->Description(), row.description);
        EXPECT_TRUE(Assets::Get<Texture>(item->ImageName())) << row.picture;
    }
    EXPECT_EQ(Items().GetAllInventoryItemGuidsOfType("blueprint").size(),
              DesignTable<TunableDualLicenceCardMappings>()->TunableCardMappings().size());
    // 500 were given, but the stack stops at its limit of 99.
    EXPECT_EQ(Items().GetItem(DesignTable<ItemList>()->Named("ComponentEngine").id)->ItemCount(), 99);
    EXPECT_EQ(Tokens().GetAnalyticStringOfHeldFuseTokens(), "T1_0, T2_0, T3_7, T4_0, T5_0, T6_0, T7_0");
    EXPECT_FALSE(Tokens().RequiresCRCRedDot());
}

TEST_F(InventoryTest, ABadEntrySpoilsNoOtherAndCountsKeepTheirLimits) {
    ReachInventory();
    ExpectError("Failed to parse inventory item");
    // The broken metaData, the null and the unreadable id must not stop the entries after them. A
    // comes twice, 3 + 4 = 7, and is cut to its maxQuantity of 5; B has no count and is owned all
    // the same.
    Sync(R"({"config": [{"id": "B", "itemType": "blueprint", "metaData": "{"}, null, {"id": "A", "maxQuantity": 5}],
             "inventory": [{"id": "A", "count": 3}, {"id": "nonsense"}, {"id": "A", "count": 4}, {"id": "B"}]})");
    EXPECT_EQ(Items().GetItem(a)->ItemCount(), 5);
    EXPECT_TRUE(Items().DoesOwnItem(b));
    // An unknown item is not enough even when 0 are needed.
    EXPECT_FALSE(Items().HasEnoughItems(GUID::Generate(), 0));

    // "many" is no number, so B drops out and only A with its 2 is counted.
    Route(Network_ReceivedPlayerInventory, Json{{b.ToString(), "many"}, {a.ToString(), 2}});
    EXPECT_EQ(Items().IndividualItemCount(), 1);
    EXPECT_TRUE(Items().HasEnoughItems(a, 2));
}

TEST_F(InventoryTest, OnlyALastStackIsTakenToBeUsedUp) {
    ReachInventory();
    Sync(R"({"inventory": [{"id": "A", "count": 1}, {"id": "B", "count": 1}]})");
    // A new checksum without a stock leaves both stacks alone, as it cannot tell which of them was
    // used up.
    Sync(R"({"inventoryItemsChecksum": "second"})");
    Route(Network_ReceivedPlayerInventory, a);
    EXPECT_EQ(Items().IndividualItemCount(), 2);

    Sync(R"({"inventory": [{"id": "A", "count": 1}]})");
    // The checksum is the same as before, so the one remaining stack stays.
    Sync(R"({"inventoryItemsChecksum": "second"})");
    Route(Network_ReceivedPlayerInventory, b);
    EXPECT_EQ(Items().IndividualItemCount(), 1);
    // Now the checksum changes while a single stack is left and no stock is sent, so that stack
    // must be the one used up.
    Sync(R"({"inventoryItemsChecksum": "third"})");
    EXPECT_EQ(Items().IndividualItemCount(), 0);
}

TEST_F(InventoryTest, TokensCountOnlyUntilTheyExpire) {
    ReachInventory();
    Sync(
        R"({"config": [{"id": "A", "itemType": "upgradeToken", "tokenRarity": 2, "expirationDate": "2199-01-01T00:00:00.000Z"},
                        {"id": "B", "itemType": "upgradeToken", "tokenRarity": 2, "expirationDate": "2001-01-01T00:00:00.000Z"}],
             "inventory": [{"id": "A", "count": 2}, {"id": "B", "count": 5}]})");
    // The 5 of B expired in 2001, which leaves the 2 of A.
    EXPECT_EQ(Tokens().GetUpgradeTokenCountByTier(2), 2);
    // The sync defines only two tokens of this rarity, so the list also holds one defined
    // elsewhere.
    EXPECT_EQ(Tokens().GetUpgradeTokenGuidsByTier(2).size(), 3u);
    // Tiers run from 1 to 7 in the strings above; one beyond them gives 0 instead of failing.
    EXPECT_EQ(Tokens().GetUpgradeTokenCountByTier(8), 0);
}

TEST_F(InventoryTest, CardsOfOlderTiersAreSetBackAndPaidForOnce) {
    Give(gifts::CardsOfOlderTiers());
    ReachInventory();
    WaitUntil("the tokens are there", [] { return Tokens().HasTokens(); });
    EXPECT_FALSE(Deck().ContainsCardsThatAreUpgraded());
    EXPECT_TRUE(std::ranges::none_of(Deck().KeptCards(), &CardRecord::IsCorrected));
    EXPECT_TRUE(Tokens().RequiresCRCRedDot());

    Restart();
    AgreeWithServer();
    // Read after a restart, so a second payment would show as higher counts than these.
    EXPECT_EQ(Tokens().GetAnalyticStringOfHeldUpgradeTokens(), "T1_0, T2_5, T3_6, T4_7, T5_0, T6_0, T7_0");
    EXPECT_EQ(Tokens().GetAnalyticStringOfHeldFuseTokens(), "T1_0, T2_1, T3_1, T4_1, T5_0, T6_0, T7_0");
}

TEST_F(InventoryTest, TheSummaryOfACorrectionIsAskedForAgainAfterAFailure) {
    Give(gifts::CardsOfOlderTiers());
    ReachInventory();
    AgreeWithServer();
    ExpectError("400");
    // Fails just the first request, so the next one can succeed without any further setup.
    Disturb(R"({"path": "api/playerdeck/correctionsummary", "status": 400, "times": 1})");
    std::string told;
    // Both callbacks write to one string, which records their order as well as their number.
    auto ask = [&] { Tokens().RequestCRCSummaryFlow([&] { told += "shown "; }, [&] { told += "failed "; }); };
    ask();
    Wait(2s);
    EXPECT_TRUE(Tokens().RequiresCRCRedDot());
    ask();
    // Asked twice in a row, yet "shown" may appear only once. The red dot outlasts the failure and
    // goes with the success.
    ask();
    Wait(2s);
    EXPECT_EQ(told, "failed shown ");
    EXPECT_FALSE(Tokens().RequiresCRCRedDot());
}

}  // namespace
}  // namespace gridlane
