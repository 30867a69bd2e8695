// Saves a store of settings while the game goes on.
#pragma once

#include <future>

#include "platform/prefs.h"

namespace gridlane {

/// A worker writes what has changed, because no frame may wait for the disk. If that fails, it is tried again a little
/// later.
class PrefsSaver {
public:
    explicit PrefsSaver(Prefs& prefs) : m_prefs(prefs) {}
    PrefsSaver(const PrefsSaver&) = delete;
    ~PrefsSaver() { AwaitWorker(); }

    /// Call it in each frame, after everything that may change a setting.
    void SaveChanges();
    /// Saves at once what isn't saved yet. Call it at the end.
    void Finish();

private:
    void AwaitWorker();

    Prefs& m_prefs;
    std::future<bool> m_saving;
    double m_nextAttemptAt = 0;
};

}  // namespace gridlane
