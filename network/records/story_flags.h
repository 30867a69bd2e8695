// Finds the flag of a tutorial story in the record that holds all of them.
#pragma once

#include <span>

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/ftue_records.h"

namespace gridlane {

/// All stories in the order of their values, without None.
std::span<const TutorialStory> AllStories();
/// The field that has the story's name. Must not be called with None.
std::shared_ptr<FtueFlagDto> FtueProgressDto::* FlagOf(TutorialStory story);
TutorialStoryState StateIn(const FtueProgressDto& progress, TutorialStory story);

}  // namespace gridlane
