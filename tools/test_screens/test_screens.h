// The way into the screens on which developers race any two cars.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

/// "TestMatchScreen", "TestFrankenCarsScreen" or "TestMatchRaceScenarioScreen". The game doesn't load them when it
/// starts: each is made when it is first asked for.
void ShowTestScreen(const std::string& name, const Param& parameter = {});

}  // namespace gridlane
