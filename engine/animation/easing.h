// How a movement gathers speed and comes to rest.
#pragma once

#include "engine/core/enum_type.h"

namespace engine {

/// Templates and stored settings may name a curve by its number, so the order must not change.
// clang-format off
NAMED_ENUM(EaseCurve, int,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    Linear, Spring,
    InBounce, OutBounce, InOutBounce,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic)
// clang-format on

/// How much of the movement is done after a share of its time. It leads from 0 to 1; some curves leave that range in
/// between.
float Ease(EaseCurve curve, float share);

}  // namespace engine
