/*
 * Keeps at most one background save going: a frame starts it when the store is dirty, and a later
 * frame collects its result. A failure holds the next attempt back for five seconds.
 */
#include "platform/prefs_saver.h"

#include "engine/program/clock.h"
#include "engine/program/workers.h"

namespace gridlane {

void PrefsSaver::SaveChanges() {
    constexpr double kPauseAfterFailure = 5;
    if (m_saving.valid()) {
        if (!Workers::IsDone(m_saving)) {
            return;
        }
        m_nextAttemptAt = m_saving.get() ? 0 : Clock::RealTime() + kPauseAfterFailure;
    }
    if (m_prefs.Dirty() && Clock::RealTime() >= m_nextAttemptAt) {
        m_saving = Workers::Run([&prefs = m_prefs] { return prefs.Save(); });
    }
}

void PrefsSaver::AwaitWorker() {
    if (m_saving.valid()) {
        m_saving.wait();
    }
}

// Waits first, so that the check for changes sees how the worker's save ended.
void PrefsSaver::Finish() {
    AwaitWorker();
    if (m_prefs.Dirty()) {
        m_prefs.Save();
    }
}

}  // namespace gridlane
