/*
 * Computes races in parallel: RaceAll shares one Batch between helpers on Workers and the calling
 * thread. Each thread draws the next index from m_next, so an entry is raced once and its result
 * lands at the same index. Finish waits until m_done equals the number of entries before it takes
 * the results or the error.
 */
#include "tools/balancing/race_batch.h"

#include <algorithm>
#include <atomic>
#include <thread>

#include "cards/card_record.h"
#include "engine/program/workers.h"
#include "match/races/challenge_data.h"
#include "match/simulation/challenge_resolver_helper.h"

namespace gridlane {

namespace {

/// Shared by all threads. A thread that starts after the last race finds no entry left. It must touch nothing else
/// then, because the results have already been moved out.
class Batch {
public:
    Batch(std::span<const RaceEntry> entries, bool useModifiedBraking)
        : m_entries(entries), m_useModifiedBraking(useModifiedBraking), m_results(entries.size()) {}

    void Race(const std::function<void(size_t done)>& progress) {
        ChallengeResolverHelper solver;
        solver.SetUseModifiedBraking(m_useModifiedBraking);
        for (size_t i; (i = m_next++) < m_entries.size();) {
            try {
                // After a failure the remaining entries are still drawn and counted, only not
                // raced; otherwise Finish would wait forever.
                if (!m_hasFailed) {
                    m_results[i] =
                        solver.CalculateChallengeResult(*m_entries[i].challenge, *m_entries[i].card, nullptr, false);
                }
            } catch (...) {
                // exchange lets only the first failing thread store its error.
                if (!m_hasFailed.exchange(true)) {
                    m_error = std::current_exception();
                }
            }
            // Counted after the result or error is stored, so that Finish reads neither too early.
            size_t done = ++m_done;
            m_done.notify_all();
            if (progress) {
                progress(done);
            }
        }
    }

    std::vector<ChallengeStats> Finish() {
        // wait returns once the count differs from `done`, which may still be short of the total,
        // so it is read again.
        for (size_t done; (done = m_done) < m_results.size();) {
            m_done.wait(done);
        }
        if (m_error) {
            std::rethrow_exception(m_error);
        }
        return std::move(m_results);
    }

private:
    std::span<const RaceEntry> m_entries;
    bool m_useModifiedBraking;
    std::vector<ChallengeStats> m_results;
    std::atomic<size_t> m_next = 0;
    std::atomic<size_t> m_done = 0;
    std::atomic<bool> m_hasFailed = false;
    std::exception_ptr m_error;
};

/// The figures shown on a card are computed when they are first asked for, and that isn't safe on several threads.
void PrepareCard(const RaceEntry& entry) {
    bool asksForTopSpeed =
        std::ranges::any_of(entry.challenge->m_challengeSections, [](const ChallengeData::Section& section) {
            return section.m_targetSpeedHandler == TargetSpeedHandler::GetToTopSpeed;
        });
    if (asksForTopSpeed) {
        entry.card->DisplayStats();
    }
}

}  // namespace

std::vector<ChallengeStats> RaceAll(std::span<const RaceEntry> entries, bool useModifiedBraking,
                                    const std::function<void(size_t done)>& progress) {
    std::ranges::for_each(entries, &PrepareCard);
    auto batch = std::make_shared<Batch>(entries, useModifiedBraking);
    // Starts at 1 because the calling thread races too: 8 cores mean 7 helpers. If the number of
    // cores is unknown, it is 0 and the calling thread does everything.
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) {
        Workers::Run([batch] { batch->Race({}); });
    }
    batch->Race(progress);
    std::vector<ChallengeStats> results = batch->Finish();
    // Helpers may finish the last races after the calling thread's last report.
    if (progress && !entries.empty()) {
        progress(entries.size());
    }
    return results;
}

}  // namespace gridlane
