// What the analytics services have heard of a journey, as their files tell it.
#pragma once

#include <string>
#include <vector>

#include "engine/core/json.h"

namespace gridlane {

/// All of a service's file, once what still waited is written: "product", "attribution", "web"...
std::vector<Json> LinesOf(const std::string& service);
/// The parameters of each event of that name.
std::vector<Json> Reported(const std::string& event, const std::string& service = "product");
/// Of the last one. Raises when there is none.
Json LastReported(const std::string& event, const std::string& service = "product");
/// The names of its events, in their order; "UserUpdate" for each snapshot of the player.
std::vector<std::string> StoryOf(const std::string& service = "product");
/// All properties of the player, each as it was last told.
Json UserProperties();

}  // namespace gridlane
