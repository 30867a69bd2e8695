/*
 * Draws cards from packs and holds their tiers and sale values against what the sheet cells
 * promise, then checks packs that come as server records. Pack() turns one sheet row into a pack,
 * while Record() and Set() build an answer of the server that a FlexibleCardPacksManager puts into
 * the CardPackList and saves. The tests with a manager share the design tables and the preference
 * key FlexibleCardPacks, so they delete that key when they are done.
 */
#include "cards/card_data_utils.h"
#include "cards/packs/card_pack_list.h"
#include "cards/packs/flexible_card_packs_manager.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/match/flexible_criteria_data.h"
#include "foundation/sheets/sheet.h"
#include "network/records/saved_records.h"
#include "network/records/store_records.h"
#include "platform/corvex_player_prefs.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using ::testing::Contains;
using ::testing::HasSubstr;
using ::testing::SizeIs;

class CardPacksTest : public DesignCardsTest {
protected:
    /// A pack with these cells, and with an id and a name.
    static CardPackData Pack(std::string_view headers, std::string_view cells) {
        // The cells go into the row unquoted, so headers and cells need the same number of commas.
        // The pack is returned by value because the list it comes from ends with this method.
        CardPackList packs;
        packs.SetEntries(
            Sheet("CarPacks", fmt::format("GUID,Name,{}\n{},Test,{}\n", headers, GUID::Generate().ToString(), cells)));
        return packs.DesignedCardPacks().front();
    }
    // The cost given here comes back as CashCost() once the record is a pack, so tests use it to
    // tell two versions of the same pack apart.
    static std::shared_ptr<FlexibleCardPackDto> Record(const GUID& id, int cash) {
        auto record = std::make_shared<FlexibleCardPackDto>();
        record->id = id.ToString();
        record->softCurrency1Cost = cash;
        record->cardPackType = 1;
        return record;
    }
    // The hash stands for the whole answer of an endpoint. GetHashForEndpoint() gives it back only
    // if each pack of the answer could be read.
    static std::shared_ptr<FlexiblePackData> Set(const std::string& endpoint, const std::string& hash,
                                                 RecordList<FlexibleCardPackDto> packs) {
        auto set = std::make_shared<FlexiblePackData>();
        set->Endpoint = endpoint;
        set->PackHash = hash;
        set->PackDatas = std::move(packs);
        return set;
    }
};

/// Draws a million cards for each kind of chance.
TEST_F(CardPacksTest, CardsComeAsOftenAsTheChancesSay) {
    constexpr int kRolls = 1'000'000;
    // The first share is that of tier 1. A case without a check of its own accepts every card.
    struct Case {
        std::string headers, cells;
        std::array<double, kNumTiers> shares;
        std::function<bool(const CardData&)> always = [](const CardData&) { return true; };
    };
    // The chances work as nested thresholds, where a higher tier takes its part out of the lower
    // one: with 1, 0.1 and 0.002, tier 1 keeps 1 - 0.1 = 0.9, tier 3 keeps 0.1 - 0.002 = 0.098 and
    // tier 7 gets 0.002. What no cell covers falls to tier 1, so 0.25 for tier 4 leaves it 0.75.
    // In the last case only half of the draws use the group and the rest take the fallback, so its
    // cards may come from any country.
    for (const Case& c :
         {Case{"C0FallbackT1,C0FallbackT3,C0FallbackT7", "1,0.1,0.002", {0.9, 0, 0.098, 0, 0, 0, 0.002}},
          Case{"C0FallbackT4", "0.25", {0.75, 0, 0, 0.25, 0, 0, 0}},
          Case{"C0GroupGUID,C0GroupPick,C0GroupT2,C0GroupT5",
               Group("Country Japan").Guid().ToString() + ",1,1,0.3",
               {0, 0.7, 0, 0, 0.3, 0, 0},
               [](const CardData& car) { return car.Country() == CountryType::Japan; }},
          Case{"C0GroupGUID,C0GroupPick,C0GroupT6,C0FallbackT2",
               Group("Country Japan").Guid().ToString() + ",0.5,1,1",
               {0, 0.5, 0, 0, 0, 0.5, 0}}}) {
        SCOPED_TRACE(c.headers);
        std::array<int, kNumTiers> counts{};
        bool isAlways = true;
        // The multiplier makes a single card definition yield all the rolls in one call.
        for (const CardData* car : CardDataUtils::GetCardsUsingCardPackData(
                 Pack("Multiplier," + c.headers, fmt::format("{},", kRolls) + c.cells))) {
            ++counts[static_cast<size_t>(car->Tier() - 1)];
            // Gathered in one flag so that a wrong card gives one failure instead of up to a
            // million.
            isAlways = isAlways && c.always(*car);
        }
        EXPECT_TRUE(isAlways);
        for (size_t tier = 0; tier < counts.size(); ++tier) {
            // For independent draws the standard deviation of a share is at most 0.0005 with a
            // million rolls, so 0.003 leaves room for chance while a wrong threshold still shows.
            EXPECT_NEAR(counts[tier] / double(kRolls), c.shares[tier], 0.003) << "tier " << tier + 1;
        }
    }
}

TEST_F(CardPacksTest, AllCardsOfAGroupWithoutTiersAreEquallyLikely) {
    std::map<const CardData*, int> counts;
    for (const CardData* car : CardDataUtils::GetCardsUsingCardPackData(
             Pack("Multiplier,C0GroupGUID,C0GroupPick", "100000," + Group("Winter Cup").Guid().ToString() + ",1"))) {
        ++counts[car];
    }
    auto [least, most] = std::ranges::minmax(counts | std::views::values);
    EXPECT_GT(counts.size(), 10u);
    // The most frequent card may come less than 1.3 times as often as the rarest drawn one, so
    // 1000 draws of the rarest allow up to 1299 of another.
    EXPECT_GT(least * 1.3, most);
}

TEST_F(CardPacksTest, ThePacksOfTheGameAreWorthOpeningButNotReselling) {
    HeardLog log;
    for (const std::shared_ptr<CardPackData>& pack : DesignTable<CardPackList>()->CardPacks()) {
        SCOPED_TRACE(pack->AnalyticsName());
        EXPECT_TRUE(pack->CanBePurchased());
        EXPECT_NE(pack->Name(), pack->AnalyticsName());
        // The image path is relative to the pictures folder and has no extension.
        EXPECT_TRUE(std::filesystem::exists(GRIDLANE_SOURCE_DIR "/data/pictures/" + pack->GetPackImagePath() + ".png"));
        // This works both ways: a regular pack must cost something, and a pack of another type
        // must not.
        EXPECT_EQ(CardPackUtils::IsFree(*pack), pack->Type() != CardPackType::Regular);
        constexpr int kPacks = 2000;
        double value = 0;
        for (int i = 0; i < kPacks; ++i) {
            CardDataList cards = CardDataUtils::GetCardsUsingCardPackData(*pack);
            EXPECT_THAT(cards, SizeIs(pack->Quantity()));
            // Ascending by rating; cards with equal ratings may stand in any order.
            EXPECT_TRUE(std::ranges::is_sorted(cards, {}, &CardData::HandRating));
            for (const CardData* car : cards) {
                // Dividing by the number of packs makes this the average worth of a whole pack,
                // not of a card.
                value += car->SaleValue() / double(kPacks);
            }
        }
        // A pack that costs 1000 must give back between 400 and 900 on average. Packs without a
        // cash price have nothing to compare with.
        if (pack->CashCost() > 0) {
            EXPECT_LT(value, pack->CashCost() * 0.9);
            EXPECT_GT(value, pack->CashCost() * 0.4);
        }
    }
    EXPECT_THAT(log.Lines(), SizeIs(0));
}

// An index outside the range is logged and its cell ignored, so the pack keeps its one card. A
// gap, here card 2 without card 1, makes the import throw.
TEST_F(CardPacksTest, RefusesCellsOfCardsThatAPackCantHave) {
    HeardLog log;
    EXPECT_EQ(Pack("C0FallbackT1,C7FallbackT1", "1,1").Quantity(), 1);
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("expected a card index between [0..4], but got: 7")));
    EXPECT_THROW(Pack("C0FallbackT1,C2FallbackT1", "1,1"), DataImportException);
}

TEST_F(CardPacksTest, ReadsWhatTheServerDefines) {
    HeardLog log;
    FlexibleCardPackDto record = *Record(GUID::Generate(), 100);
    auto slot = std::make_shared<FlexibleCardPackSlotDto>();
    // The position is the tier minus one, so this leaves tier 1 unset and gives tier 2 a chance of
    // 0.5.
    slot->cardGroupTierPercents.emplace() = {std::nullopt, 0.5f};
    record.cardPackSlots.emplace() = {slot};
    record.displayCardPackSlots.emplace() = {nullptr, slot};  // a slot that couldn't be read is null
    record.available = 2;
    GUID item = GUID::Generate();
    record.inventoryItems.emplace() = {item.ToString(), item.ToString()};
    // The field holds JSON text, an array of two queries, which is why the quotes inside are
    // escaped.
    record.filteringQueryString = R"(["\"tier\"=\"1\"", "\"tier\"=\"2\""])";
    auto& currencies = record.currency.emplace();
    currencies.push_back(nullptr);
    // Entries of the same name add up, so xp comes to 5 + 6 = 11. The null entry is skipped, and
    // an unknown name is logged without spoiling the pack.
    for (auto [name, value] : {std::pair("xp", 5), {"xp", 6}, {"softCurrency1", 7}, {"stars", 1}}) {
        currencies.push_back(std::make_shared<CurrencyDto>());
        currencies.back()->name = name;
        currencies.back()->value = value;
    }
    CardPackData pack(record, CardPackType::Regular);
    EXPECT_EQ(pack.Quantity(), 2) << "the cards that are shown";
    EXPECT_EQ(pack.CardDefinitions()[1].m_cardGroupTierPcts[1], 0.5f);
    EXPECT_FALSE(pack.CanBePurchased()) << "only 1 means available";
    EXPECT_EQ(pack.RarityId(), -1);
    EXPECT_EQ(pack.XPReward(), 11);
    EXPECT_EQ(pack.AwardedInventoryItems(), (std::vector<ItemHandle>{{item, 2}}));
    EXPECT_EQ(pack.FlexibleCriteria()->CriteriaCount(), 2);
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("not supported for currency item stars")));
    EXPECT_TRUE(pack.ShouldUseGeneratedImage()) << "it has no picture of its own";

    struct Offer : IPackOffer {
        int CashCost() const override { return 0; }
        int GoldCost() const override { return 0; }
        int InventoryItemCost() const override { return 0; }
        bool IsIAPOffer() const override { return isForMoney; }
        bool IsPermanentOffer() const override { return true; }
        // The first item is also in the pack and the counts merge to 2 + 1 = 3, while the second
        // gets a new id with each call and can't merge.
        PackRewards Bonus() const override { return {.cash = 3, .items = {{item, 1}, {GUID::Generate(), 1}}}; }
        GUID item;
        bool isForMoney = false;
    } offer;
    offer.item = item;
    auto sold = pack.CloneWithOfferData(offer);
    EXPECT_EQ(sold->CashReward(), 10);
    EXPECT_EQ(sold->AwardedInventoryItems().front().count, 3);
    EXPECT_EQ(pack.CashReward(), 7) << "the pack itself stays as it is";
    EXPECT_TRUE(CardPackUtils::IsFree(pack, &offer));
    EXPECT_TRUE(CardPackUtils::IsPermanentFlexibleOffer(pack, &offer));
    offer.isForMoney = true;
    // The three costs are still 0; being sold for money is enough to make it not free.
    EXPECT_FALSE(CardPackUtils::IsFree(pack, &offer));
}

TEST_F(CardPacksTest, PacksOfTheServerSurviveARestart) {
    // Packs saved by an earlier run would otherwise give the endpoint a hash before the first
    // answer.
    CorvexPlayerPrefs::DeleteKey("FlexibleCardPacks");
    CardPackList& packs = *DesignTable<CardPackList>();
    size_t designed = packs.CardPacks().size();
    GUID first = GUID::Generate();
    GUID second = GUID::Generate();
    GUID ofLadder = GUID::Generate();
    {
        FlexibleCardPacksManager manager;
        EXPECT_EQ(manager.GetHashForEndpoint("activeoffers"), "null");
        manager.AddPacksData(Set("activeoffers", "a", {Record(first, 1), Record(second, 2)}));
        manager.AddPacksData(Set("activeoffers", "b", {Record(first, 3)}));
        manager.AddRuntimePack(Set("", "", {Record(ofLadder, 4)}));
        EXPECT_EQ(manager.GetHashForEndpoint("activeoffers"), "b");
        // The second answer updates the first pack but doesn't take the second one out of the
        // running list, so three packs are added until the restart.
        EXPECT_THAT(packs.CardPacks(), SizeIs(designed + 3));
        EXPECT_EQ(packs.GetCardPackByGuid(first)->CashCost(), 3);
    }
    // Loading the sheets anew drops the packs that were added, so whatever the next manager shows
    // must come from the preferences. The pack of AddRuntimePack() isn't saved and stays away.
    LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets");
    FlexibleCardPacksManager manager;
    EXPECT_EQ(manager.GetHashForEndpoint("activeoffers"), "b");
    EXPECT_EQ(DesignTable<CardPackList>()->GetCardPackByGuid(first)->CashCost(), 3);
    EXPECT_EQ(DesignTable<CardPackList>()->GetCardPackByGuid(second), nullptr) << "the last answer lacked it";
    EXPECT_EQ(DesignTable<CardPackList>()->GetCardPackByGuid(ofLadder), nullptr);

    // A pack that can't be read doesn't count as known, or the server would never send it again.
    auto broken = Record(first, 5);
    broken->inventoryItemCost = "broken";
    // The packs are taken one by one: the null and the broken record are left out, the last one
    // still gets in, and only the hash is held back.
    manager.AddPacksData(Set("activeoffers", "c", {broken, nullptr, Record(ofLadder, 6)}));
    EXPECT_EQ(manager.GetHashForEndpoint("activeoffers"), "b");
    EXPECT_EQ(DesignTable<CardPackList>()->GetCardPackByGuid(first)->CashCost(), 3) << "it stays as it was";
    EXPECT_NE(DesignTable<CardPackList>()->GetCardPackByGuid(ofLadder), nullptr);
    CorvexPlayerPrefs::DeleteKey("FlexibleCardPacks");
}

TEST_F(CardPacksTest, SavedPacksThatCantBeReadAreForgotten) {
    // Covers missing and null data, a null entry, an entry with little more than its endpoint, and
    // JSON that breaks off.
    for (const char* saved : {"", "null", "{}", R"({"Data":null})", R"({"Data":[null, {"Endpoint":"offers"}]})", "{"}) {
        SCOPED_TRACE(saved);
        CorvexPlayerPrefs::SetString("FlexibleCardPacks", saved, false);
        HeardLog log;
        EXPECT_EQ(FlexibleCardPacksManager().GetHashForEndpoint("activeoffers"), "null");
    }
    CorvexPlayerPrefs::DeleteKey("FlexibleCardPacks");
}

}  // namespace
}  // namespace gridlane
