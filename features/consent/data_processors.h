// The outside services that receive the player's data: ad networks, analytics, attribution.
#pragma once

#include <string>
#include <vector>

namespace gridlane {

struct DataProcessor {
    std::string name;        // under which the game switches its privacy
    std::string templateId;  // by which the consent platform knows it
};

const std::vector<DataProcessor>& DataProcessors();

}  // namespace gridlane
