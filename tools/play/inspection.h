// Finds what no player should ever see on a screen.
#pragma once

#include "tools/play/sight.h"

namespace gridlane {

struct Blemish {
    Ref<SceneObject> object;
    std::string text;  // what is wrong, with the object's path
};

/// Finds language keys, unfilled places in texts and missing pictures; texts that are cut off or run out of their
/// panel; controls whose middle can't be hit; and the plain layout that stands in for a missing one.
std::vector<Blemish> Inspect(const Sight& sight);

}  // namespace gridlane
