// The outside services that receive data of the player: for adverts, analytics and attribution.
#pragma once

#include <string>
#include <vector>

namespace gridlane {

struct DataProcessor {
    std::string name;        // the name by which the game switches its privacy
    std::string templateId;  // the id by which the consent platform knows it
};

const std::vector<DataProcessor>& DataProcessors();

}  // namespace gridlane
