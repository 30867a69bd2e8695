// Whether the app platform, which brings remote configuration and push messages, works on this device.
#pragma once

#include <functional>

namespace gridlane {

/// This is found out once in a process, for everybody who asks. Phone::hasAppPlatform decides it.
struct FirebaseCheckAndFixDependencies {
    static inline bool m_enableDebugLogs = false;

    /// Calls each callback once, in the order of asking: on another thread, or at once when the answer is known.
    /// Without a callback it only starts the check.
    static void StartDependencyCheck(std::function<void(bool areAvailable)> onComplete);
};

}  // namespace gridlane
