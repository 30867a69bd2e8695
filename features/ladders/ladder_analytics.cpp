/*
 * Builds and sends the reports about ladders. A purchase of attempts becomes an object that goes
 * straight to the analytics service, while a claimed prize is routed as an event with a payload.
 * The requirement reports are only built here; the caller routes them. Numbers are written as text
 * throughout, and a value that doesn't apply gets a placeholder or an empty text, so its key is
 * still there.
 */
#include "features/ladders/ladder_analytics.h"

#include <cmath>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/analytics/slots_received_analytic.h"
#include "contracts/game/game.h"
#include "features/analytics/collector/stats_keys.h"
#include "foundation/events/event_router.h"
#include "match/ladders/ladder_utils.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/prefs.h"

namespace gridlane {

namespace {

// Rounds down, also below zero: 90 seconds give "1", but 30 seconds in the past give "-1", where a
// plain cast would give 0.
std::string WholeMinutes(TimeSpan span) {
    return std::to_string(static_cast<int64_t>(std::floor(span.TotalMinutes())));
}

std::string LadderFCAnalyticName(const LadderGL& ladder) {
    std::string name = ladder.GetMatchFlexibleAnalyticNameString(ladder.CurrentZoneIndex());
    // The condition covers both parts: the name counts only if the flag is set and the name isn't
    // empty.
    return ladder.m_ladderData.m_isFlexibleCriteriaFlag && !name.empty() ? name : "None";
}

int NumberOfMatches(const LadderGL& ladder, const Prefs* stats) {
    // Without counters, or for a ladder that has none yet, the number is 0.
    return stats ? stats->GetInt(stats::NumMatches(ladder.Id()), 0) : 0;
}

}  // namespace

// Both times are measured from the same `now`, so they agree with each other. AttemptsBought is
// the ladder's maximum, whatever the player had left.
LadderAttemptsBuyAnalytic::LadderAttemptsBuyAnalytic(const LadderGL& ladder, int gold, DateTime now, const Prefs* stats)
    : PlainAnalytic("Attempt.Purchase", {{"CurrencyCost", std::to_string(gold)},
                                         {"CurrencyType", "Gold"},
                                         {"EventCriteria0", LadderFCAnalyticName(ladder)},
                                         {"LadderName", ladder.GetCategoryAndLadderAnalyticNameString()},
                                         {"NumberOfMatches", std::to_string(NumberOfMatches(ladder, stats))},
                                         {"TicketRegenTime", WholeMinutes(LadderAttempts::NextRefresh(now) - now)},
                                         {"TimeRemaining", WholeMinutes(ladder.m_ladderData.GetTimeLeft(now))},
                                         {"AttemptsBought", std::to_string(ladder.m_ladderData.m_maxAttempts)}}) {}

std::shared_ptr<LadderRequirementAnalytic> LadderRequirementAnalytic::RequirementPopup(const std::string& ladderName,
                                                                                       int round) {
    return std::make_shared<LadderRequirementAnalytic>(
        "Requirements.Popup",
        GenericAnalyticDataPackage{{"ChallengeName", ladderName}, {"RoundNumber", std::to_string(round)}});
}

std::shared_ptr<LadderRequirementAnalytic> LadderRequirementAnalytic::ChallengeLinkPressed(
    const std::string& ladderName, int round) {
    // The tag is the word "null" as text, not a missing value.
    return std::make_shared<LadderRequirementAnalytic>(
        "ChallengeLink.Pressed",
        GenericAnalyticDataPackage{
            {"ChallengeName", ladderName}, {"RoundNumber", std::to_string(round)}, {"Tag", "null"}});
}

void LadderAnalyticHelper::SendAttemptsPurchaseAnalytic(IAnalyticsService& analytics, const LadderGL& ladder,
                                                        int gold) {
    LadderAttemptsBuyAnalytic purchase(ladder, gold, Game::ServerTime(), analytics.Stats().get());
    analytics.SendAnalytic(purchase);
}

void LadderAnalyticHelper::SendLadderClaimPrizeAnalytic(const LadderGL& ladder, const LadderPrize& prize,
                                                        const std::string& name) {
    // Gives the amount only for the prize's own type. A gold prize fills PrizeGold and leaves
    // PrizeCash and PrizeGarageSlots empty.
    auto amountOf = [&](PrizeType type) { return prize.Type() == type ? prize.GetPrizeValueAsString() : ""; };
    std::string ladderName = ladder.GetCategoryAndLadderAnalyticNameString();
    std::string beaten = std::to_string(ladder.m_playerData.m_numOpponentsBeaten);

    AnalyticsPayload payload;
    payload.Add("LadderName", ladderName);
    payload.Add("ChallengeNumber", beaten);
    payload.Add("PrizeCard", prize.IsSingleCardType() ? name : "");
    payload.Add("PrizeCardPack", prize.IsCardPackType() ? name : "");
    payload.Add("PrizeCash", amountOf(PrizeType::Cash));
    payload.Add("PrizeGold", amountOf(PrizeType::Gold));
    payload.Add("PrizeGarageSlots", amountOf(PrizeType::GarageSlots));
    if (FeatureSetManager::ChallengesV3_Replayability()) {
        // The index counts from 0 and rounds from 1, so the prize with index 4 is reported as
        // round 5.
        payload.Add("RoundNumber", std::to_string(prize.Index() + 1));
        payload.Add("LadderProgress", beaten);
    }
    payload.Add("Tag", TagText(ladder.m_ladderData.m_tag));
    Route(AnalyticsEventCode::Ladder_ClaimPrize, std::move(payload));

    // Comes on top of the claim event above, and names the ladder as the source of the slots.
    if (prize.Type() == PrizeType::GarageSlots) {
        Route(AnalyticsEventCode::Generic_Event,
              std::make_shared<SlotsReceivedAnalytic>(prize.GetPrizeValueAsString(), kLadderPrizeSource, ladderName));
    }
}

}  // namespace gridlane
