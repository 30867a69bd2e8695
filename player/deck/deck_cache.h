// The copy of the deck that stays on the device, so that the server needn't send thousands of cards at each start.
#pragma once

#include <future>
#include <unordered_map>

#include "contracts/cards/card_fwd.h"
#include "player/deck/deck_hash.h"

namespace gridlane {

class Prefs;

/// The deck tells it of each card that comes, changes or goes, and that costs the main thread this one card. Sorting,
/// writing and the disk are a worker's, which only sees records that never change again.
class DeckCache {
public:
    static constexpr const char* kPrefsName = "Garage";
    static constexpr const char* kPlayerDeckKey = "PlayerDeck";

    /// What an earlier run has left.
    struct Stored {
        std::string hash = kNoDeckHash;
        OptionalRecords<CardRecordDto> cards{};  // as the server would send them
    };

    /// Saves what is still to be saved.
    ~DeckCache();

    /// On a worker. A damaged cache raises its error from the future.
    std::future<Stored> Read();

    void Note(const CardRecord& card);
    void Forget(const GUID& card);
    void ForgetAll();

    /// Once a frame. One save runs at a time; all that has changed meanwhile makes one more. An empty deck leaves the
    /// cache as it is.
    void Update();
    /// Returns when all is on the disk.
    void Flush();
    /// For a player who deletes the saved game.
    void Delete();

    /// Logs each line in which the server's cards, written out, differ from the stored ones. Nothing without a cache.
    void LogDifferences(RecordList<CardRecordDto> serverDeck);

private:
    std::shared_ptr<Prefs> Store();
    void WaitForSave();

    std::shared_ptr<Prefs> m_prefs;  // once it was needed
    std::unordered_map<GUID, std::shared_ptr<CardRecordDeckHashDto>> m_cards;
    std::future<void> m_currentTask;
    bool m_needsAnotherSave = false;
};

}  // namespace gridlane
