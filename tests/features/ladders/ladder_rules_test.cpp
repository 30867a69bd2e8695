/*
 * Checks the rules by which a ladder decides who may play, what can still be won and which cards
 * count. A ladder is made from one sample record with a few members changed, may then be given a
 * player's progress, and the tests read the answers of the ladder, its evaluators, its caches or
 * its purchase report. The caches are built from ladders and the player's deck, and what they
 * answer later depends on removals and on events that reach them. Services come from the running
 * game, so every test begins at home.
 */
#include "cards/filters/card_group.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/ladders/ladder_analytics.h"
#include "features/ladders/ladder_eligibility_caches.h"
#include "foundation/events/event_router.h"
#include "match/ladders/ladder_requirements.h"
#include "match/ladders/ladder_utils.h"
#include "network/formatters/record_formatter.h"
#include "network/requests/ladder_requests.h"
#include "spare/features/ladder_card_group_results_cache.h"
#include "spare/features/ladder_debug_payloads.h"
#include "tests/support/journey_test.h"

namespace gridlane {
namespace {

class LadderRulesTest : public JourneyTest {
protected:
    LadderRulesTest() { ReachHome(); }

    /// A sample ladder with these members changed.
    static std::shared_ptr<LadderGL> Ladder(const std::string& changes = "{}") {
        Json record = Json::parse(LadderDebugPayloads::ladderJsonPayload);
        // A merge patch replaces a list as a whole but merges objects member by member, so a patch
        // with one entry in "prizes" leaves exactly that one, whatever the sample lists.
        record.merge_patch(Json::parse(changes));
        auto ladder = std::make_shared<LadderGL>();
        ladder->OnNetworkRefreshLadderData(*ReadRecord<LadderDto>(record.dump()), nullptr,
                                           &*Game::Find<IInventoryService>());
        return ladder;
    }
    // Gives the ladder a player record in which the i-th count is the wins on rung i:
    // Climb(ladder, 3, {3, 1, 4}) sets the current rung to 3 and gives rung 2 four wins. It may be
    // called again on the same ladder, whose answers then follow the newest record.
    void Climb(LadderGL& ladder, int beaten, std::vector<int> wins) {
        LadderPlayerDataDto record;
        record.ladderId = ladder.Id().ToString();
        record.currentRung = beaten;
        for (auto& rungs = record.rungs.emplace(); int count : wins) {
            rungs.emplace_back(std::make_shared<LadderRungDto>())->numWins = count;
        }
        // Build() is not called on this cache, so it holds no counts taken from the deck.
        LadderFlexibleCriteriaResultsCache noCards(*Game::Find<ICardFilteringManager>());
        ladder.OnNetworkRefreshLadderPlayerData(record, &*Game::Find<IInventoryService>(), noCards);
    }
};

TEST_F(LadderRulesTest, ARecordIsReadWithItsDefaultsAndOneThatMakesNoSenseIsRefused) {
    std::shared_ptr<LadderGL> ladder = Ladder();
    const LadderData& data = ladder->m_ladderData;
    EXPECT_EQ(std::tuple(data.m_numRungs, data.m_maxAttempts, data.m_bonusPointMultiplier), std::tuple(4, 5, 100));
    EXPECT_EQ(data.m_finalPrize->Index(), 2);
    EXPECT_EQ(ladder->GetZoneFlexibleCriteria(1), nullptr);
    // The limit itself still passes: 450 is allowed and 451 is not. The zone in question follows
    // the last selected round, which is why the same 451 passes once round 2 is selected.
    EXPECT_TRUE(ladder->DoesRQSatisfyCurrentZone(450));
    EXPECT_FALSE(ladder->DoesRQSatisfyCurrentZone(451));
    ladder->m_lastSelectedRound = 2;
    EXPECT_TRUE(ladder->DoesRQSatisfyCurrentZone(451));
    // Lists of prizes that don't fit the rungs give way to the single ones, which need a limit.
    EXPECT_EQ(Ladder(R"({"zoneSize": 3, "prizes": [{"prizeType": 1, "prizeValue": "5"}]})")->m_ladderData.m_finalPrize,
              nullptr);

    // Keep each patch well-formed JSON, because a syntax error would throw as well and hide the
    // refusal that is meant. All entries are spelled as std::string since a braced list in a loop
    // needs a single type, and the first one is already a joined string.
    for (std::string broken :
         {std::string(R"({"opponents": )") + LadderDebugPayloads::cardRecordsJson + "}",
          std::string(R"({"category": "none"})"), std::string(R"({"zoneSize": -1})"),
          std::string(R"({"zoneFlexibleCriteria": [{"flexibleCriterias": [{"filteringQueryString": "[\"a\"]"}]}]})")}) {
        EXPECT_ANY_THROW(Ladder(broken)) << broken;
    }
}

TEST_F(LadderRulesTest, ClaimLimitsSayWhatIsLeftToWin) {
    std::shared_ptr<LadderGL> ladder = Ladder();
    EXPECT_EQ(ladder->PlayableRounds(), 5);
    Climb(*ladder, 1, {2});
    EXPECT_EQ(ladder->GetLadderPrizesForRungWin(0, 1).size(), 2u);
    EXPECT_EQ(ladder->GetLadderPrizesForRungWin(0, 3).size(), 1u);
    EXPECT_EQ(ladder->PlayableRounds(), 1);  // the garage lacks the cards that the next rung requires
    // Three wins use up round 0, while four wins on round 2 still leave six replays, ten together.
    Climb(*ladder, 3, {3, 1, 4});
    EXPECT_TRUE(LadderUtils::IsLadderRoundFullyClaimed(*ladder, 0));
    EXPECT_TRUE(LadderUtils::IsLadderRoundPlayable(*ladder, 2));
    EXPECT_EQ(ladder->RemainingReplaysForRound(2), 6);
    // A current rung of 4 equals the sample's m_numRungs, yet the ladder does not count as beaten,
    // in keeping with the five playable rounds at the start.
    Climb(*ladder, 4, {3, 1, 4, 1});
    EXPECT_FALSE(ladder->HasPlayerBeatenLadder());

    // The test gives the player none of the demanded item, so no round is playable, where the
    // plain sample offers five.
    auto withEntry = Ladder(R"({"inventoryItemRequirement": "0f40f95a-9c75-4608-808d-47bb6fe9469d",
                                "inventoryItemAmount": 1, "inventoryItemConsumed": true})");
    EXPECT_EQ(withEntry->PlayableRounds(), 0);
}

TEST_F(LadderRulesTest, RequirementsAreJoinedByTheirConditions) {
    struct Case {
        std::string list;  // a letter for each requirement, a capital one if it is met
        bool byFirst, byEach;
    };
    // By the first condition alone, "AoAA" asks for all four and fails on the unmet one. With each
    // condition joining its requirement to the next, the unmet one is paired by "or" with the met
    // one after it, and the list passes. "oaA" goes the other way: one met requirement is enough
    // for the first evaluator but not for the second.
    for (const auto& [list, byFirst, byEach] : {Case{"oA", true, true},
                                                {"Ao", false, false},
                                                {"AO", true, true},
                                                {"AoAA", false, true},
                                                {"OaA", true, true},
                                                {"oaA", true, false}}) {
        LadderRequirements requirements;
        for (char letter : list) {
            LadderRequirementDto record;
            record.condition = std::tolower(letter) == 'o';
            record.conditionMet = std::isupper(letter);
            requirements.push_back(std::make_shared<LadderRequirementData>(record, nullptr));
        }
        EXPECT_EQ(SingleConditionTypeListEvaluator(requirements).Evaluate(), byFirst) << list;
        EXPECT_EQ(ListListEvaluator(requirements).Evaluate(), byEach) << list;
    }
}

TEST_F(LadderRulesTest, ARuleIsCountedAsLongAsAnyLadderHasIt) {
    Give(gifts::Cards(40));
    Restart();
    const std::string rule = R"("drivetype"="RWD")";
    LadderFlexibleCriteriaResultsCache counts(*Game::Find<ICardFilteringManager>());
    counts.Build(*Game::Find<IPlayerDeckService>(), {Ladder(), Ladder()});
    // The ladder handed in is a fresh one made from the same sample, so the cache has to recognise
    // the rule by its content and not by the object. Two ladders brought the rule in, hence it
    // takes two removals until its count drops to 0, although the deck stays the same.
    counts.RemoveCriteria(*Ladder());
    EXPECT_GT(counts.GetCardCount(rule), 3);
    counts.RemoveCriteria(*Ladder());
    EXPECT_EQ(counts.GetCardCount(rule), 0);
}

TEST_F(LadderRulesTest, AGroupIsCountedAgainWhenTheGarageClosesOnAChangedDeck) {
    const GUID classics("ea8e6856-69bb-5292-bdfd-9bb3f26af32c");
    auto ladder = Ladder(R"({"zoneEligibility": [{"eligibilityCardsRequired": 2, "eligibilityCardGroupId": ")" +
                         classics.ToString() + R"("}]})");
    LadderCardGroupResultsCache counts(*Game::CardGroupList());
    counts.Build(*Game::Find<IPlayerDeckService>(), {ladder});
    EXPECT_FALSE(ladder->DoesMeetZoneEligibilityCriteria(0, counts));

    Give(gifts::Cards(339));
    Game::Find<INetworkSyncService>()->StartLogin("null");
    Wait(10s);
    // The new cards are in the deck by now, but the cache still answers with the counts from
    // Build(). Only the event below makes it count again.
    EXPECT_FALSE(ladder->DoesMeetZoneEligibilityCriteria(0, counts));
    Route(GameEventCode::Garage_Close);
    EXPECT_TRUE(ladder->DoesMeetZoneEligibilityCriteria(0, counts));
}

TEST_F(LadderRulesTest, APurchaseIsReportedInWholeMinutes) {
    LadderAttemptsBuyAnalytic purchase(*Ladder(), 100, DateTime::Of(2124, 1, 2, 8, 29, 30), nullptr);
    // Copied into a map so that a missing entry reads as an empty string and fails its comparison.
    // A time that has run out is sent as a negative number of minutes, not as 0.
    std::map<std::string, std::string> sent(purchase.Entries().begin(), purchase.Entries().end());
    EXPECT_EQ(sent["TicketRegenTime"], "90");
    EXPECT_EQ(sent["TimeRemaining"], "-1350");
    EXPECT_EQ(sent["LadderName"], "None - Sample");
}

}  // namespace
}  // namespace gridlane
