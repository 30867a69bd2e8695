// Some stories begin by themselves and take the player to the home screen. This says when they may.
#pragma once

namespace gridlane {

class IScreenManager;

/// False until the first screen has been left, because that one would come between the home screen and the story. Also
/// false on the way through a match, because the player would lose their ticket or miss the result.
bool MayStoryInterrupt(const IScreenManager& screens);

}  // namespace gridlane
