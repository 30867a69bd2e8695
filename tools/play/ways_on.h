// What a person sees at a glance and chance hardly ever hits: the touch that leads deeper into the game.
#pragma once

#include <optional>
#include <vector>

#include "tools/play/sight.h"

namespace gridlane {

/// A tap, or a drag. Places are in pixels.
struct WayOn {
    glm::vec2 place;
    std::optional<glm::vec2> dropAt{};
};

/// What a guide points at, or else the cards that a hand or a race lacks, and the buttons that play, claim and agree.
/// Unlike a journey's steps it asks for nothing: none of them need be there, and none need succeed.
std::vector<WayOn> WaysOn(const Sight& sight);

}  // namespace gridlane
