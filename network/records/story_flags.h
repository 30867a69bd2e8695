// A tutorial story's flag in the record of all of them.
#pragma once

#include <span>

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/ftue_records.h"

namespace gridlane {

/// In the order of their values, without None.
std::span<const TutorialStory> AllStories();
/// The field of the story's name. Not for None.
std::shared_ptr<FtueFlagDto> FtueProgressDto::* FlagOf(TutorialStory story);
TutorialStoryState StateIn(const FtueProgressDto& progress, TutorialStory story);

}  // namespace gridlane
