// Queries over a garage of 5,000 cards, reading the query included. The filter popup runs some forty at each tap.
#include <benchmark/benchmark.h>

#include <random>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/query/card_filtering_manager.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {
namespace {

/// A garage in random order. Each card has other upgrades, and its figures are already computed, as in the game.
const CardRecordList& Garage() {
    static const CardRecordList garage = [] {
        LoadDesignSheets("data/sheets");
        const CardDataList& cars = DesignTable<CardList>()->AllCards();
        std::mt19937 random{1};
        auto level = [&] { return UpgradeData{static_cast<int>(random() % 3), static_cast<int>(random() % 4)}; };
        CardRecordList cards;
        for (int i = 0; i < 5000; ++i) {
            cards.push_back(std::make_shared<CardRecord>(*cars[random() % cars.size()]));
            cards.back()->ApplyUpgradesForBatchResolve({level(), level(), level(), UpgradeData()});
            cards.back()->DisplayStats();
        }
        return cards;
    }();
    return garage;
}

void BM_CardQuery(benchmark::State& state, const std::string& query) {
    const CardRecordList& cards = Garage();
    CardFilteringManager queries;
    for (auto _ : state) {
        benchmark::DoNotOptimize(queries.ApplyQueryCardRecordList(query, cards).value());
    }
    state.SetItemsProcessed(state.iterations() * std::ssize(cards));
}
BENCHMARK_CAPTURE(BM_CardQuery, FiveTerms,
                  R"(("tier"="2"|"tier"="3")&("drivetype"="RWD")&("year"="1970-2010")&("topspeed">="110"))")
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BM_CardQuery, Search, R"(("stringsearch"="dabchick"))")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BM_CardQuery, OneMaker, R"("manufacturerguid"="03169a3e-0efd-5cce-a3f3-02a763bfe837")")
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BM_CardQuery, Status, R"("canbeupgraded"="true")")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gridlane
