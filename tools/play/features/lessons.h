// The scripted player as a beginner, who does what the mentor says.
#pragma once

#include <string>

#include "tools/play/gifts.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace gifts {
/// All lessons of the driving school before that one are passed, and the first prize of each was chosen.
Gift LessonsPassedBefore(std::string flag);
/// Only that lesson is passed, such as an on-demand one that would get in the way.
Gift LessonPassed(std::string flag);
}  // namespace gifts

/// Whether the driving school has a lesson left.
bool HasLessonsLeft();
/// Whether a lesson or a story tells the player what to do.
bool IsBeingTaught();
/// Waits until the game is at rest, and returns what the player is faced with: the name of the screen or popup in
/// front, or the key of what a guide says.
std::string AwaitLessonStep(Journey& journey);
/// Does the next step. If a guide is shown, that is what it asks for; else it leads to the next lesson, or on through
/// the campaign.
void TakeLessonStep(Journey& journey);
/// Takes such steps until AwaitLessonStep returns `step`.
void FollowLessonsTo(Journey& journey, const std::string& step);

}  // namespace gridlane
