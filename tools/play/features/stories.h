// The scripted player under the overlay of a tutorial story.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "tools/play/gifts.h"
#include "tools/play/sight.h"

namespace gridlane {

class TutorialOverlayBase;

namespace gifts {

/// All stories are completed except these.
Gift StoriesToldBut(std::vector<TutorialStory> untold = {});

}  // namespace gifts

/// The overlay of the screen or popup in front; null if it neither says anything nor takes all touches.
Ref<TutorialOverlayBase> LeadingOverlay();
/// What to tap of a thing that a guide points at: its middle may lie between two buttons, and then any will do.
SceneObject& ButtonIn(const Sight& sight, SceneObject& target);

}  // namespace gridlane
