// The two cards head to head, while the track of their race is loaded.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

class UIRaceScenarioIntroScreen : public ScreenBase {};

}  // namespace gridlane
