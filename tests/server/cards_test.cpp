// What the server lets players do with their cards, items and locations, and what it refuses.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/new_car_time.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "network/requests/boot_sync_request.h"
#include "network/requests/campaign_progress_requests.h"
#include "network/requests/card_care_requests.h"
#include "network/requests/deck_requests.h"
#include "player/inventory/item_list.h"
#include "server/inventory.h"
#include "server/matches/prizes.h"
#include "tests/server/asking_player.h"
#include "tools/play/features/deck.h"

namespace gridlane {
namespace {

using testing::HasSubstr;

class ServerCardsTest : public testing::Test {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    /// Checks that all changes were stored. If an endpoint changes a card without reporting it, the old card would be
    /// back after the next start.
    void TearDown() override {
        std::string inMemory = WriteRecord(player->Change<PlayerCards>());
        player->TakeBackChanges();
        EXPECT_EQ(WriteRecord(player->Get<PlayerCards>()), inMemory);
    }

    /// The card that was given last.
    template <class... Gifts>
    GUID Give(Gifts... gifts) {
        // The gifts run from left to right, so a gift that alters a card must follow the one that
        // brings it.
        player.Do([&](Call& call) { (gifts(*call.player, server), ...); });
        return GUID(*player->Get<PlayerCards>().cards->back()->cardRecordId);
    }
    GUID Kept(int tier = 1) { return Give(gifts::CardsOfTier(tier, 1)); }
    GUID Held() { return Give(gifts::CardsOfTier(1, 1, CardServerState::kHeld)); }
    // Three steps in the engine bring it to its fuse, so its next step can't be an ordinary
    // upgrade.
    GUID AtFuse(int tier) { return Give(gifts::CardsOfTier(tier, 1), gifts::Upgraded(3, 0, 0)); }

    /// Checks that the request is refused, and that nothing has changed.
    template <Request R>
    std::string WhyNot(const R& request) {
        // Covers the cards and the profile. Items aren't compared, so a test that cares about
        // tokens has to count them itself.
        auto state = [this] { return WriteRecord(player->Get<PlayerCards>()) + WriteRecord(player->Get<UserDto>()); };
        std::string before = state();
        try {
            player.Ask(request);
        } catch (const Refusal& refusal) {
            EXPECT_EQ(state(), before) << refusal.what();
            return refusal.what();
        }
        // A test can thus compare success and refusal in the same way. An accepted request does
        // change the player.
        return "accepted";
    }

    // Tests move this clock by hand, and the server reads it through the lambda below. The player
    // comes last because its constructor already uses the server.
    DateTime now = DateTime::Of(2030, 6, 1, 12);
    GameServer server{{.tokenLife = TimeSpan::FromDays(100), .now = [this] { return now; }, .isDebugging = true}};
    AskingPlayer player{server};
};

TEST_F(ServerCardsTest, HeldCardsTakeNoSlotAndExpireOnceTheGameSaysSo) {
    Give(gifts::GarageSlots(12));
    GUID first = Held(), second = Held(), third = Held();
    EXPECT_EQ(player->Get<UserDto>().garageSlotsUsed, 10);
    // Beginners fill 10 of the 12 slots, so three more don't fit and the request is refused as a
    // whole.
    EXPECT_THAT(WhyNot(KeepCardsRequest{{first, second, third}}), HasSubstr("full"));
    // Accepted but without effect: the next request can still keep this card.
    player.Ask(ExpireCardsRequest{{third}});  // too early

    auto kept = player.Ask(KeepAndLockCardsRequest{{third, first}});
    // The answer lists the cards in the order of the request.
    EXPECT_EQ(GUID(*kept->cardRecords->at(0)->cardRecordId), third);
    EXPECT_EQ(player.Ask(KeepCardRequest{first})->user->garageSlotsUsed, 12) << "once more changes nothing";

    GUID fourth = Held(), fifth = Held();
    now = now + kNewCarTime;
    // The time for a decision is over, but the game hasn't reported this card as expired, so the
    // sale still counts.
    player.Ask(SellCardRequest{second});  // chosen in time, and told late
    // The first card has been kept by now, so expiry passes it by and takes the fourth alone.
    player.Ask(ExpireCardsRequest{{fourth, first}});
    EXPECT_THAT(WhyNot(SellCardRequest{fourth}), HasSubstr("no longer yours"));
    // 12 kept cards and the fifth, which is still held. A month later the server has dropped that
    // one by itself, which leaves 12.
    EXPECT_EQ(player.Ask(BootSyncRequest{"null"})->playerDeck->size(), 13u);
    now = now + TimeSpan::FromDays(31);
    EXPECT_EQ(player.Ask(BootSyncRequest{"null"})->playerDeck->size(), 12u);
    EXPECT_THAT(WhyNot(KeepCardRequest{fifth}), HasSubstr("no longer yours"));
}

TEST_F(ServerCardsTest, ASalePaysOnceAndLeavesAHand) {
    GUID upgraded = Give(gifts::CardsOfTier(2, 1), gifts::Upgraded(2, 0, 0));
    GUID locked = Give(gifts::CardsOfTier(1, 1), gifts::Locked());
    // One locked card stops the whole sale, and the other card can still be sold below.
    EXPECT_THAT(WhyNot(SellCardsRequest{{upgraded, locked}}), HasSubstr("locked"));
    auto sale = player.Ask(SellCardsRequest{{upgraded, upgraded}});
    // 5000 + 500 + 125 makes 5625. The card is named twice but paid once, and its two upgrade
    // steps bring half of 100 + 150.
    EXPECT_EQ(sale->user->softCurrency1, 5000 + 500 + (100 + 150) / 2);
    // The 10 cards of a beginner and the two given here, less the one sold.
    EXPECT_EQ(sale->user->garageSlotsUsed, 11);
    EXPECT_THAT(WhyNot(SellCardRequest{upgraded}), HasSubstr("no longer yours"));

    // Five cards are just enough for a hand, so none of them can go.
    GUID weak = Give(gifts::EmptyGarage(), gifts::CardsOfTier(1, 5));
    EXPECT_THAT(WhyNot(SellCardRequest{weak}), HasSubstr("no hand"));
    // Now six cards are there, but without the weak one the remaining five include the tier 7 card
    // and are rated too high. Selling the strong card instead leaves five of tier 1.
    GUID strong = Kept(7);
    EXPECT_THAT(WhyNot(SellCardRequest{weak}), HasSubstr("no hand")) << "the rest would be rated above the level";
    EXPECT_EQ(WhyNot(SellCardRequest{strong}), "accepted");
}

TEST_F(ServerCardsTest, SlotsAreSoldAsTheSheetHasThem) {
    EXPECT_THAT(WhyNot(PurchaseGarageSlotsRequest{7}), HasSubstr("aren't sold"));
    // The price doesn't follow the size: 5 slots are out of reach, while 10 can be paid and leave
    // 50.
    EXPECT_THAT(WhyNot(PurchaseGarageSlotsRequest{5}), HasSubstr("afford"));
    auto profile = player.Ask(PurchaseGarageSlotsRequest{10})->user;
    EXPECT_EQ(std::pair(*profile->garageSlots, *profile->hardCurrency1), std::pair(110, 50));
}

TEST_F(ServerCardsTest, UpgradesStopAtFusesAtTheLastSlotAndAtAnEmptyPurse) {
    // The card is given while the request is being built, before WhyNot notes the state, so the
    // gift doesn't count as a change.
    EXPECT_THAT(WhyNot(UpgradeCardRequest{Kept(), "wings"}), HasSubstr("no such part"));
    EXPECT_THAT(WhyNot(UpgradeCardRequest{Held(), "engine"}), HasSubstr("not in your garage"));
    EXPECT_THAT(WhyNot(UpgradeCardRequest{AtFuse(1), "engine"}), HasSubstr("can't be upgraded"));
    // Fusing acts on the card given last, which is the one at its fuse from the check above. While
    // its engine is being fused, its weight can't be upgraded either.
    EXPECT_THAT(WhyNot(UpgradeCardRequest{Give(gifts::Fusing(CardUpgradeType::Engine)), "weight"}),
                HasSubstr("can't be upgraded"));
    // A finished card has 24 steps in total, such as 9, 9 and 6. 8, 8 and 8 use them up too,
    // although no part has reached 9.
    EXPECT_THAT(WhyNot(UpgradeCardRequest{Give(gifts::CardsOfTier(1, 1), gifts::Upgraded(8, 8, 8)), "weight"}),
                HasSubstr("can't be upgraded"));
    // One step costs more than 49.
    EXPECT_THAT(WhyNot(UpgradeCardRequest{Give(gifts::CardsOfTier(1, 1), gifts::Cash(49)), "engine"}),
                HasSubstr("afford"));

    auto all = player.Ask(DebugUpgradeAllCardsRequest{});
    for (const auto& card : *all->playerDeck) {
        EXPECT_TRUE(CardRecord(*card, now).IsFullyUpgraded());
    }
}

TEST_F(ServerCardsTest, AFuseTakesThreeFittingCardsOrOneDoubleLegendary) {
    // Enough cash that no refusal below can be about the price.
    Give(gifts::Cash(100'000));
    GUID card = AtFuse(3), one = Kept(2), other = Kept(3);
    auto with = [&](const GUID& third) { return WhyNot(FuseCardRequest{card, "engine", {one, other, third}}); };
    // For a card of tier 3 these are a tier too low, a tier too high, the card itself, a locked
    // card and one that is being fused.
    for (const GUID& unfit :
         {Kept(1), Kept(4), card, Give(gifts::CardsOfTier(3, 1), gifts::Locked()),
          Give(gifts::CardsOfTier(3, 1), gifts::Upgraded(3, 0, 0), gifts::Fusing(CardUpgradeType::Engine))}) {
        EXPECT_THAT(with(unfit), HasSubstr("can't be fed"));
    }
    // The same card can't be fed twice: the second time it no longer counts as being in the
    // garage.
    EXPECT_THAT(with(one), HasSubstr("not in your garage"));
    EXPECT_THAT(with(Held()), HasSubstr("not in your garage"));
    EXPECT_THAT(WhyNot(FuseCardRequest{card, "engine", {one}}), HasSubstr("three cards"));
    // The weight isn't at its fuse, so even fitting cards don't help.
    EXPECT_THAT(WhyNot(FuseCardRequest{card, "weight", {one, other, Kept(2)}}), HasSubstr("can't be fused"));
    EXPECT_EQ(with(Kept(2)), "accepted");
    EXPECT_FALSE(player->Get<PlayerCards>().Find(one));

    GUID legend = AtFuse(7);
    // Two cards are given and the last is returned, which isn't a double legendary. The card from
    // Kept(7) below is one and is enough alone.
    GUID single = Give(gifts::CardsOfTier(7, 2));
    EXPECT_THAT(WhyNot(FuseCardRequest{legend, "engine", {single}}), HasSubstr("three cards"));
    EXPECT_EQ(WhyNot(FuseCardRequest{legend, "engine", {Kept(7)}}), "accepted");

    now = now + TimeSpan::FromDays(1);
    // Skipping a fuse that is over is accepted and costs nothing.
    EXPECT_EQ(player.Ask(SkipFuseRequest{legend})->user->hardCurrency1, 100) << "it had ended by itself";
}

TEST_F(ServerCardsTest, ItemsComeAndGoWithinTheirLimits) {
    GUID icon = DesignTable<ItemList>()->Named("IconFlag").id;
    player.Do([&](Call& call) {
        GrantPrize(call, EventPrizeData(PrizeType::InventoryItems, 3, icon));
        // Three were granted, but a player can own just one of this item.
        EXPECT_EQ(ItemCount(*call.player, icon), 1);
        // Taking more than there are is refused and leaves the count at 1, which the step after
        // next brings to 0.
        EXPECT_THROW(ChangeItemCount(*call.player, icon, -2), Refusal);
        EXPECT_THROW(ChangeItemCount(*call.player, GUID::Generate(), 1), Refusal);
        ChangeItemCount(*call.player, icon, -1);

        // The inner call fetches the current checksum. Whoever already knows it gets an inventory
        // without the config, and an item whose count is 0 isn't listed.
        std::shared_ptr<InventoryDto> known =
            InventoryOf(*call.player, *InventoryOf(*call.player)->inventoryItemsChecksum);
        EXPECT_FALSE(known->config);
        EXPECT_THAT(WriteRecord(*known), HasSubstr(R"("inventory":[])"));
    });
}

TEST_F(ServerCardsTest, ALocationTakesItsStars) {
    const auto& locations = DesignTable<LocationList>()->Locations();
    GUID second = locations.at(1).Guid();
    auto numUnlocked = [this] { return player.Ask(CampaignProgressRequest{})->campaignProgress->size(); };
    EXPECT_THAT(WhyNot(UnlockLocationRequest{second}), HasSubstr("more stars"));
    EXPECT_EQ(player.Ask(DebugUnlockAllMatchesRequest{second})->campaignProgress->match9StarsWon, 1);
    EXPECT_EQ(numUnlocked(), 2u);
    // The location is open by now, and asking again is no error.
    EXPECT_EQ(WhyNot(UnlockLocationRequest{second}), "accepted");
    player.Ask(DebugLockLocationRequest{second});
    EXPECT_EQ(numUnlocked(), 1u);
}

TEST_F(ServerCardsTest, AnOptionMakesPlayersWhoseCardsNeedCorrectingOnce) {
    // The option belongs to a server from its creation, so this test needs one of its own beside
    // the fixture's.
    GameServer older({.givesOldCards = true});
    AskingPlayer veteran(older);
    EXPECT_TRUE(veteran.Ask(BootSyncRequest{"null"})->requiresCardCorrection);
    EXPECT_EQ(veteran.Ask(CorrectCardsRequest{})->playerCards->size(), 3u);
    // The first request corrected all three cards, so a second finds none, while the summary can
    // still be read afterwards.
    EXPECT_EQ(veteran.Ask(CorrectCardsRequest{})->playerCards->size(), 0u);
    EXPECT_EQ(veteran.Ask(CorrectionSummaryRequest{})->corrections->at(2)->upgradeTokenCount, 6);
}

GUID ItemNamed(std::string_view name) {
    return DesignTable<ItemList>()->Named(name).id;
}

TEST_F(ServerCardsTest, ATokenPaysForOneStepOfItsKindAndTier) {
    // Without cash, nothing but the tokens can pay. The engine is one step short of its fuse, so a
    // fuse token must be refused until that step is done.
    GUID card = Give(gifts::CardsOfTier(3, 1), gifts::Upgraded(2, 0, 0), gifts::Item("UpgradeToken3", 2),
                     gifts::Item("UpgradeToken2", 1), gifts::Item("FuseToken3", 1), gifts::Cash(0));
    GUID upgrade = ItemNamed("UpgradeToken3"), fuse = ItemNamed("FuseToken3");
    // A token of tier 2 doesn't fit a card of tier 3.
    EXPECT_THAT(WhyNot(UpgradeCardWithTokenRequest{card, "engine", ItemNamed("UpgradeToken2")}),
                HasSubstr("doesn't fit"));
    EXPECT_THAT(WhyNot(UpgradeCardWithTokenRequest{card, "engine", fuse}), HasSubstr("doesn't fit"));
    EXPECT_THAT(WhyNot(FuseCardWithTokenRequest{card, "engine", fuse}), HasSubstr("can't be fused"));
    EXPECT_THAT(WhyNot(UpgradeCardWithTokenRequest{Held(), "engine", upgrade}), HasSubstr("garage"));

    EXPECT_EQ(player.Ask(UpgradeCardWithTokenRequest{card, "engine", upgrade})->upgradedCard->isRetuningDone, true);
    CardRecord fusing(*player.Ask(FuseCardWithTokenRequest{card, "engine", fuse})->upgradedCard, now);
    EXPECT_EQ(fusing.FuseCompletesAtDateTime(), now + TimeSpan::FromSeconds(1800));
    // The second upgrade token is still there, so this refusal comes from the fuse that is under
    // way, and a day later the same request goes through.
    EXPECT_THAT(WhyNot(UpgradeCardWithTokenRequest{card, "weight", upgrade}), HasSubstr("can't be upgraded"));
    EXPECT_THAT(WhyNot(DebugForceCardUpgradeRequest{card, {1, 0, 1, 0, 1, 0}}), HasSubstr("being fused"));

    now = now + TimeSpan::FromDays(1);
    player.Ask(UpgradeCardWithTokenRequest{card, "weight", upgrade});
    EXPECT_NE(WhyNot(UpgradeCardWithTokenRequest{card, "weight", upgrade}), "accepted") << "none is left";
}

TEST_F(ServerCardsTest, APresetTakesAllItsTokensOrNone) {
    // Two numbers stand for a part: its stage, from 1 to 3, and the steps within it. A part has
    // (stage - 1) * 3 + steps, so k996 means 9, 9 and 6 steps.
    const std::vector<int> k996{3, 3, 3, 3, 2, 3}, k699{2, 3, 3, 3, 3, 3};
    GUID card = Give(gifts::CardsOfTier(3, 1), gifts::Upgraded(7, 6, 6), gifts::Item("UpgradeToken3", 6));
    // From 7, 6 and 6 to 9, 9 and 6 takes two upgrades for the first part, then a fuse and three
    // upgrades for the second. The six upgrade tokens would do, but the fuse has none.
    EXPECT_NE(WhyNot(TurboUpgradeCardRequest{card, k996}), "accepted") << "a fuse token is missing";
    EXPECT_EQ(ItemCount(*player.operator->(), ItemNamed("UpgradeToken3")), 6);

    Give(gifts::Item("FuseToken3", 2));
    // In turn: the engine would fall from 7 to 6, the total would be 27 instead of 24, the total
    // would be just 20, the last part has its 6 steps as stage 3 with none, and numbers are
    // missing.
    for (const std::vector<int>& levels : {k699, {3, 3, 3, 3, 3, 3}, {3, 2, 2, 3, 2, 3}, {3, 3, 3, 3, 3, 0}, {3, 3}}) {
        EXPECT_NE(WhyNot(TurboUpgradeCardRequest{card, levels}), "accepted") << testing::PrintToString(levels);
    }
    // Retuning stays open after a preset, whereas the upgrade with a single token above reports it
    // as done.
    EXPECT_EQ(player.Ask(TurboUpgradeCardRequest{card, k996})->playerCard->isRetuningDone, false);
    EXPECT_NE(WhyNot(TurboUpgradeCardRequest{card, k996}), "accepted");
    // Five of the six upgrade tokens and one of the two fuse tokens are gone, and the refused
    // repetition took none.
    EXPECT_EQ(ItemCount(*player.operator->(), ItemNamed("UpgradeToken3")), 1);
    EXPECT_EQ(ItemCount(*player.operator->(), ItemNamed("FuseToken3")), 1);
}

TEST_F(ServerCardsTest, ARetuneKeepsBothTotalsAndComesOnce) {
    GUID card = Give(gifts::CardsOfTier(3, 1), gifts::Upgraded(9, 9, 5));
    // The card has 23 of its 24 steps, and a card that isn't finished can't be retuned.
    EXPECT_THAT(WhyNot(RetuneCardRequest{card, {2, 2, 3, 3, 3, 3}}), HasSubstr("can't be retuned"));
    // The stages now add up to 9 and the steps within them to 6, and a retune has to keep both
    // sums.
    player.Ask(DebugForceCardUpgradeRequest{card, {3, 3, 3, 3, 3, 0}});
    // 6, 9 and 9 are 24 steps as well, but the stages add up to 8.
    EXPECT_THAT(WhyNot(RetuneCardRequest{card, {2, 3, 3, 3, 3, 3}}), HasSubstr("keeps")) << "a fuse would be lost";
    // The stages fit, but the steps within them add up to 5.
    EXPECT_THAT(WhyNot(RetuneCardRequest{card, {3, 1, 3, 2, 3, 2}}), HasSubstr("keeps"));
    EXPECT_THAT(WhyNot(RetuneCardRequest{card, {4, 0, 3, 3, 2, 3}}), HasSubstr("No card"));
    // 2 + 2 + 2 keeps the 6 steps, and three times stage 3 keeps the 9.
    EXPECT_EQ(CardRecord(*player.Ask(RetuneCardRequest{card, {3, 2, 3, 2, 3, 2}})->upgradedCard, now)
                  .AllStatsAnalyticDisplayString(),
              "3.2, 3.2, 3.2");

    // Setting the levels back doesn't bring the retune back, though these new levels would keep
    // both sums.
    player.Ask(DebugForceCardUpgradeRequest{card, {3, 3, 3, 3, 3, 0}});
    EXPECT_THAT(WhyNot(RetuneCardRequest{card, {3, 0, 3, 3, 3, 3}}), HasSubstr("can't be retuned"));
}

TEST_F(ServerCardsTest, AComponentIsPaidForOnceAndByTheRightBlueprint) {
    GUID card = Give(gifts::Cash(100000), gifts::Item("ComponentTyre", 40), gifts::Card("Nuthatch (2004)"));
    GUID blueprint = ItemNamed("BlueprintNuthatchAtelier");
    EXPECT_THAT(WhyNot(CompleteTunerComponentRequest{card, ItemNamed("BlueprintPappelAtelier"), "Tyre"}),
                HasSubstr("isn't for this car"));
    // The player has tyre components but none for the engine.
    EXPECT_NE(WhyNot(CompleteTunerComponentRequest{card, blueprint, "Engine"}), "accepted") << "no such items";
    player.Ask(CompleteTunerComponentRequest{card, blueprint, "Tyre"});
    EXPECT_THAT(WhyNot(CompleteTunerComponentRequest{card, blueprint, "Tyre"}), HasSubstr("already"));
    // The tyre is fitted, but the other components are still missing.
    EXPECT_THAT(WhyNot(CompleteTuneRequest{card}), HasSubstr("aren't all fitted"));
}

}  // namespace
}  // namespace gridlane
