// Whether the app platform, which brings remote configuration and push messages, works on this device.
#pragma once

#include <functional>

namespace gridlane {

/// Found out once in a process, for all who ask. Phone::hasAppPlatform decides.
struct FirebaseCheckAndFixDependencies {
    static inline bool m_enableDebugLogs = false;

    /// Each is called once, in the order of asking: on another thread, or at once when the answer is known.
    /// Without a callback it only starts the check.
    static void StartDependencyCheck(std::function<void(bool areAvailable)> onComplete);
};

}  // namespace gridlane
