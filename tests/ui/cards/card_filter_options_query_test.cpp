/*
 * Checks which cards of a two-card deck are left once an event's requirements and the player's own
 * choices have been applied. Most tests build a query through the factory, hand it the shared deck
 * and ask for the filtered list after each change. The last test lets the factory read the
 * requirements from a match engine's selected event or ladder, and looks at what would be listed
 * for the player. Queries work on the deck as it is at the moment of asking, so the order of
 * changes and questions matters.
 */
#include "cards/query/card_filtering_manager.h"
#include "match/engine/match.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "tests/cards/design_cards.h"
#include "ui/cards/filter_options/card_filter_options_query_factory.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using GroupData = CardFilterOptionsQueryBase::GroupData;

// The members are initialised from top to bottom: the two cards need the car list, and the deck
// needs the cards. Keep them in this order.
class CardFilterOptionsQueryTest : public DesignCardsTest {
protected:
    // Rules and counts are added in pairs, so that they stay in step. The count is 2 throughout,
    // which the last test relies on.
    static std::shared_ptr<FlexibleCriteriaData> Criteria(const std::vector<std::string>& rules) {
        auto criteria = std::make_shared<FlexibleCriteriaData>();
        for (const std::string& rule : rules) {
            criteria->AddCriteria(rule);
            criteria->AddCount(2);
        }
        return criteria;
    }
    // The requirements may be null, which leaves the deck unrestricted. The deck is shared with
    // the query, not handed over, so a test can change it afterwards.
    std::shared_ptr<CardFilterOptionsQueryBase> With(const std::shared_ptr<MatchEligibilityGroup>& requirements) {
        auto filters =
            CardFilterOptionsQueryFactory::CreateCardFilteringOptionsQuery(requirements.get(), queries, cars);
        filters->SetUnfilteredPlayerDeckList(deck);
        return filters;
    }
    std::shared_ptr<CardFilterOptionsQueryBase> WithRules(const std::vector<std::string>& rules) {
        // The criteria are a temporary that lives until the end of this statement, long enough for
        // the group to be made from them.
        return With(MatchEligibilityGroup::Create(Criteria(rules).get(), queries));
    }

    CardFilteringManager queries;
    const CardList& cars = *DesignTable<CardList>();
    std::shared_ptr<CardRecord> classic = Card(*cars.AllCards()[0]);            // tier 2, of 1961
    std::shared_ptr<CardRecord> atItsFuse = Card(*cars.AllCards()[1], {0, 3});  // tier 4, of 1989
    std::shared_ptr<CardRecordList> deck = std::make_shared<CardRecordList>(CardRecordList{classic, atItsFuse});
};

TEST_F(CardFilterOptionsQueryTest, RequirementsAndChoicesNarrowTheDeckAsItIsNow) {
    const CardGroupData* classics = &Group("Classics");
    auto filters = With(MatchEligibilityGroup::Create({classics->Guid()}, {2}, *DesignTable<CardGroupList>()));
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), ElementsAre(classic));
    filters->SetFilterText("stringsearch", "1989");
    // Requirement and text both have to hold. The 1989 car matches the text but isn't in the
    // group, so nothing is left until the requirement is removed.
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), IsEmpty());
    filters->RemoveEligibilityCriteriaGroup(classics);
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), ElementsAre(atItsFuse));
    // An empty text takes the filter away instead of searching for nothing.
    filters->SetFilterText("stringsearch", "");
    EXPECT_FALSE(filters->HasActiveFilters());
    // The card is removed from the test's own list after the query was made. The next answer has
    // to reflect that, so results may not be kept from an earlier call.
    deck->pop_back();
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), ElementsAre(classic));
}

// Barred choices are dropped on entering the all-cars mode and don't return on leaving it.
TEST_F(CardFilterOptionsQueryTest, AllCarsDropTheBarredChoicesForGood) {
    auto filters = With(nullptr);
    filters->SetFilterQueryData({{"isupgraded", {"true"}}, {"stringsearch", {"dabchick"}}});
    filters->SetBarredFromAllCarsFilterQueryData({{"isupgraded", {"true"}}});
    // Both choices apply here, and just the second card is upgraded.
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), ElementsAre(atItsFuse));
    filters->SetAllCarsModeState(true);
    EXPECT_EQ(filters->GetFilteredCardRecordsList().at(0), cars.AllCardRecords()[0]);
    filters->SetAllCarsModeState(false);
    // If the choice of upgraded cars had come back, the classic would be missing from this list.
    EXPECT_EQ(filters->GetFilteredCardRecordsList(), *deck);
}

TEST_F(CardFilterOptionsQueryTest, FusesCountOnlyWhereTheyAreAllThatIsAsked) {
    // A rule that asks for a fuse and no known car property matches nobody, not even the card with
    // a fuse.
    EXPECT_THAT(WithRules({R"("fuse"="1")"})->GetFilteredCardRecordsList(), IsEmpty());
    EXPECT_THAT(WithRules({R"("canbefused"="true"&"fuserange"="0")"})->GetFilteredCardRecordsList(),
                ElementsAre(atItsFuse));
    // A rule with an unknown key lets no card through, instead of being ignored.
    EXPECT_THAT(WithRules({R"("colour"="red")"})->GetFilteredCardRecordsList(), IsEmpty());

    const std::string rule = R"("fuse"="1"&"tier"="2")";
    auto filters = WithRules({rule});
    // Next to a tier the fuse is not held against a card: the classic has none and still passes
    // with tier 2. The display names below list both parts all the same.
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), ElementsAre(classic));
    EXPECT_THAT(filters->GetDisplayNames(rule).values, ElementsAre("1+", "Uncommon"));
    EXPECT_TRUE(filters->HasEligibilityCriteriaGroup(rule));
    // The text of the whole rule is the key under which it is found and removed, so it has to be
    // the same string.
    filters->RemoveEligibilityCriteriaGroup(rule);
    EXPECT_FALSE(filters->HasActiveFilters());
}

TEST_F(CardFilterOptionsQueryTest, ListsTheRequirementsOfWhatIsSelected) {
    Match engine;
    // A new query is made for each call, so it sees what is selected at that time. Listing must
    // not switch any filter on, and each requirement comes with its count of 2.
    auto listed = [&] {
        std::vector<int> counts;
        std::vector<GroupData> requirements;
        auto filters = CardFilterOptionsQueryFactory::CreateInstance(engine, queries, cars);
        filters->AddEligibilityDataForUI(engine, counts, requirements);
        EXPECT_EQ(counts, std::vector(requirements.size(), 2));
        EXPECT_FALSE(filters->HasActiveFilters());
        return requirements;
    };
    EXPECT_THAT(listed(), IsEmpty());

    auto event = std::make_shared<EventGL>();
    event->m_eventData.m_eligibilityCardGroupIds = {Group("Classics").Guid()};
    event->m_eventData.m_eligibilityCardsRequired = {2};
    event->m_eventData.m_flexibleCriteria = Criteria({R"("tier"="2")"});
    engine.SetSelectedEvent(event);
    // The event has both a card group and a flexible rule: the rule takes precedence. For a club
    // event, below, it is the group that is listed.
    EXPECT_THAT(listed(), ElementsAre(GroupData(R"("tier"="2")")));
    event->m_isClubEvent = true;
    EXPECT_THAT(listed(), ElementsAre(GroupData(&Group("Classics"))));

    auto ladder = std::make_shared<LadderGL>();
    // With a zone size of 3 and 3 opponents beaten, 3 / 3 gives index 1. So the second entry of
    // each zone list below applies.
    ladder->m_ladderData.m_zoneSize = ladder->m_playerData.m_numOpponentsBeaten = 3;  // in its second zone
    ladder->m_ladderData.m_zoneNumEligibilityCardsRequired = {0, 2};
    ladder->m_ladderData.m_zoneEligibilityCardGroups = {GUID(), Group("Classics").Guid()};
    // The event is cleared first, so that the requirements can come from the ladder alone.
    engine.SetSelectedEvent(nullptr);
    engine.SetSelectedLadder(ladder);
    EXPECT_THAT(listed(), ElementsAre(GroupData(&Group("Classics"))));
    // The group of the second zone is still set, but the zone's flexible rule goes before it, as
    // with the event.
    ladder->m_ladderData.m_flexibleCriteria = {nullptr, Criteria({R"("tier"="3")"})};
    EXPECT_THAT(listed(), ElementsAre(GroupData(R"("tier"="3")")));
}

}  // namespace
}  // namespace gridlane
