// A garage of 5,000 cards: each rate is in cards per second.
#include <benchmark/benchmark.h>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "platform/data_folder.h"
#include "player/deck/card_pile.h"
#include "player/deck/deck_cache.h"
#include "player/deck/garage_census.h"
#include "tests/server/asking_player.h"

namespace gridlane {
namespace {

constexpr size_t kCards = 5000;

struct Garage {
    Garage() {
        const CardDataList& cars = DesignTable<CardList>()->AllCards();
        player.Do([&](Call& call) {
            while (call.player->Get<PlayerCards>().cards->size() < kCards) {
                GiveCard(*call.player, *cars[call.player->Get<PlayerCards>().cards->size() % cars.size()],
                         server.Now());
            }
        });
        records = *player->Get<PlayerCards>().cards;
        for (const std::shared_ptr<CardRecordDto>& record : records) {
            cards.push_back(std::make_shared<CardRecord>(*record));
        }
    }

    GameServer server{{}};
    AskingPlayer player{server};
    RecordList<CardRecordDto> records;
    CardRecordList cards;
};

Garage& FullGarage() {
    static Garage garage = (LoadDesignSheets("data/sheets"), Garage());
    return garage;
}

/// What the deck does with the server's list: cards, their index, the counts and the records for the cache.
void DeckApplied(benchmark::State& state) {
    Garage& garage = FullGarage();
    GarageCensus census;
    DeckCache cache;
    for (auto _ : state) {
        CardPile kept;
        for (const std::shared_ptr<CardRecordDto>& record : garage.records) {
            auto card = std::make_shared<CardRecord>(*record);
            kept.Add(card);
            cache.Note(*card);
        }
        census.Count(kept.Cards());
        cache.ForgetAll();
    }
    state.SetItemsProcessed(state.iterations() * kCards);
}
BENCHMARK(DeckApplied)->Unit(benchmark::kMillisecond);

/// Saves the deck after one card has changed, until everything is on the disk. "CPU" is the part of it on the main
/// thread, which makes the frame longer.
void DeckSaved(benchmark::State& state) {
    Garage& garage = FullGarage();
    DataFolder::Set(std::filesystem::temp_directory_path() / ("gridlane-bench-" + GUID::Generate().ToString()));
    DeckCache cache;
    for (const std::shared_ptr<CardRecord>& card : garage.cards) {
        cache.Note(*card);
    }
    for (auto _ : state) {
        cache.Note(*garage.cards.front());
        cache.Flush();
    }
    std::filesystem::remove_all(DataFolder::Path());
    state.SetItemsProcessed(state.iterations() * kCards);
}
BENCHMARK(DeckSaved)->Unit(benchmark::kMillisecond)->UseRealTime();

void DeckHashed(benchmark::State& state) {
    HashRecords records;
    std::ranges::transform(FullGarage().cards, std::back_inserter(records), &CardRecord::CreateCardRecordHashDto);
    for (auto _ : state) {
        benchmark::DoNotOptimize(ComputeDeckHash(records, true));
    }
    state.SetItemsProcessed(state.iterations() * kCards);
}
BENCHMARK(DeckHashed)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
