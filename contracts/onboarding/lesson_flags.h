// The lessons that other parts of the game ask about, and what a lesson keeps locked.
#pragma once

namespace gridlane {

namespace LessonFlag {
inline constexpr const char* kDragAndTwisty = "ftue_drag_and_twisty";
inline constexpr const char* kRarity = "ftue_rarity";
inline constexpr const char* kFinalPrize = "ftue_final_prize";
inline constexpr const char* kUnlockMultiplayer = "unlock_multiplayer";
inline constexpr const char* kAchievements = "FTUE_OnboardingAchievements";
}  // namespace LessonFlag

/// Whether a lesson that isn't passed yet keeps a match of the campaign locked: the match that the lesson opens, and
/// all later ones. Matches are counted from 0; a lesson that opens none has -1.
constexpr bool HoldsBackCampaignMatch(int matchOpenedByLesson, int match) {
    return matchOpenedByLesson >= 0 && matchOpenedByLesson <= match;
}

}  // namespace gridlane
