/*
 * Decides which ladders are listed and which rungs are worth playing, from the ladder's data, the
 * player's progress and the feature switches. The functions keep no state, so the time, level and
 * deck come from the caller.
 */
#include "match/ladders/ladder_utils.h"

#include "contracts/player/i_player_deck_service.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

// At 09:00 the last refresh is yesterday's at 10:00; at exactly 10:00 it is already today's.
DateTime LadderAttempts::PreviousRefresh(DateTime now) {
    DateTime today = now.Date() + TimeSpan::FromHours(kDailyTimeForAttemptsRefresh);
    return today <= now ? today : today - TimeSpan::FromDays(1);
}

// The next rung counts even without a prize, while rungs above it never do.
bool LadderUtils::IsLadderRoundPlayable(const LadderGL& ladder, int round) {
    int next = ladder.m_playerData.m_numOpponentsBeaten;
    return round == next || (round < next && ladder.HasPrizesAvailableForRound(round));
}

bool LadderUtils::IsLadderRoundFullyClaimed(const LadderGL& ladder, int round) {
    return round < ladder.m_playerData.m_numOpponentsBeaten && !ladder.HasPrizesAvailableForRound(round);
}

bool LadderUtils::IsAPlayableLadder(const LadderGL& ladder, int level, DateTime now, const IPlayerDeckService& deck) {
    bool isOnOffer = ladder.m_ladderData.m_isUsingAttemptsSystemFlag && !ladder.m_ladderData.IsFinished(now) &&
                     IsStartedOrInsidePreviewTime(ladder, now) && IsKillSwitchLegal(ladder) && ladder.IsRevealed();
    // A player who has already started the ladder keeps seeing it, whatever their level or cars;
    // the conditions for entry apply only to newcomers.
    return isOnOffer && (IsUserPlaying(ladder) ||
                         (IsWithinRQLevelRequirements(ladder, level) && HasPrizeCarRequirements(ladder, deck)));
}

bool LadderUtils::IsWithinRQLevelRequirements(const LadderGL& ladder, int level) {
    return ladder.m_ladderData.m_minRQ <= level && level <= ladder.m_ladderData.m_maxRQ;
}

bool LadderUtils::IsStartedOrInsidePreviewTime(const LadderGL& ladder, DateTime now) {
    return ladder.m_ladderData.GetTimeToStart(now).Days() < kLadderDisplayInAdvanceDaysValue;
}

bool LadderUtils::IsKillSwitchLegal(const LadderGL& ladder) {
    const LadderData& data = ladder.m_ladderData;
    // A switched-off feature hides only the ladders that use it.
    bool needsReplays = data.m_isUsingMultiClaimPrizes || data.m_isUsingMultiplePrizes;
    return (!needsReplays || FeatureSetManager::ChallengesV3_Replayability()) &&
           (!data.m_isUsingLockHideRequirements || FeatureSetManager::ChallengeLocks());
}

bool LadderUtils::HasPrizeCarRequirements(const LadderGL& ladder, const IPlayerDeckService& deck) {
    const GUID& car = ladder.m_ladderData.m_prizeCardEntryRequirement;
    // The flag works both ways: true demands that the deck service reports the car, false that it
    // doesn't. Without a valid GUID there is no condition.
    return !car.IsValid() || deck.HasHadPrizeCardWithGuid(car) == ladder.m_ladderData.m_requirePrizeCard;
}

}  // namespace gridlane
