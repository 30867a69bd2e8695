// What the analytics services were told during a journey, read from their files.
#pragma once

#include <string>
#include <vector>

#include "engine/core/json.h"

namespace gridlane {

/// All lines of a service's file, including those that were still waiting to be written. The services are "product",
/// "attribution", "web" and so on.
std::vector<Json> LinesOf(const std::string& service);
/// The parameters of each event of that name.
std::vector<Json> Reported(const std::string& event, const std::string& service = "product");
/// The parameters of the last event of that name. Throws if there was none.
Json LastReported(const std::string& event, const std::string& service = "product");
/// The names of the service's events, in their order; "UserUpdate" for each snapshot of the player.
std::vector<std::string> StoryOf(const std::string& service = "product");
/// All properties of the player, with the last values that were reported.
Json UserProperties();

}  // namespace gridlane
