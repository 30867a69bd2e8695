// A match as the player watches it: what a frame of the race screen costs, and the longest frame between two races.
// Times are the main thread's CPU; nothing is drawn.
#include <benchmark/benchmark.h>

#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/program/thread_time.h"
#include "engine/program/workers.h"
#include "engine/scene/scene.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "tools/play/device.h"
#include "tools/play/features/match.h"

namespace gridlane {

namespace {

void BM_WatchingAMatch(benchmark::State& state) {
    TemporaryDataFolder dataFolder;
    Journey journey({});
    journey.ReachHome();
    Workers::SetRepeatable(false);  // as in the game, so that their work isn't done on the main thread
    Match& match = *Game::Match();
    const CardRecordList& kept = Game::Find<IPlayerDeckService>()->KeptCards();
    match.SetSelectedMatch(DesignTable<LocationList>()->Locations().at(0).Matches().at(0));
    match.SetupMatch({kept.begin(), kept.begin() + Hand::k_maxHandSize});
    Game::Find<IScreenManager>()->ShowScreen("QuickChallengeCardPickScreenWithOpponentHand");
    PlaceCards(journey);

    Ref<UIRaceScenarioScreen> race = Scene::Find<UIRaceScenarioScreen>(Inactive::Skip);
    Ref<UIChallengeResultsScreen> result = Scene::Find<UIChallengeResultsScreen>(Inactive::Skip);
    double racing = 0, racingFrames = 0, longestRacing = 0, longestBetween = 0;
    for (auto _ : state) {
        while (match.CurrentChallengeID() < match.NumChallenges() - 1 || !result->HasTransitionedIn()) {
            bool isRacing = race->IsRacing() && !race->PlaybackClock().IsOver();
            double start = ThreadMilliseconds();
            result->OnFullscreenClick();
            journey.GetDevice().RunFrame();
            double frame = ThreadMilliseconds() - start;
            racing += isRacing ? frame : 0;
            racingFrames += isRacing ? 1 : 0;
            double& longest = isRacing ? longestRacing : longestBetween;
            longest = std::max(longest, frame);
        }
    }
    state.counters["race frames/s"] = racingFrames / racing * 1000;
    state.counters["longest in a race, ms"] = longestRacing;
    state.counters["longest between races, ms"] = longestBetween;
}
BENCHMARK(BM_WatchingAMatch)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace

}  // namespace gridlane
