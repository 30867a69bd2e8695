// The most that an opening ever shows: a Legendary card with its rays, trails and sparks.
#include <benchmark/benchmark.h>

#include <memory>

#include "bench/drawn_frames.h"
#include "cards/card_data.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/player/i_prize_popups.h"
#include "engine/view/graphics.h"
#include "foundation/sheets/design_table.h"
#include "tools/play/device.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace {

/// With the argument 0 everything is prepared and sent, but not drawn, which shows the cost of the program itself. With
/// 1 it is drawn, at 1280 by 720.
void LegendaryReveal(benchmark::State& state) {
    constexpr int kFrames = 240;
    TemporaryDataFolder dataFolder;
    Journey journey{{}};
    journey.ReachHome();
    Graphics::SetDrawing(state.range(0) == 1);
    const CardData& car = *DesignTable<CardList>()->GetNormalCardsForTier(7).front();
    for (auto _ : state) {
        state.PauseTiming();
        Game::Find<ICardPackPopups>()->ShowCardPack(DesignTable<CardPackList>()->CardPacks().front(), "Benchmark",
                                                    {std::make_shared<CardRecord>(car)}, nullptr);
        journey.QuickTap("TapCatcher");
        state.ResumeTiming();
        for (int frame = 0; frame < kFrames; ++frame) {
            RunAndDrawFrame(journey);
        }
        state.PauseTiming();
        journey.Tap("TapCatcher");
        journey.SeeNo("CardPackPurchasePopup");
        state.ResumeTiming();
    }
    state.counters["frames"] = benchmark::Counter(kFrames, benchmark::Counter::kIsIterationInvariantRate);
}

BENCHMARK(LegendaryReveal)->Apply(UndrawnAndDrawn)->Iterations(1);

}  // namespace

}  // namespace gridlane
