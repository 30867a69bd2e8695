/*
 * Holds the player's standing in a faction and answers the questions about it that depend on the
 * server's clock.
 */
#include "features/clubs/records/club_event_player_faction.h"

#include "contracts/game/game.h"
#include "network/records/club_records.h"
#include "platform/time/date_time_json.h"

namespace gridlane {

// This constructor sets m_isValid; a default-constructed object keeps it false.
ClubEventPlayerFaction::ClubEventPlayerFaction(const FactionPlayerDataDto& record)
    : m_factionGuid(*record.factionId),
      m_factionPoints(record.factionPoints.value()),
      m_dailyFactionPoints(record.dailyFactionPoints.value()),
      m_lastDailyFactionPointsReset(TimeUtils::ParseJavaScriptISODateTimeString(*record.lastDailyFactionPointsReset)),
      m_clubRewardMultiplierExpiryDateTime(
          TimeUtils::ParseJavaScriptISODateTimeString(*record.multiplierExpiryDateTime)),
      m_clubRewardMultiplierForSoftCurrency(record.clubRewardMultiplierForSoftCurrency1.value()),
      m_clubRewardMultiplierForClubXP(record.clubRewardMultiplierForClubXP.value()),
      m_isValid(true) {}

bool ClubEventPlayerFaction::HasBoughtClubRewardMultiplier() const {
    // At the exact moment of expiry the multiplier no longer counts.
    return m_clubRewardMultiplierExpiryDateTime > Game::ServerTime();
}

int ClubEventPlayerFaction::PointsOfToday() const {
    // The stored figure can be from an earlier day. With a reset yesterday at 23:00 and 01:00 now,
    // the reset lies before today's midnight, so the result is 0.
    return m_lastDailyFactionPointsReset >= Game::ServerTime().Date() ? m_dailyFactionPoints : 0;
}

}  // namespace gridlane
