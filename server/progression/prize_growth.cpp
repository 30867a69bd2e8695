/*
 * Scales the amounts of prizes by the level at which the player began the day. The constructor
 * with a time first has OnDay note today's level in the player's LevelOfDay record, unless that is
 * done; the other one reads whatever was noted last. Both store the level as a multiple of the
 * lowest one, from which Cash and Of work out amounts.
 */
#include "server/progression/prize_growth.h"

#include <cmath>

#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/records/root_responses.h"
#include "player/player_default_user_profile.h"
#include "server/players.h"

namespace gridlane {

namespace {

/// Upgrades cost a player of the highest level about eleven times as much as a beginner: 5 to this power.
constexpr double kGrowthOfCash = 1.5;
constexpr int kRoundTo = 50;

struct LevelOfDay : Record {
    OptionalText day;
    std::optional<int32_t> level;

    RECORD(LevelOfDay, Record, day, level)
};
FORMATTERS(LevelOfDay)

ServerPlayer& OnDay(ServerPlayer& player, DateTime now) {
    if (std::string today = now.ToText("yyyy-MM-dd"); player.Get<LevelOfDay>().day != today) {
        // The level is noted once per date, so levelling up during the day doesn't change amounts
        // already shown.
        auto& noted = player.Change<LevelOfDay>();
        noted.day = today;
        noted.level = player.Get<UserDto>().raceQuota;
    }
    return player;
}

}  // namespace

PrizeGrowth::PrizeGrowth(ServerPlayer& player) {
    double first = DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().MinLevel();
    // Without a noted level this gives 0, which is raised to 1, so nobody gets less than a
    // beginner.
    m_level = std::max(player.Get<LevelOfDay>().level.value_or(0) / first, 1.0);
}

PrizeGrowth::PrizeGrowth(ServerPlayer& player, DateTime now) : PrizeGrowth(OnDay(player, now)) {}

int PrizeGrowth::Cash(int forBeginners) const {
    double amount = forBeginners * std::pow(m_level, kGrowthOfCash);
    // With a multiple of 2, 100 becomes 282.8 and is rounded to 300. At 1 the sheet's amount is
    // returned unrounded, so 120 stays 120.
    return m_level > 1 ? static_cast<int>(std::lround(amount / kRoundTo)) * kRoundTo : forBeginners;
}

std::string PrizeGrowth::Of(PrizeType type, const std::string& value) const {
    // Only these two types have their value parsed as a number, because that of others may be a
    // GUID, on which std::stoi could throw.
    return type == PrizeType::Cash             ? std::to_string(Cash(std::stoi(value)))
           : type == PrizeType::FestivalPasses ? std::to_string(std::lround(std::stoi(value) * m_level))
                                               : value;
}

}  // namespace gridlane
