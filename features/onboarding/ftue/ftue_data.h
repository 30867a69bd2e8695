// The lessons that the server has chosen for the player, and how far the player has come in each.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "contracts/onboarding/tutorial_story.h"
#include "features/onboarding/ftue/ftue_lesson_data.h"

namespace gridlane {

struct FtueProgressV2Dto;
struct NewFtueProgressDto;
struct RewardedAdConfigDto;
struct UserFtueProgressDto;

class FtuePath {
public:
    using Lessons = std::vector<std::shared_ptr<const FtueLessonData>>;

    /// The lessons' cards are made on worker threads. The constructor returns when they are complete.
    explicit FtuePath(const RewardedAdConfigDto& config);

    std::string m_id;
    std::string m_name;
    bool m_doUseNewTutorial = false;
    Lessons m_campaignLessons;  // taken one after another
    Lessons m_onDemandLessons;  // each is taken when its moment comes
};

/// Both constructors throw a FormatError when the record has no flags, or names a state that doesn't exist.
class FtueProgress {
public:
    explicit FtueProgress(const NewFtueProgressDto& record);
    explicit FtueProgress(const UserFtueProgressDto& record);

    TutorialStoryState StateOf(const std::string& lessonId) const;

private:
    std::map<std::string, TutorialStoryState> m_flags;
};

class FtueData {
public:
    explicit FtueData(const FtueProgressV2Dto& record);

    // Each is null when the record doesn't have it.
    std::shared_ptr<const FtuePath> m_ftuePath;
    std::shared_ptr<const FtueProgress> m_progress;
};

}  // namespace gridlane
