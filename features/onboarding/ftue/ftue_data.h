// The lessons that the server has chosen for the player, and how far the player has come in them.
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

    /// Workers make the cards of its lessons; it returns when all are there.
    explicit FtuePath(const RewardedAdConfigDto& config);

    std::string m_id;
    std::string m_name;
    bool m_doUseNewTutorial = false;
    Lessons m_campaignLessons;  // taken one after the other
    Lessons m_onDemandLessons;  // each when its moment comes
};

/// Both raise FormatError for a record without flags, and for a state that doesn't exist.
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

    // Null where the record has none.
    std::shared_ptr<const FtuePath> m_ftuePath;
    std::shared_ptr<const FtueProgress> m_progress;
};

}  // namespace gridlane
