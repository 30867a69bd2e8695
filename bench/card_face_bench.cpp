// What it costs to give a face another card, as a grid does for each cell that scrolls into view.
#include <benchmark/benchmark.h>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/ui/layout.h"
#include "tools/play/device.h"
#include "tools/play/journey.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {
namespace {

/// Twenty faces above the home screen. The argument is how many get another card in each frame.
void FrameWithNewFaces(benchmark::State& state) {
    TemporaryDataFolder dataFolder;
    Journey journey({});
    journey.ReachHome();
    SceneObject& sheet = Assets::Get<ObjectTemplate>("CardSheet")->Instantiate();
    sheet.Find<GridLayout>()->SetCellSize({240, 336});
    CardRecordList cards;
    for (const CardData* car : Game::CardList()->AllCards()) {
        cards.push_back(std::make_shared<CardRecord>(*car));
    }
    std::vector<Ref<UICard>> faces;
    while (faces.size() < 20) {
        faces.push_back(Assets::Get<ObjectTemplate>("CardGrid")->Instantiate(&sheet).Find<UICard>());
        faces.back()->Setup(cards[faces.size()]);
    }
    size_t next = 0;
    for (auto _ : state) {
        for (int64_t i = 0; i < state.range(0); ++i, ++next) {
            faces[next % faces.size()]->Setup(cards[next % cards.size()]);
        }
        TestFrame::RunFrames(1);
    }
}
BENCHMARK(FrameWithNewFaces)->Arg(0)->Arg(2)->Arg(20)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gridlane
