#pragma once

#include <memory>
#include <utility>

namespace gridlane {

/// One object for all who ask. It is destroyed when the last of them lets go, so the next game in the same process
/// makes a new one.
template <class T, class... Arguments>
std::shared_ptr<T> SharedWhileHeld(Arguments&&... arguments) {
    static std::weak_ptr<T> s_shared;
    std::shared_ptr<T> shared = s_shared.lock();
    if (!shared) {
        s_shared = shared = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    }
    return shared;
}

}  // namespace gridlane
