// Opens the screens on which developers race any two cars.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

/// The name is "TestMatchScreen", "TestFrankenCarsScreen" or "TestMatchRaceScenarioScreen". The game doesn't load these
/// screens at its start; each is created when it is first shown.
void ShowTestScreen(const std::string& name, const Param& parameter = {});

}  // namespace gridlane
