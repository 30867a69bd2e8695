// Does something once, after a while.
#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace engine {

/// Calls `call` after so many seconds of game time. This is a routine of `host`: it ends with it, and can be stopped by
/// the handle that is returned.
inline Started CallLater(Component& host, double seconds, std::function<void()> call) {
    return host.StartRoutine([seconds, call = std::move(call)]() -> Routine {
        AWAIT(Seconds(seconds));
        call();
    });
}

}  // namespace engine
