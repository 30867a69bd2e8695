/*
 * Keeps a copy of the deck in a preferences store, to be read back together with its hash. Note
 * and Forget change a map in memory and mark it, and Update hands the marked map to a worker, one
 * save at a time. Flush and Delete wait for that worker, so that no save is lost or comes too
 * late.
 */
#include "player/deck/deck_cache.h"

#include <algorithm>
#include <sstream>

#include "cards/card_record.h"
#include "engine/core/json.h"
#include "engine/program/workers.h"
#include "foundation/log/debug_utils.h"
#include "network/formatters/record_formatter.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

DeckCache::Stored ReadStored(const std::string& text, bool withDualLicence) {
    DeckCache::Stored stored;
    if (text.empty()) {
        return stored;
    }
    OptionalRecords<CardRecordDeckHashDto> cards = ReadRecords<CardRecordDeckHashDto>(text);
    // Computed before the loop fills in the two fields, so the hash covers the records as they
    // were stored.
    stored.hash = ComputeDeckHash(*cards, withDualLicence);
    for (const std::shared_ptr<CardRecordDeckHashDto>& card : *cards) {
        // The server has other names for these two fields.
        card->blueprint = card->blueprintComponentId;
        card->availableAt = card->tuneCompletesAt;
    }
    stored.cards.emplace().assign(cards->begin(), cards->end());
    return stored;
}

std::vector<std::string> IndentedLines(const std::string& json) {
    std::vector<std::string> lines;
    std::istringstream text(Json::parse(json, nullptr, false).dump(2));
    for (std::string line; std::getline(text, line);) {
        lines.push_back(line);
    }
    return lines;
}

}  // namespace

DeckCache::~DeckCache() {
    Flush();
}

std::shared_ptr<Prefs> DeckCache::Store() {
    if (!m_prefs) {
        m_prefs = std::make_shared<Prefs>(kPrefsName, true);
        if (CorvexPlayerPrefs::HasKey(kPlayerDeckKey)) {  // older versions stored the deck there
            m_prefs->SetString(kPlayerDeckKey, CorvexPlayerPrefs::GetString(kPlayerDeckKey, ""));
            CorvexPlayerPrefs::DeleteKey(kPlayerDeckKey);
        }
    }
    return m_prefs;
}

std::future<DeckCache::Stored> DeckCache::Read() {
    // The store and the feature setting are fetched on the calling thread. The worker shares
    // ownership of the store, which so outlives the cache if need be.
    return Workers::Run([store = Store(), withDualLicence = FeatureSetManager::DualLicenceCards()] {
        return ReadStored(store->GetString(kPlayerDeckKey, ""), withDualLicence);
    });
}

void DeckCache::Note(const CardRecord& card) {
    m_cards[card.Guid()] = card.CreateCardRecordHashDto();
    m_needsAnotherSave = true;
}

void DeckCache::Forget(const GUID& card) {
    // Keeps a mark that is already set; forgetting an unknown card doesn't cause a save.
    m_needsAnotherSave |= m_cards.erase(card) > 0;
}

void DeckCache::ForgetAll() {
    m_cards.clear();
}

void DeckCache::Update() {
    // While a save is running the mark stays set, so changes made meanwhile are gathered into one
    // later save.
    if (!m_needsAnotherSave || (m_currentTask.valid() && !Workers::IsDone(m_currentTask))) {
        return;
    }
    m_needsAnotherSave = false;
    // A mark may be left from before ForgetAll; the empty map then doesn't replace the stored
    // deck.
    if (m_cards.empty()) {
        return;
    }
    HashRecords cards;
    cards.reserve(m_cards.size());
    for (const auto& [id, card] : m_cards) {
        cards.push_back(card);
    }
    m_currentTask = Workers::Run([store = Store(), cards = std::move(cards)]() mutable {
        // LogDifferences puts the server's deck in the order of identifiers too, so that its lines
        // can be compared with these.
        SortByCardRecordId(cards);
        store->SetString(kPlayerDeckKey, WriteRecords(cards));
    });
}

void DeckCache::WaitForSave() {
    if (m_currentTask.valid()) {
        m_currentTask.wait();
    }
}

void DeckCache::Flush() {
    // Update would return at once during a running save, so that one has to end first. The second
    // wait is for the save that Update starts.
    WaitForSave();
    Update();
    WaitForSave();
}

void DeckCache::Delete() {
    // A save still running could otherwise write the deck back after the store was cleared.
    WaitForSave();
    m_needsAnotherSave = false;
    if (m_prefs) {
        m_prefs->Clear();
    }
}

void DeckCache::LogDifferences(RecordList<CardRecordDto> serverDeck) {
    Flush();
    std::string stored = Store()->GetString(kPlayerDeckKey, "");
    if (stored.empty()) {
        return;
    }
    auto log = [](const std::string& line) { DebugUtils::LogErrorFromStatic(line, "TryLogPlayerDeckDiff"); };
    std::ranges::sort(serverDeck, {}, [](const auto& card) { return *card->cardRecordId; });
    std::vector<std::string> server = IndentedLines(WriteRecords(serverDeck));
    std::vector<std::string> client = IndentedLines(stored);
    if (server.size() != client.size()) {
        log("Clear mismatch in local and server data length, following log may not reflect actual differences");
    }
    // Lines are compared by position up to the shorter length: with 120 and 118 lines, 0 to 117.
    // One extra line shifts all that follow.
    for (size_t line = 0; line < std::min(server.size(), client.size()); ++line) {
        if (server[line] != client[line]) {
            log(fmt::format("Line:{} Server:{} VS  Client:{}", line, server[line], client[line]));
        }
    }
}

}  // namespace gridlane
