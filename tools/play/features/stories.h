// The scripted player under the overlay of a tutorial story.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "tools/play/gifts.h"

namespace gridlane {

class TutorialOverlayBase;

namespace gifts {

/// All stories are completed but these.
Gift StoriesToldBut(std::vector<TutorialStory> untold = {});

}  // namespace gifts

/// That of the screen or popup in front, while it says something or takes all touches.
Ref<TutorialOverlayBase> LeadingOverlay();

}  // namespace gridlane
