// Some stories come by themselves and take the player home. Not from everywhere.
#pragma once

namespace gridlane {

class IScreenManager;

/// Not before the first screen has been left, which would come to lie between home and the story. Nor on the way
/// through a match: the player would lose their ticket, or never learn how it has ended.
bool MayStoryInterrupt(const IScreenManager& screens);

}  // namespace gridlane
