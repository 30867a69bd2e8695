// The scripted player as a beginner, who does what the mentor says.
#pragma once

#include <string>

#include "tools/play/gifts.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace gifts {
/// The lessons of the driving school before that one are passed, and their first prizes taken.
Gift LessonsPassedBefore(std::string flag);
/// One lesson, such as an on-demand one that would get in the way.
Gift LessonPassed(std::string flag);
}  // namespace gifts

/// Whether the driving school has a lesson left.
bool HasLessonsLeft();
/// Whether a lesson or a story tells the player what to do.
bool IsBeingTaught();
/// Waits until the game is at rest and tells what the player is faced with: the screen or popup in front, or the key
/// of what a guide says.
std::string AwaitLessonStep(Journey& journey);
/// Under a guide only what it shows; elsewhere what leads to the next lesson, or on through the campaign.
void TakeLessonStep(Journey& journey);
/// Until that is what the player is faced with.
void FollowLessonsTo(Journey& journey, const std::string& step);

}  // namespace gridlane
