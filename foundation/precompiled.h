// What every source file of the game includes first: the headers that most of them need anyway, compiled only once.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/log.h"
#include "engine/core/signal.h"
#include "engine/precompiled.h"
#include "engine/program/clock.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/camera.h"

namespace gridlane {

// The game speaks the engine's words without a prefix.
using namespace engine;

}  // namespace gridlane
