// Reads the answer that brings a player with 3,000 cards into the game, and does the same with nlohmann-json.
#include <benchmark/benchmark.h>

#include "engine/core/json.h"
#include "network/formatters/record_formatter.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"

namespace gridlane {
namespace {

std::shared_ptr<CardRecordDto> Card() {
    auto card = std::make_shared<CardRecordDto>();
    card->cardRecordId = GUID::Generate().ToString();
    card->cardId = GUID::Generate().ToString();
    card->locked = false;
    card->engineMajor = card->weightMajor = card->chassisMajor = card->gearingMajor = 2;
    card->engineMinor = card->weightMinor = card->chassisMinor = card->gearingMinor = 1;
    card->state = 1;
    card->dateStateChanged = card->dateTimeAdded = card->lastRetunedAt = "2024-05-01T12:30:00.000Z";
    card->racesTilService = 10;
    card->cardWins = 120;
    card->cardLosses = 31;
    card->cardDraws = 0;
    card->isRetuningDone = true;
    return card;
}

// Built on the first call and then shared by the three benchmarks, so all of them work on the same
// 3,000 cards.
const std::string& BootSync() {
    static const std::string text = [] {
        GameSyncResponseDto sync;
        sync.serverTime = "2024-05-01T12:30:00.000Z";
        sync.user = std::make_shared<UserDto>();
        sync.user->softCurrency1 = 250'000;
        // The deck is optional in the answer and has to be created before cards go into it.
        RecordList<CardRecordDto>& deck = sync.playerDeck.emplace();
        for (int i = 0; i < 3000; ++i) {
            deck.push_back(Card());
        }
        return WriteRecord(sync);
    }();
    return text;
}

void ReadBootSync(benchmark::State& state) {
    for (auto _ : state) {
        benchmark::DoNotOptimize(ReadRecord<GameSyncResponseDto>(BootSync()));
    }
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(BootSync().size()));
}
BENCHMARK(ReadBootSync);

void WriteBootSync(benchmark::State& state) {
    // Reading happens before the loop, so the times are those of writing alone.
    auto sync = ReadRecord<GameSyncResponseDto>(BootSync());
    for (auto _ : state) {
        benchmark::DoNotOptimize(WriteRecord(*sync));
    }
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(BootSync().size()));
}
BENCHMARK(WriteBootSync);

// A null in the text leaves the member without a value; anything else is converted to the member's
// type, and nlohmann-json throws if it doesn't fit.
template <class T>
void Fill(const Json& json, std::optional<T>& value) {
    if (!json.is_null()) {
        value = json.get<T>();
    }
}
// Lists of numbers take the way over a std::vector.
void Fill(const Json& json, OptionalList<int32_t>& value) {
    if (!json.is_null()) {
        value = json.get<std::vector<int32_t>>();
    }
}

/// Reads only the cards, which are nearly all of the answer.
void ReadBootSyncWithNlohmann(benchmark::State& state) {
    for (auto _ : state) {
        // Parses the whole answer into a tree first; the records are filled in a second pass over
        // it.
        Json json = Json::parse(BootSync());
        RecordList<CardRecordDto> deck;
        for (const Json& item : json["playerDeck"]) {
            auto card = std::make_shared<CardRecordDto>();
            // Members passes each member along with its key. The keys must all be in the text,
            // with null for an empty member, since at() throws for a missing one.
            CardRecordDto::Members([&](const char* key, auto member) { Fill(item.at(key), (*card).*member); });
            deck.push_back(std::move(card));
        }
        benchmark::DoNotOptimize(deck);
    }
    // Counts the bytes of the whole answer, since parse reads them all, which keeps the rate
    // comparable to that of ReadBootSync.
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(BootSync().size()));
}
BENCHMARK(ReadBootSyncWithNlohmann);

}  // namespace
}  // namespace gridlane
