/*
 * Checks how the cells of a group table become filters and which cars and cards those filters let
 * through. Groups builds a sheet with a single group; the group offers one set of parameters for
 * cars and one for kept cards, and CardFiltering applies them with the group's combiner. Filters
 * and sorting find a figure by its property name, so a wrong name or kind of value shows only at
 * run time, as a log line that HeardLog catches or as a plain refusal. Some cells that can't be
 * read stop the import with an exception instead.
 */
#include "cards/card_data_utils.h"
#include "cards/filters/card_filter_import.h"
#include "cards/filters/card_group.h"
#include "cards/filters/card_properties.h"
#include "cards/tables/card_tags_list.h"
#include "foundation/sheets/sheet.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using ::testing::Contains;
using ::testing::HasSubstr;
using ::testing::SizeIs;

class CardFiltersTest : public DesignCardsTest {};

TEST_F(CardFiltersTest, NumbersAreReadAsDesignersWriteThem) {
    struct Case {
        std::string cell;
        std::vector<int> passing;  // which of the values -1 to 25 should pass
    };
    auto from = [](int first, int last) {
        std::vector<int> numbers(static_cast<size_t>(last - first + 1));
        std::iota(numbers.begin(), numbers.end(), first);
        return numbers;
    };
    // Ranges include both ends and may be written backwards. "-5" is read as 0 to 5, not as a
    // negative number, and a text that makes no sense, "1-2-3" or "many", leaves a filter that
    // asks for 0. Open ranges end at -1 or 25 because no other numbers are tried.
    for (const Case& c : {Case{"7", {7}}, Case{"10-20", from(10, 20)}, Case{"20-10", from(10, 20)},
                          Case{"-5", from(0, 5)}, Case{"1-2-3", {0}}, Case{">5", from(6, 25)}, Case{">=5", from(5, 25)},
                          Case{"<5", from(-1, 4)}, Case{"<=5", from(-1, 5)}, Case{"many", {0}}}) {
        std::vector<CardFilterParams> filters;
        ASSERT_TRUE(CardFilterImportUtils::AddIntParam(c.cell, "ServiceInterval", filters));
        CardRecord card(Car(1), true);
        std::vector<int> passing;
        for (int number : from(-1, 25)) {
            card.SetServiceInterval(number);
            if (CardFiltering::IsValidCardRecord(card, filters.front())) {
                passing.push_back(number);
            }
        }
        EXPECT_EQ(passing, c.passing) << c.cell;
    }
}

TEST_F(CardFiltersTest, ValuesOfDifferentKindsNeverMatch) {
    HeardLog log;
    const CardData& car = Car(3);
    auto passes = [&](CardFilterType type, const CardFilterParameters& parameters, const std::string& path) {
        return CardFiltering::IsValidCardData(car, {type, parameters, path});
    };
    EXPECT_TRUE(passes(CardFilterType::Value, {.value = 3}, "Tier"));
    EXPECT_FALSE(passes(CardFilterType::Value, {.value = 3.f}, "Tier"));
    EXPECT_FALSE(passes(CardFilterType::Value, {.value = "3"}, "Tier"));
    EXPECT_TRUE(passes(CardFilterType::Value, {.value = ToText(car.Fuel())}, "Fuel"));
    EXPECT_FALSE(passes(CardFilterType::BitMask, {.value = int64_t{0}}, "Tier"));
    EXPECT_FALSE(passes(CardFilterType::None, {}, "Tier"));
    // The mismatches so far are refused without a word; the count has to be taken here because the
    // next two calls do log.
    EXPECT_THAT(log.Lines(), SizeIs(0));
    EXPECT_FALSE(passes(CardFilterType::Minimum, {.min = 1.f}, "Tier"));
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("CardFiltering:CompareGreaterThan type mismatch!")));
    EXPECT_FALSE(passes(CardFilterType::Value, {.value = 3}, "Colour"));
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("Could not get property named Colour on object")));
}

TEST_F(CardFiltersTest, SortsByAnyProperty) {
    CardRecordList cards;
    for (int tier : {4, 1, 7, 4}) {
        // The index is the number of cards so far, so the two cards of tier 4 are different cars
        // and can be told apart after sorting.
        cards.push_back(Card(Car(tier, cards.size())));
    }
    CardRecordList sorted = cards;
    CardFiltering::SortCardRecords(sorted, CardSortType::Descending, "CardData.Tier");
    // The tiers stand as 4, 1, 7, 4, so descending gives 7, 4, 4, 1, and the equal fours must keep
    // their order. The path leads through the card to its car.
    EXPECT_EQ(sorted, (CardRecordList{cards[2], cards[0], cards[3], cards[1]}));
    CardFiltering::SortCardRecords(sorted, CardSortType::Ascending, "TopSpeed");
    EXPECT_TRUE(std::ranges::is_sorted(sorted, {}, [](const auto& card) { return card->TopSpeed(); }));
    sorted = cards;
    CardFiltering::SortCardRecords(sorted, CardSortType::Ascending, "Colour");
    EXPECT_EQ(sorted, cards);
}

/// A group with these cells, and with a name.
CardGroupList Groups(std::string_view headers, std::string_view cells, std::string_view combiner = "AND") {
    CardGroupList groups;
    groups.SetEntries(Sheet("CarGroups", fmt::format("Group GUID,Group Name,Combiner,{}\n{},Test,{},{}\n", headers,
                                                     GUID::Generate().ToString(), combiner, cells)));
    return groups;
}

TEST_F(CardFiltersTest, AGroupChoosesCarsAndCardsAlike) {
    const CardDataList& cars = DesignTable<CardList>()->NormalCards();
    CardRecordList cards;
    for (const CardData* car : cars) {
        cards.push_back(Card(*car));
    }
    struct Case {
        std::string headers, cells;
        std::function<bool(const CardData&)> belongs;
    };
    // Each condition says in code what the cells say in text. Year() / 20 == 98 holds for 1960
    // (98) and 1979 (98.95, cut to 98) but not for 1980 (99). The cards are built without
    // upgrades, so "Is Upgraded" with FALSE turns none of them away, and an empty cell makes no
    // demand.
    for (const Case& c : std::initializer_list<Case>{
             {"Tier,Fuel", "3,Petrol", [](const CardData& c) { return c.Tier() == 3 && c.Fuel() == FuelType::Petrol; }},
             {"Year,Country", "1960-1979,Italy",
              [](const CardData& c) { return c.Year() / 20 == 98 && c.Country() == CountryType::Italy; }},
             {"Top Speed,Tyres", ">=150,Slicks",
              [](const CardData& c) { return c.TopSpeed() >= 150 && c.TyreType() == "Slicks"; }},
             {"Is Open Top,Is Upgraded", "TRUE,FALSE", [](const CardData& c) { return c.IsOpenTopBody(); }},
             {"Tags", "&0x20", [](const CardData& c) { return (ParseTagBits(c.Tags()).value() & 0x20) != 0; }},
             {"Tier", "", [](const CardData&) { return true; }}}) {
        SCOPED_TRACE(c.headers);
        CardGroupList groups = Groups(c.headers, c.cells);
        const CardGroupData& group = groups.CardGroups().front();
        CardDataList chosen =
            CardFiltering::GetCardsUsingFilters(cars, group.GetCardDataFilterParams(), group.Combiner());
        CardDataList expected;
        std::ranges::copy_if(cars, std::back_inserter(expected), [&](const CardData* car) { return c.belongs(*car); });
        EXPECT_EQ(chosen, expected);
        EXPECT_TRUE(CardFiltering::IsCardValidForFilters(*chosen.front(), group.GetCardDataFilterParams()));
        EXPECT_GT(chosen.size(), 0u);
        CardRecordList chosenCards =
            CardFiltering::GetCardsUsingFilters(cards, group.GetCardRecordFilterParams(), group.Combiner());
        // Compared by address: each chosen card must refer to the very car that is in the table,
        // and in the same order.
        EXPECT_TRUE(std::ranges::equal(chosenCards, expected, {}, [](const auto& card) { return &card->CardData(); }));
    }
}

TEST_F(CardFiltersTest, AGroupAsksForTheFiguresThatTheCardShows) {
    auto card = Card(Car(1), {0, 2}, {0, 2}, {0, 2});
    for (auto [header, figure] : {std::pair("Mass", &CardRecord::Mass),
                                  {"Top Speed", &CardRecord::TopSpeed},
                                  {"Handling", &CardRecord::Handling}}) {
        // The cell holds the rounded figure, so a mass of 1234.6 is asked for as 1235 and must
        // still match the card. The plain car fails because the steps have moved the card's
        // figures away from its own.
        CardGroupList groups = Groups(header, std::to_string(std::lround(((*card).*figure)())));
        const CardGroupData& group = groups.CardGroups().front();
        EXPECT_TRUE(CardFiltering::IsCardValidForFilters(*card, group.GetCardRecordFilterParams())) << header;
        EXPECT_FALSE(CardFiltering::IsCardValidForFilters(Car(1), group.GetCardDataFilterParams())) << header;
    }
}

TEST_F(CardFiltersTest, ARefusedTableSaysWhereToLook) {
    EXPECT_THAT(
        [] { Groups("Seats,Drive Type", "2,Sideways"); },
        testing::ThrowsMessage<DataImportException>(testing::StartsWith("CarGroups, row 2, column \"Drive Type\"")));
    // Rows are counted with the header as 1, so the second group, where the GUID turns out to be
    // taken, is row 3.
    Sheet twice("CarGroups", fmt::format("Group Name,Group GUID\nA,{0}\nB,{0}\n", GUID::Generate().ToString()));
    EXPECT_THAT(
        [&] { CardGroupList().SetEntries(twice); },
        testing::ThrowsMessage<DataImportException>(testing::StartsWith("CarGroups, row 3, column \"Group GUID\"")));
}

TEST_F(CardFiltersTest, EveryGroupOfTheGameHasCards) {
    for (const CardGroupData& group : DesignTable<CardGroupList>()->CardGroups()) {
        SCOPED_TRACE(group.Name());
        EXPECT_FALSE(group.DisplayName().empty() || group.DisplayName().find('_') != std::string::npos);
        EXPECT_TRUE(group.IsSorter() || group.IsFilter());
        if (group.Name() != "Upgraded") {
            EXPECT_GE(CardDataUtils::GetCardsUsingCardGroupData(group).size(), 5u);
        }
    }
}

TEST_F(CardFiltersTest, WithOrACardComesOnceForEachCriterion) {
    CardGroupList groups = Groups("Tier,Fuel", "3,Petrol", "OR");
    const CardGroupData& group = groups.CardGroups().front();
    CardDataList cars{&Car(1), &Car(3)};
    ASSERT_EQ(cars[0]->Fuel(), FuelType::Petrol);
    ASSERT_EQ(cars[1]->Fuel(), FuelType::Petrol);
    // Under OR the criteria are taken in turn and each adds its own matches: tier 3 gives cars[1],
    // then petrol gives cars[0] and cars[1]. Callers that need each car once must remove the
    // repeats.
    EXPECT_EQ(CardFiltering::GetCardsUsingFilters(cars, group.GetCardDataFilterParams(), group.Combiner()),
              (CardDataList{cars[1], cars[0], cars[1]}));
    // Without criteria OR chooses nothing, whereas the empty cell under AND above lets all cars
    // through.
    EXPECT_THAT(CardFiltering::GetCardsUsingFilters(cars, {}, CombinerType::OR), SizeIs(0));
}

TEST_F(CardFiltersTest, AGroupThatCantBeReadStopsTheStart) {
    EXPECT_THROW(Groups("Fuel", "Coal"), DataImportException);
    HeardLog log;
    // Unlike an unknown fuel, a bad bit mask doesn't throw: it is logged and left out, so the
    // group ends up with no filter at all.
    CardGroupList groups = Groups("Tags", "0x12");
    EXPECT_THAT(groups.CardGroups().front().GetCardDataFilterParams(), SizeIs(0));
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("Invalid bitmask! - 0x12")));
    CardGroupDataUtils::Groups one{&groups.CardGroups().front()};
    CardGroupDataUtils::Groups two{one.front(), one.front()};
    // Three names and two commas: the empty list in the middle adds neither.
    EXPECT_EQ(CardGroupDataUtils::DisplayNameStringFromJaggedArray(std::vector{two, {}, one}), "Test,Test,Test");
}

}  // namespace
}  // namespace gridlane
