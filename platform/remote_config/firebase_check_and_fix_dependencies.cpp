/*
 * Gives every caller the result of one check. The first caller starts a worker, later ones queue
 * behind it, and once the result is stored a caller gets it at once on its own thread. One mutex
 * guards result and queue together, so a callback is either queued before the result is stored or
 * finds it there.
 */
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"

#include <mutex>

#include "engine/program/workers.h"
#include "platform/corvex_core.h"
#include "platform/phone.h"

namespace gridlane {

namespace {

struct Check {
    std::mutex mutex;
    std::optional<bool> areAvailable;
    std::vector<std::function<void(bool)>> waiting;  // the first of these has started the check
};
Check s_check;

void Note(const std::string& text) {
    if (FirebaseCheckAndFixDependencies::m_enableDebugLogs) {
        CorvexCore::Log("FirebaseCheckAndFixDependencies " + text);
    }
}

void Complete(bool areAvailable) {
    std::string status = areAvailable ? "Available" : "UnavailableDisabled";
    if (!areAvailable) {
        CorvexCore::LogError("Could not resolve all Firebase dependencies: " + status);
    }
    std::unique_lock lock(s_check.mutex);
    s_check.areAvailable = areAvailable;
    // The queue is taken in the same locked step that stores the result. The lock is released
    // before the callbacks run: one that asks again would otherwise lock a mutex that its own
    // thread holds.
    auto waiting = std::exchange(s_check.waiting, {});
    lock.unlock();
    Note(fmt::format("Dependency check finished with result {}. Number of callbacks to invoke: {}", status,
                     waiting.size()));
    for (const auto& onComplete : waiting) {
        onComplete(areAvailable);
    }
}

}  // namespace

void FirebaseCheckAndFixDependencies::StartDependencyCheck(std::function<void(bool)> onComplete) {
    if (!onComplete) {
        onComplete = [](bool) {};
    }
    std::unique_lock lock(s_check.mutex);
    if (std::optional<bool> areAvailable = s_check.areAvailable) {
        lock.unlock();
        Note("Dependency check complete. Calling callback immediately.");
        onComplete(*areAvailable);
        return;
    }
    s_check.waiting.push_back(std::move(onComplete));
    // Read under the lock, so that a single caller sees 1 and starts the check.
    bool isFirst = s_check.waiting.size() == 1;
    lock.unlock();
    Note(isFirst ? "Starting Firebase dependency check."
                 : "Dependency check started. Storing callback to call when complete.");
    if (isFirst) {
        Workers::Run([areAvailable = Phone::Current().hasAppPlatform] { Complete(areAvailable); });
    }
}

}  // namespace gridlane
