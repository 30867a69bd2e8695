// A copy of the deck on the device, so that the server needn't send thousands of cards at each start.
#pragma once

#include <future>
#include <unordered_map>

#include "contracts/cards/card_fwd.h"
#include "player/deck/deck_hash.h"

namespace gridlane {

class Prefs;

/// The deck reports each card that is added, changed or removed, which costs the main thread only the work for that
/// card. A worker thread sorts the records and writes them to the disk. It gets records that never change again.
class DeckCache {
public:
    static constexpr const char* kPrefsName = "Garage";
    static constexpr const char* kPlayerDeckKey = "PlayerDeck";

    /// What an earlier run has stored.
    struct Stored {
        std::string hash = kNoDeckHash;
        OptionalRecords<CardRecordDto> cards{};  // in the form in which the server sends them
    };

    /// Saves all changes first.
    ~DeckCache();

    /// Reads on a worker thread. If the cache is damaged, the future throws the error.
    std::future<Stored> Read();

    void Note(const CardRecord& card);
    void Forget(const GUID& card);
    void ForgetAll();

    /// Call it once a frame. Only one save runs at a time, and all changes made meanwhile go into the next one. An
    /// empty deck isn't saved, so the stored one stays.
    void Update();
    /// Waits until everything is on the disk.
    void Flush();
    /// Called when the player deletes the saved game.
    void Delete();

    /// Logs each line in which the server's cards, written as text, differ from the stored ones. Does nothing if none
    /// are stored.
    void LogDifferences(RecordList<CardRecordDto> serverDeck);

private:
    std::shared_ptr<Prefs> Store();
    void WaitForSave();

    std::shared_ptr<Prefs> m_prefs;  // null until it is first needed
    std::unordered_map<GUID, std::shared_ptr<CardRecordDeckHashDto>> m_cards;
    std::future<void> m_currentTask;
    bool m_needsAnotherSave = false;
};

}  // namespace gridlane
