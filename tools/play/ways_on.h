// Finds the touches that lead deeper into the game, which a person sees at a glance but chance hardly ever hits.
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

/// What a guide points at; without a guide, the cards that a hand or a race lacks, and the buttons that play, claim and
/// agree. Nothing here needs to exist or to succeed, unlike the steps of a journey.
std::vector<WayOn> WaysOn(const Sight& sight);

}  // namespace gridlane
