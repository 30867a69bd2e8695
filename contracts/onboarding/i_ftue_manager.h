// The lessons that lead a new player through the game.
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "foundation/injectable.h"

namespace gridlane {

class FtueData;
class FtueLesson;
class FtueLessonData;
class FtueMatchData;
class LocationData;

class IFtueManager : public IInjectable {
public:
    /// Lessons in two parts: no popup comes between these.
    static constexpr std::pair<const char*, const char*> kTwoPartLessonIDsTupleList[] = {
        {"ftue_upgrade_part_1", "ftue_upgrade_part_2"}};
    // Flags to be asked with IsTutorialFlagLessonComplete.
    static constexpr const char* kLessonIdUnlockingAchievementsOnboarding = "ftue_drag_and_twisty";
    static constexpr const char* kLessonIdUnlockingStarterOffer = "unlock_multiplayer";
    static constexpr const char* kLessonIdStarterOfferTriggerFinishUpgradeFuseLessons = "ftue_upgrade_part_2";
    /// What these flags unlock comes after the first lesson or, if achievements are taught, after that lesson. The
    /// manager sets them.
    static inline const char* LessonIdUnlockingDailyRewards = "ftue_drag_and_twisty";
    static inline const char* LessonIdUnlockingInterstitials = "ftue_drag_and_twisty";
    static inline const char* LessonIdUnlockingBanners = "ftue_drag_and_twisty";
    static inline const char* LessonIDStarterOfferTriggerFinishFirstLesson = "ftue_drag_and_twisty";

    /// A lesson reports that its trigger has occurred; the manager decides whether it runs.
    virtual void OnLessonStartConditionFullfilled(const std::shared_ptr<FtueLesson>& lesson) = 0;
    virtual void OnLessonCompleted(const std::shared_ptr<FtueLesson>& lesson) = 0;
    virtual void SetFtueData(const std::shared_ptr<FtueData>& ftueData) = 0;
    /// The lesson with that flag. To open its match, enter the first-time mode with it.
    virtual std::shared_ptr<FtueLesson> GetNavigationData(const std::string& flagId) const = 0;
    /// While the lessons are off, all of them count as complete.
    virtual bool IsLessonComplete(const std::string& lessonId) const = 0;
    virtual bool IsTutorialFlagLessonComplete(const std::string& tutorialFlag) const = 0;
    /// `matchIndex` counts the matches of the whole campaign from 0. `reason` receives the explanation in the player's
    /// language, or becomes empty.
    virtual bool IsCampaignMatchLocked(int matchIndex, std::string& reason) const = 0;
    virtual bool IsCampaignLocationLocked(const LocationData& location) const = 0;
    virtual bool IsLessonLocked(const std::string& lessonId, std::string& reason) const = 0;
    virtual std::shared_ptr<FtueMatchData> GetMatchData(const FtueLessonData& lessonData) const = 0;
    virtual std::shared_ptr<FtueMatchData> GetCurrentCampaignMatchData() const = 0;
    virtual float GetCampaignProgress() const = 0;  // 0..1
    virtual bool IsMultiplayerUnlocked() const = 0;
    /// Whether the player's path uses the new lessons. It doesn't check whether the feature is on.
    virtual bool IsUsingNewFtue() const = 0;
    virtual bool HasFtuePath() const = 0;
    virtual bool IsLessonInProgress() const = 0;
};

}  // namespace gridlane
