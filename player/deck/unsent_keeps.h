// The cards that the player has kept, but that the server may not know about yet.
#pragma once

#include <vector>

#include "engine/core/guid.h"

namespace gridlane {

/// They are stored at once. Otherwise, if the game is killed while a batch is waiting, the cards would be held again at
/// the next start, and gone a day later.
struct UnsentKeeps {
    struct Keep {
        GUID card{};
        bool isLocked = false;
    };

    static void Note(const Keep& keep);
    /// Call it when the server has answered for the card.
    static void Forget(const GUID& card);
    /// Returns all stored cards, and forgets them.
    static std::vector<Keep> Take();
};

}  // namespace gridlane
