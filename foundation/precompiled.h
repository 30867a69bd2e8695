// What every source file of the game sees first.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/log.h"
#include "engine/precompiled.h"

namespace gridlane {

// The game speaks the engine's words without a prefix.
using namespace engine;

}  // namespace gridlane
