/*
 * Registers the progression sheets under their names while the program starts, and turns the names
 * of enum values in their cells into those values. The setters are named in the COLUMNS of the
 * rows, so they run for the cells of their column.
 */
#include "server/progression/progression_sheets.h"

#include "engine/core/format.h"
#include "foundation/sheets/design_sheets.h"

namespace gridlane {

namespace {

// The chain stops at the first registration that returns false, and later sheets are then not
// registered.
const bool s_sheets = RegisterSheet<ProgressionSheet<MilestoneTierRow>>("MilestoneTiers") &&
                      RegisterSheet<ProgressionSheet<MilestoneGoalRow>>("MilestoneGoals") &&
                      RegisterSheet<ProgressionSheet<DailyGiftRow>>("DailyGifts") &&
                      RegisterSheet<ProgressionSheet<ItemLeaderboardRow>>("ItemLeaderboards") &&
                      RegisterSheet<ProgressionSheet<AchievementTrackRow>>("AchievementTracks") &&
                      RegisterSheet<ProgressionSheet<AchievementGoalRow>>("AchievementGoals") &&
                      RegisterSheet<ProgressionSheet<AchievementLevelRow>>("AchievementLevels");

// An unknown name throws instead of leaving the default, so a typing error in a sheet is noticed
// when it is read.
template <class Enum>
Enum Named(std::string_view cell) {
    std::optional<int64_t> value = TypeOf<Enum>().ValueOf(cell);
    if (!value) {
        throw FormatError("There is no " + TypeOf<Enum>().Name() + " of that name");
    }
    return static_cast<Enum>(*value);
}

}  // namespace

void PrizeRow::SetPrizeType(std::string_view cell) {
    prizeType = Named<PrizeType>(cell);
}

void AchievementTrackRow::SetType(std::string_view cell) {
    type = Named<AchievementsTrackType>(cell);
}

void AchievementGoalRow::SetType(std::string_view cell) {
    type = Named<ObjectiveType>(cell);
}

void MilestoneGoalRow::SetType(std::string_view cell) {
    type = Named<ObjectiveType>(cell);
}

}  // namespace gridlane
