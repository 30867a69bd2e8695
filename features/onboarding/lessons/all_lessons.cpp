/*
 * Maps each tutorial flag to a function that builds its lesson, so that no lesson exists before it
 * is asked for. Lessons that differ only in popup, summary and texts share one class and get these
 * as constructor arguments. A new lesson needs an entry in the table here, or its flag yields
 * null.
 */
#include "features/onboarding/lessons/all_lessons.h"

#include <map>

#include "contracts/onboarding/lesson_flags.h"
#include "features/onboarding/lessons/feature_lessons.h"
#include "features/onboarding/lessons/ftue_lesson_upgrade_part_2.h"
#include "features/onboarding/lessons/hand_lessons.h"
#include "features/onboarding/lessons/match_lessons.h"
#include "features/onboarding/lessons/prize_lessons.h"
#include "features/onboarding/lessons/race_lessons.h"

namespace gridlane {

namespace {

using Maker = std::function<std::shared_ptr<FtueLesson>()>;

template <class Lesson, class... Arguments>
Maker A(Arguments... arguments) {
    // The arguments are captured by copy, because the maker outlives this call and may run many
    // times. String literals arrive as plain pointers, which stay valid for the whole run.
    return [=] { return std::make_shared<Lesson>(arguments...); };
}
using Keys = std::vector<std::string>;

}  // namespace

std::shared_ptr<FtueLesson> MakeLesson(const std::string& tutorialFlag) {
    // Built on the first call and kept from then on. Flags must match exactly, including upper and
    // lower case, and must be unique: of two entries with the same flag, one would be dropped
    // silently.
    static const std::map<std::string, Maker> kLessons = {
        {"ftue_intro_pack", A<FtueLessonChooseYourPack>()},
        {LessonFlag::kDragAndTwisty, A<FtueLessonDragAndTwisty>()},
        {"ftue_upgrade_part_1", A<FtueLessonUpgradePart1>()},
        {"ftue_upgrade_part_2", A<FtueLessonUpgradePart2>()},
        {"ftue_off_road",
         A<FtueLessonSimpleMatch>("FtuePopupOffRoadMatch", "FTUELessonSummaryPopup_03",
                                  Keys{"GUIDE_OFF_ROAD_DIRT", "GUIDE_OFF_ROAD_FOREST", "GUIDE_OFF_ROAD_ASPHALT"})},
        {"ftue_weather_conditions",
         A<FtueLessonSimpleMatch>("FtuePopupWetWetSurfacesMatch", "FTUELessonSummaryPopup_04",
                                  Keys{"GUIDE_WEATHER_TYRES", "GUIDE_WEATHER_SLICKS"})},
        {"ftue_ground_clearance", A<FtueLessonGroundClearance>()},
        {"ftue_weight", A<FtueLessonSimpleMatch>("FtuePopupCarWeightMatch", "FTUELessonSummaryPopup_06",
                                                 Keys{"GUIDE_WEIGHT_BENDS", "GUIDE_WEIGHT_HILL"})},
        {LessonFlag::kRarity,
         A<FtueLessonSimpleMatch>("FtuePopupRaritiesMatch", "FTUELessonSummaryPopup_07",
                                  Keys{"GUIDE_RARITY_COLOUR", "GUIDE_RARITY_RQ", "GUIDE_RARITY_SNOW"})},
        {LessonFlag::kFinalPrize, A<FtueLessonFinalPrize>()},

        {"ftue_holding_pool", A<FtueLessonHoldingPool>()},
        {"ftue_multiple_requirements", A<FtueLessonMultipleRequirements>()},
        {"ftue_car_selection", A<FtueLessonCarSelection>()},
        {LessonFlag::kUnlockMultiplayer, A<FtueLessonMultiplayerUnlocker>()},
        {"ftue_skip_accelerate_race", A<FtueLessonSkipAccelerateRace>()},
        {"ftue_skip_match", A<FtueLessonSkipMatch>()},
        {"ftue_uk_4", A<FtueLessonUK4>()},
        {LessonFlag::kAchievements, A<FtueLessonOnboardingAchievements>()},
        {"FTUE_OnboardingCRC", A<FtueLessonOnboardingCRC>()},
    };
    // Found with find, as the table is const and an unknown flag must not add an entry. Each
    // successful call makes a new lesson, so two calls with the same flag share no state.
    auto maker = kLessons.find(tutorialFlag);
    return maker == kLessons.end() ? nullptr : maker->second();
}

}  // namespace gridlane
