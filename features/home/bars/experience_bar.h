// The bar in the top bar that shows how far the player is on the way to the next level.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

/// Moves to its new value. After a new level it first runs to its end, and then starts again from the beginning.
class ExperienceBar {
public:
    /// `share` is a share of the bar. Returns whether the bar has to run to its end first; until then it shows the old
    /// level. The very first share is shown at once.
    bool FillTo(Image& fill, float share);
    /// A new level has been reached, also if it begins with more experience than the bar shows.
    void RunToEnd() { m_runsToEnd = !m_isFirst; }
    /// Moves on, by `longestStep` at most. Returns whether the new level begins.
    bool Step(Image& fill, float longestStep);

private:
    float m_target = 0;
    bool m_runsToEnd = false;
    bool m_isFirst = true;
};

}  // namespace gridlane
