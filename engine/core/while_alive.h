// One-time callbacks (an answer, a loaded object, a popup's closing) come even when whoever asked has gone.
#pragma once

#include <functional>

#include "engine/core/object.h"

namespace engine {

/// A callback that does nothing once its owner is gone. It takes all that it is called with, or nothing of it.
///
///     WhileAlive(this, &Garage::OnLoaded)
///     WhileAlive(this, [this, card](bool yes) { ... })
template <std::derived_from<Object> Owner, class Function>
auto WhileAlive(Owner* owner, Function function) {
    if constexpr (std::is_member_function_pointer_v<Function>) {
        return WhileAlive(owner, std::bind_front(function, owner));
    } else {
        return
            [watched = Ref<const Object>(owner), function = std::move(function)]<class... A>(A&&... arguments) mutable {
                if (!watched) {
                    return;
                }
                auto keep = watched.Share();  // the call may drop the last hold on a plain owner
                if constexpr (std::invocable<Function&, A...>) {
                    function(std::forward<A>(arguments)...);
                } else {
                    function();
                }
            };
    }
}

}  // namespace engine
