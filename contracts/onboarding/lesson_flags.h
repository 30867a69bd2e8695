// The lessons that others ask about, and what a lesson keeps shut.
#pragma once

namespace gridlane {

namespace LessonFlag {
inline constexpr const char* kDragAndTwisty = "ftue_drag_and_twisty";
inline constexpr const char* kRarity = "ftue_rarity";
inline constexpr const char* kFinalPrize = "ftue_final_prize";
inline constexpr const char* kUnlockMultiplayer = "unlock_multiplayer";
inline constexpr const char* kAchievements = "FTUE_OnboardingAchievements";
}  // namespace LessonFlag

/// Until it is passed, a lesson holds back the match of the campaign that it opens, and all later ones. Matches are
/// counted from 0; a lesson that opens none has -1.
constexpr bool HoldsBackCampaignMatch(int matchOpenedByLesson, int match) {
    return matchOpenedByLesson >= 0 && matchOpenedByLesson <= match;
}

}  // namespace gridlane
