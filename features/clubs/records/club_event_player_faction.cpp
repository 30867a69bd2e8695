#include "features/clubs/records/club_event_player_faction.h"

#include "contracts/game/game.h"
#include "foundation/log/debug_utils.h"
#include "network/records/club_records.h"
#include "platform/time/date_time_json.h"

namespace gridlane {

namespace {

float GetMultiplierValue(const Json& value, float defaultValue) {
    return value.is_number() ? value.get<float>() : defaultValue;
}

}  // namespace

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

ClubEventPlayerFaction ClubEventPlayerFaction::CreateFromServerData(const Json& data) {
    ClubEventPlayerFaction faction;
    try {
        if (const Json& id = data.at("factionId"); id.is_string()) {
            faction.m_factionGuid = GUID(id.get<std::string>());
        }
        data.at("factionPoints").get_to(faction.m_factionPoints);
        data.at("dailyFactionPoints").get_to(faction.m_dailyFactionPoints);
        data.at("lastDailyFactionPointsReset").get_to(faction.m_lastDailyFactionPointsReset);
        data.at("multiplierExpiryDateTime").get_to(faction.m_clubRewardMultiplierExpiryDateTime);
        faction.m_clubRewardMultiplierForSoftCurrency =
            GetMultiplierValue(data.at("clubRewardMultiplierForSoftCurrency1"), -1);
        faction.m_clubRewardMultiplierForClubXP = GetMultiplierValue(data.at("clubRewardMultiplierForClubXP"), -1);
        faction.m_isValid = true;
    } catch (const std::exception& error) {
        DebugUtils::LogErrorFromStatic(std::string("[ClubEventPlayerFaction]::CreateFromServerData - There was a "
                                                   "problem getting a variable from the server data. Error message: ") +
                                       error.what());
    }
    return faction;
}

bool ClubEventPlayerFaction::HasBoughtClubRewardMultiplier() const {
    return m_clubRewardMultiplierExpiryDateTime > Game::ServerTime();
}

int ClubEventPlayerFaction::PointsOfToday() const {
    return m_lastDailyFactionPointsReset >= Game::ServerTime().Date() ? m_dailyFactionPoints : 0;
}

}  // namespace gridlane
