/*
 * Runs filter queries over the cards of the design sheets and compares the lists with those that
 * plain predicates pick. The outcome has three kinds that the tests keep apart: a list, an empty
 * list when a readable term has no usable value, and no list at all when the query itself can't be
 * read. Queries come either as text or as chosen categories, and the manager turns the latter into
 * text with CreateQueryStringFromData(). The last tests damage queries and feed odd values, which
 * must never throw.
 */
#include <functional>

#include "cards/query/card_filtering_manager.h"
#include "foundation/text/letter_case.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::Optional;

class CardQueryTest : public DesignCardsTest {
protected:
    static const CardDataList& Cars() { return DesignTable<CardList>()->AllCards(); }
    static const CardRecordList& Cards() { return DesignTable<CardList>()->AllCardRecords(); }
    // Asks about one card by filtering a list that holds just that card. The query must be
    // readable, since value() throws when there is no list.
    bool Holds(const std::string& query, const std::shared_ptr<CardRecord>& card) {
        return !queries.ApplyQueryCardRecordList(query, {card}).value().empty();
    }
    // Passes the text as data of a category rather than as part of a query, the way in for what a
    // player types.
    CardRecordList Search(const std::string& text) {
        return queries.ApplyQueryCardRecordList({{"stringsearch", {text}}}, Cards()).value();
    }

    CardFilteringManager queries;
};

TEST_F(CardQueryTest, FindsTheCarsThatTheSheetSays) {
    using C = const CardData&;
    const CardData& first = *Cars().front();
    auto isRear = [](C c) { return c.DriveTractionType() == DriveType::RWD; };
    // All the given bits must be set: 0x21 asks for both 0x20 and 0x01, and a card with one of
    // them doesn't count.
    auto hasTags = [](C c, int64_t tags) { return (CardRecord(c, true).Tags() & tags) == tags; };
    // The pairs fix the grammar. And binds tighter than or, as the second case shows without
    // brackets. Keywords and values ignore case, an enumeration may be given by number, and ranges
    // include both ends. Pieces that can't be read are dropped, so 1,x,3 means 1 or 3, and a
    // comparison with 3,5 uses the 3. Tags are hexadecimal even without 0x, so 20 means 0x20. The
    // predicate for 1990-1999,2005 only asks for 1990 or later, which fits as long as the sheet
    // has no cars from 2000 to 2004 or after 2005.
    const std::pair<std::string, std::function<bool(C)>> cases[] = {
        {R"(("tier"="1"|"tier"="2")&("drivetype"="RWD"))", [&](C c) { return c.Tier() <= 2 && isRear(c); }},
        {R"("tier"="1"|"tier"="2"&"drivetype"="rwd")",
         [&](C c) { return c.Tier() == 1 || (c.Tier() == 2 && isRear(c)); }},
        {R"(((("TIER"="3"))))", [](C c) { return c.Tier() == 3; }},
        {R"("tier" <= "2" & "drivetype" = "1")", [&](C c) { return c.Tier() <= 2 && isRear(c); }},
        {R"("tier"="2-4")", [](C c) { return c.Tier() >= 2 && c.Tier() <= 4; }},
        {R"("tier"="1,x,3")", [](C c) { return c.Tier() == 1 || c.Tier() == 3; }},
        {R"("tier">"3,5")", [](C c) { return c.Tier() > 3; }},
        {R"("rq"<"30")", [](C c) { return c.HandRating() < 30; }},
        {R"("year"="1990-1999,2005")", [](C c) { return c.Year() >= 1990; }},
        {R"("year"="1961,19-89")", [](C c) { return c.Year() == 1961 || c.Year() == 1989; }},
        {R"("topspeed">="130")", [](C c) { return c.TopSpeed() >= 130; }},
        {R"("zeroto60time"<"4.5")", [](C c) { return c.ZeroTo60Time() < 4.5f; }},
        {R"("height"="1.23")", [](C c) { return c.Height() == 1.23f; }},
        {R"("country"="GreatBritain,japan")",
         [](C c) { return c.Country() == CountryType::GreatBritain || c.Country() == CountryType::Japan; }},
        {R"("bodystyleall"="Coupe")",
         [](C c) { return c.PrimaryBody() == BodyStyleType::Coupe || c.SecondaryBody() == BodyStyleType::Coupe; }},
        {R"("tyretype"="All-Surface")", [](C c) { return c.TyreType() == "All-Surface"; }},
        {R"("tags"="0x21")", [&](C c) { return hasTags(c, 0x21); }},
        {R"("tags"="20")", [&](C c) { return hasTags(c, 0x20); }},
        {R"("isprizecar"=" True ")", [](C c) { return c.IsPrizeCar(); }},
        {R"("isopentopbody"="0")", [](C c) { return !c.IsOpenTopBody(); }},
        {R"("driverassistancefull"="true")", [](C c) { return c.ABS() && c.TractionControl(); }},
        {R"("driverassistanceabsonly"="true")", [](C c) { return c.ABS() && !c.TractionControl(); }},
        {R"("ignorefuse"="x"&"seats"="2")", [](C c) { return c.Seats() == 2; }},
        {fmt::format(R"("manufacturerguid"="{}")", first.ManufacturerGuid().ToString()),
         [&](C c) { return c.ManufacturerGuid() == first.ManufacturerGuid(); }},
        {fmt::format(R"("model"="{}")", first.Guid().ToString()), [&](C c) { return &c == &first; }},
    };
    for (const auto& [query, holds] : cases) {
        SCOPED_TRACE(query);
        CardDataList cars;
        // Copying keeps the order of the table, so the comparisons below also check that a query
        // doesn't reorder its cards.
        std::ranges::copy_if(Cars(), std::back_inserter(cars), [&](const CardData* car) { return holds(*car); });
        CardRecordList cards;
        std::ranges::copy_if(Cards(), std::back_inserter(cards), [&](auto& card) { return holds(card->CardData()); });
        // A predicate that picks all cars or none would also agree with a query that ignores its
        // term.
        ASSERT_TRUE(!cars.empty() && cars.size() < Cars().size()) << "the case must tell cars apart";
        EXPECT_EQ(queries.ApplyQueryCardDataList(query, Cars()), cars);
        EXPECT_EQ(queries.ApplyQueryCardRecordList(query, Cards()), cards);
    }
}

TEST_F(CardQueryTest, ACardAnswersWithItsOwnUpgradesAndState) {
    const CardData& car = Car(3);
    auto fusedTwice = Card(car, {1, 3}, {1, 3});
    auto fullyFused = Card(car, {2, 0}, {2, 0}, {2, 0});
    // Speed and mass are those of the upgraded card, so it must beat the plain car in both. The
    // weight term below still uses the mass of the plain car.
    EXPECT_TRUE(Holds(fmt::format(R"("topspeed">"{}"&"mass"<"{}")", car.TopSpeed(), car.Mass()), fusedTwice));
    EXPECT_TRUE(Holds(fmt::format(R"("weight"="{}")", static_cast<int>(car.Mass())), fusedTwice)) << "as it was built";
    EXPECT_TRUE(Holds(R"("fuse"<"2")", fusedTwice)) << "at least, with every sign";
    EXPECT_FALSE(Holds(R"("fuse"="3")", fusedTwice));
    // Unlike fuse, which means at least, fuserange has to contain the exact level: 5 lies in 3-5
    // but not in 3-4.
    EXPECT_TRUE(Holds(R"("fuserange"="5"&"fuserange"="3-5")", fullyFused));
    EXPECT_FALSE(Holds(R"("fuserange"="4"|"fuserange"="3-4")", fullyFused));
    // Plain car data has no state of a card, so terms about state hold for none of it, not even
    // with false or 0. The query is still readable and gives an empty list.
    EXPECT_THAT(queries.ApplyQueryCardDataList(R"("isfusing"="false"|"fuse"="0")", Cars()), Optional(IsEmpty()));

    CardRecordDto locked = Kept(car);
    locked.locked = true;
    EXPECT_TRUE(Holds(R"("islocked"="true")", std::make_shared<CardRecord>(locked)));
    // The locked flag stays set, yet a held card answers neither as locked nor as one that can be
    // upgraded.
    locked.state = static_cast<int>(CardServerState::kHeld);
    locked.holdExpiresAt = After(60);
    EXPECT_FALSE(Holds(R"("islocked"="true"|"canbeupgraded"="true")", std::make_shared<CardRecord>(locked)));
}

TEST_F(CardQueryTest, ATermWithTooFewValuesHoldsForNoCard) {
    // Open ranges, numbers too large for their type such as 1e999, half a GUID and a truth value
    // of 2 all leave the term without a value. It must then match nothing, because matching
    // everything would quietly widen a filter.
    for (const char* query :
         {R"("tier"="")", R"("tier">"a")", R"("year"="1990-")", R"("year"="-1990")", R"("rq"<"99999999999999999999")",
          R"("topspeed"<"1e999")", R"("tags"="ff")", R"("tags"="0x")", R"("tags"="0x11111111111111111")",
          R"("model"="c111465e-f6fe")", R"("stringsearch"=",")", R"("driverassistancenone"="2")", R"("fuserange"="")",
          R"("wishlisted"="false")"}) {
        EXPECT_THAT(queries.ApplyQueryCardRecordList(query, Cards()), Optional(IsEmpty())) << query;
    }
}

TEST_F(CardQueryTest, AQueryThatCannotBeReadGivesNoList) {
    HeardLog log;
    EXPECT_EQ(queries.ApplyQueryCardRecordList(R"(("tier"="1")", Cards()), std::nullopt);
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("Open count = 1, Closed count = 0.")));

    // Brackets nested this deep would exhaust the stack if each level were read by an unbounded
    // recursion, so the query must be refused early.
    const std::string deep = std::string(100'000, '(') + R"("tier"="1")" + std::string(100'000, ')');
    // The second query has as many opening as closing brackets but in the wrong order, so counting
    // alone isn't enough. Its raw string needs a delimiter of its own because the text contains a
    // bracket followed by a quote.
    for (const std::string& query : std::initializer_list<std::string>{
             R"(("tier"="1")("tier"="2"))", R"q()"tier"="1"()q", R"("tier"="1"|)", R"(&"tier"="1")", "()", "tier",
             R"("tier")", R"("tier"="1)", R"("tier"=")", R"("tier"<>"1")", R"("tier"="1"|"colour"="red")",
             R"("stringsearch"="a&b")", deep}) {
        // Checks that there is no list, which differs from an empty one. The message is cut
        // because the nested query has over 200,000 characters.
        EXPECT_FALSE(queries.ApplyQueryCardRecordList(query, Cards())) << query.substr(0, 80);
        // The result doesn't matter here; describing an unreadable query just has to return.
        queries.GetLocalisedTokenString(query);
    }
}

TEST_F(CardQueryTest, NoDamageToAQueryThrows) {
    HeardLog log;
    const std::string query = R"(("tier">="1"|"tags"="0x4")&("model"="c111465e-f6fe-5d2c-b161-829afefbda3a"|)"
                              R"("stringsearch"="é"&"year"="1990-1999")&"fuel"="Petrol,1"&"islocked"="1")";
    for (size_t at = 0; at < query.size(); ++at) {
        // Each position gives a query that ends there, one that starts there and one that lacks
        // that byte. The accented letter takes two bytes in UTF-8, so some of them contain half a
        // character.
        for (const std::string& damaged : {query.substr(0, at), query.substr(at), std::string(query).erase(at, 1)}) {
            EXPECT_NO_THROW(queries.ApplyQueryCardRecordList(damaged, {Cards().front()})) << damaged;
            EXPECT_NO_THROW(queries.GetLocalisedTokenString(damaged)) << damaged;
        }
    }
}

TEST_F(CardQueryTest, NoKeywordThrowsAtAValueOfAnotherKind) {
    HeardLog log;
    for (const char* keyword : {"tier", "country", "tyretype", "tags", "model", "manufacturerguid", "stringsearch",
                                "fuse", "fuserange", "topspeed", "islocked", "driverassistancenone"}) {
        for (const char* sign : {"=", "<", ">="}) {
            // Among them are text that looks like a format placeholder, bytes that aren't valid
            // UTF-8, a number with all 64 bits set and the first one too large for a signed 32-bit
            // integer.
            for (const char* value : {"", "-", "99", "1-", "nan", "{0}", "\xff\xc3", "0xffffffffffffffff", "2147483648",
                                      "c111465e-0000-0000-0000-829afefbda3a"}) {
                std::string query = fmt::format(R"("{}"{}"{}")", keyword, sign, value);
                // These queries are well formed, so there must be a list, though it may be empty.
                EXPECT_TRUE(queries.ApplyQueryCardRecordList(query, {Cards().front()})) << query;
                EXPECT_NO_THROW(queries.GetLocalisedTokenString(query)) << query;
            }
        }
    }
}

TEST_F(CardQueryTest, ChoicesOfCategoriesBecomeOneQuery) {
    // Choices within a category are joined by or, and the categories by and. A search text of
    // nothing but brackets has nothing left to search for and adds no term.
    EXPECT_EQ(CardFilteringManager::CreateQueryStringFromData(
                  {{"stringsearch", {"()"}}, {"tier", {"1", "2"}}, {"drivetype", {"RWD"}}}),
              R"(("tier"="1"|"tier"="2")&("drivetype"="RWD"))");
    // No categories at all means no filter and gives every card, whereas a category without
    // choices gives no list.
    EXPECT_EQ(queries.ApplyQueryCardRecordList(CardFilteringManager::QueryData(), Cards()), Cards());
    EXPECT_EQ(queries.ApplyQueryCardRecordList(CardFilteringManager::QueryData{{"tier", {}}}, Cards()), std::nullopt);
}

TEST_F(CardQueryTest, WhatThePlayerTypesOnlyEverSearches) {
    EXPECT_THAT(Search("DABCHICK (1961)"), ElementsAre(Cards().front()));
    // Pasted into a query as it is, this text would close the search term and add one that holds
    // for every tier. As a search it finds nothing.
    EXPECT_THAT(Search(R"(x")|("tier">"0)"), IsEmpty());
    // Signs of the query language alone leave nothing to search for, so every card stays.
    EXPECT_EQ(Search("\"&|"), Cards());

    CardData car = *Cars().front();
    // Asked for before the model changes, so that the search below would fail if it still used
    // facts kept from the old name. The car is a copy, which leaves the table as it was.
    car.QueryFacts();
    car.SetTestData({.model = "Éclair GT-R", .manufacturer = car.ManufacturerGuid()});
    EXPECT_THAT(queries.ApplyQueryCardDataList(R"("stringsearch"="éCLAIR"&"stringsearch"="-r")", {&car}),
                Optional(ElementsAre(&car)));
    EXPECT_EQ(WithoutAccents("Šéñ"), "Sen");
}

}  // namespace
}  // namespace gridlane
