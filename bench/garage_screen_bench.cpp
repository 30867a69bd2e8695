// The garage with 5,000 cards, all upgraded differently: what a frame costs while it scrolls, and the longest frame of
// each thing that the player does. Times are the main thread's CPU; nothing is drawn.
#include <benchmark/benchmark.h>

#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/control.h"
#include "engine/ui/text_field.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "tools/play/device.h"
#include "tools/play/features/deck.h"
#include "tools/play/gifts.h"
#include "tools/play/journey.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {
namespace {

class LargeGarage {
public:
    LargeGarage() {
        journey.Give(gifts::EmptyGarage(), gifts::Cards(5000), gifts::AllUpgradedAtRandom());
        journey.ReachHome();
    }

    /// The longest frame in the second after the action. The action itself counts towards the first frame.
    double LongestFrame(const std::function<void()>& action) {
        double longest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            double start = journey.GetDevice().OwnMilliseconds();
            if (frame == 0) {
                action();
            }
            journey.GetDevice().RunFrame();
            longest = std::max(longest, journey.GetDevice().OwnMilliseconds() - start);
        }
        return longest;
    }

    double LongestFrameOfTap(const std::string& target) {
        Ref<SceneObject> tapped = &journey.Find(target);
        return LongestFrame([&] {
            PointerEvent tap;
            PointerInput::SendUp(tapped, &IPointerDown::OnPointerDown, tap);
            PointerInput::SendUp(tapped, &IPointerUp::OnPointerUp, tap);
            PointerInput::SendUp(tapped, &IPointerClick::OnPointerClick, tap);
        });
    }

    double LongestFrameOfTyping(const std::string& text) {
        Ref<TextField> field = journey.Find("Search/Field").Find<TextField>();
        double longest = 0;
        for (size_t letters = 1; letters <= text.size(); ++letters) {
            longest = std::max(longest, LongestFrame([&] { field->SetText(text.substr(0, letters)); }));
        }
        return longest;
    }

    TemporaryDataFolder dataFolder;
    Journey journey{{}};
};

/// The list is flung; the argument is its speed in columns per second.
void GarageScrolls(benchmark::State& state) {
    LargeGarage garage;
    garage.journey.Tap("My cars");
    Ref<ScrollView> view = garage.journey.Find("CardGrid").Find<ScrollView>();
    for (auto _ : state) {
        view->SetVelocity({-256.f * static_cast<float>(state.range(0)), 0});
        garage.journey.GetDevice().RunFrame();
    }
    state.counters["last_column"] =
        view->Content()->Owner().Find<UICardDeckGrid>()->GridEntriesUsed().back()->DataIndex();
}
BENCHMARK(GarageScrolls)->Arg(0)->Arg(10)->Arg(60)->Iterations(2000)->Unit(benchmark::kMillisecond);

/// Each action is done for the first time since the start; the counters are milliseconds.
void GarageLongestFrames(benchmark::State& state) {
    LargeGarage garage;
    for (auto _ : state) {
        state.counters["open"] = garage.LongestFrameOfTap("MyCarsButton");
        state.counters["sort_popup"] = garage.LongestFrameOfTap("SortButton");
        garage.journey.Tap("ByTopSpeed");
        state.counters["sort"] = garage.LongestFrameOfTap("OK");
        state.counters["filter_popup"] = garage.LongestFrameOfTap("FilterButton");
        state.counters["filter_choice"] = garage.LongestFrameOfTap("Drive/RWD");
        state.counters["filter"] = garage.LongestFrameOfTap("OK");
        garage.journey.Tap("FilterButton");
        garage.journey.Tap("CardFilterOptionsPopup/Reset");
        garage.journey.Tap("OK");
        garage.journey.Tap("Search/Toggle");
        state.counters["typing"] = garage.LongestFrameOfTyping("aurillon");
        state.counters["all_cars"] = garage.LongestFrameOfTap("AllCarsButton");
        garage.journey.ReachHome();
        state.counters["open_again"] = garage.LongestFrameOfTap("MyCarsButton");
    }
}
BENCHMARK(GarageLongestFrames)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Opens the popups of a card that is ready for a fuse. A third of the garage could be used for that fuse.
void CardPopupsLongestFrames(benchmark::State& state) {
    LargeGarage garage;
    garage.journey.Give(gifts::CardsOfTier(3, 1), gifts::Upgraded(3, 0, 0));
    garage.journey.Restart();
    garage.journey.Tap("My cars");
    auto card = std::make_shared<CardPopupPreviewController>(Game::Find<IPlayerDeckService>()->KeptCards().back(),
                                                             Game::Get()->DependencyInjector());
    for (auto _ : state) {
        state.counters["information"] =
            garage.LongestFrame([&] { Game::Find<IScreenManager>()->OpenPopup("CardInfoPopup", card); });
        state.counters["upgrade"] = garage.LongestFrameOfTap("UpgradeCardButton");
        state.counters["fuse"] = garage.LongestFrameOfTap("Engine/Cash");
        garage.journey.See("CardFuseGridPanel");
    }
}
BENCHMARK(CardPopupsLongestFrames)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
