// A garage of 3,000 cards, each upgraded differently: what the player waits for when it opens.
#include <benchmark/benchmark.h>

#include <random>

#include "cards/card_data_utils.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/card_upgrade_resolver.h"
#include "cards/filters/card_filtering.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "network/records/card_records.h"

namespace gridlane {
namespace {

// Made once, on the first call, which also loads the design sheets. The fixed seed gives the same
// draws of cars and upgrades in every run; the record GUIDs differ.
const RecordList<CardRecordDto>& Answers() {
    static const RecordList<CardRecordDto> answers = [] {
        LoadDesignSheets("data/sheets");
        std::mt19937 random{1};
        RecordList<CardRecordDto> cards;
        for (int i = 0; i < 3000; ++i) {
            auto card = std::make_shared<CardRecordDto>();
            const CardDataList& cars = DesignTable<CardList>()->AllCards();
            card->cardRecordId = GUID::Generate().ToString();
            card->cardId = cars[random() % cars.size()]->Guid().ToString();
            // Major levels run from 1 to 3 and minor ones from 0 to 3: a draw of 5 gives a major
            // of 5 % 3 + 1 = 3, or a minor of 5 % 4 = 1.
            card->engineMajor = random() % 3 + 1;
            card->weightMajor = random() % 3 + 1;
            card->chassisMajor = random() % 3 + 1;
            card->engineMinor = random() % 4;
            card->weightMinor = random() % 4;
            card->state = 1;
            card->dateStateChanged = card->dateTimeAdded = "2024-05-01T12:30:00.000Z";
            card->racesTilService = 10;
            cards.push_back(card);
        }
        return cards;
    }();
    return answers;
}

void BM_CardsFromTheServer(benchmark::State& state) {
    // Builds the answers before the clock starts.
    Answers();
    for (auto _ : state) {
        benchmark::DoNotOptimize(CardDataUtils::CardRecordListFromDtoConvertion(Answers()));
    }
    state.SetItemsProcessed(state.iterations() * 3000);
}
BENCHMARK(BM_CardsFromTheServer)->Unit(benchmark::kMillisecond);

/// The figures of all cards at once; after the first time they are remembered.
void BM_SortByTopSpeed(benchmark::State& state) {
    for (auto _ : state) {
        // Every round sorts a new list, since one that is sorted already could cost less. Making
        // it is left out of the time.
        state.PauseTiming();
        CardRecordList cards = CardDataUtils::CardRecordListFromDtoConvertion(Answers());
        state.ResumeTiming();
        CardFiltering::SortCardRecords(cards, CardSortType::Descending, "TopSpeed");
    }
    state.SetItemsProcessed(state.iterations() * 3000);
}
// Has to come before the other one: benchmarks run in the order of registration, and the single
// round here computes the figures that the second finds remembered.
BENCHMARK(BM_SortByTopSpeed)->Unit(benchmark::kMillisecond)->Iterations(1)->Name("BM_SortByTopSpeed/first");
BENCHMARK(BM_SortByTopSpeed)->Unit(benchmark::kMillisecond)->Name("BM_SortByTopSpeed/again");

/// Computes the figures of a car with upgrades that it hasn't had before, by a run on a straight road.
void BM_UpgradedCar(benchmark::State& state) {
    // Called because it loads the design sheets, which DesignTable reads from.
    Answers();
    const CardData& car = *DesignTable<CardList>()->AllCards().front();
    float engine = 0;
    for (auto _ : state) {
        // A millionth more in each round makes the upgrade a new one, so that no remembered
        // figures fit it.
        engine += 1e-6f;
        benchmark::DoNotOptimize(
            CardUpgradeResolver::CalculateUpgradeResult(car, car.TyreType(), engine, 0, SurfaceType::AsphaltDry));
    }
}
BENCHMARK(BM_UpgradedCar)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gridlane
