// One-time callbacks (an answer, a loaded object, a popup's closing) come even when the object that asked is gone.
// Those that are made here then do nothing.
#pragma once

#include <functional>

#include "engine/core/object.h"

namespace engine {

namespace detail {
template <class Function, class... A>
void CallWithAllOrNothing(Function& function, A&&... arguments) {
    if constexpr (std::invocable<Function&, A...>) {
        function(std::forward<A>(arguments)...);
    } else {
        function();
    }
}
}  // namespace detail

/// Makes a callback that does nothing once its owner is gone. The function takes all arguments of the call, or none.
///
///     WhileAlive(this, &Garage::OnLoaded)
///     WhileAlive(this, [this, card](bool yes) { ... })
template <std::derived_from<Object> Owner, class Function>
auto WhileAlive(Owner* owner, Function function) {
    if constexpr (std::is_member_function_pointer_v<Function>) {
        return WhileAlive(owner, std::bind_front(function, owner));
    } else {
        return [watched = Ref<const Object>(owner), function = std::move(function)](auto&&... arguments) mutable {
            if (watched) {
                auto keep = watched.Share();  // the call may drop the last hold on a plain owner
                detail::CallWithAllOrNothing(function, std::forward<decltype(arguments)>(arguments)...);
            }
        };
    }
}

}  // namespace engine
