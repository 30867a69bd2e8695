// The cards that the player has kept and of which the server may not have heard yet.
#pragma once

#include <vector>

#include "engine/core/guid.h"

namespace gridlane {

/// They are written down at once: a game that is killed while a batch waits would find them held again, and a day later
/// gone.
struct UnsentKeeps {
    struct Keep {
        GUID card{};
        bool isLocked = false;
    };

    static void Note(const Keep& keep);
    /// The server has answered for it.
    static void Forget(const GUID& card);
    /// Forgets them all.
    static std::vector<Keep> Take();
};

}  // namespace gridlane
