// The war map on the screen, with 20 battles on it.
#include <benchmark/benchmark.h>

#include "bench/drawn_frames.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/view/graphics.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/events/event_router.h"
#include "server/clubs/war_rules.h"
#include "tools/play/features/club_screens.h"
#include "tools/play/features/clubs.h"

namespace gridlane {

namespace {

/// Starts battles only in the game's copy of the war, because the server's never has so many.
void StartBattles(ClubsManager& clubs, int count) {
    for (const std::shared_ptr<ClubsWarMapSector>& sector : clubs.War().WarMap()->Sectors()) {
        if (sector->m_clubEvent && count-- > 0) {
            ClubEvent& battle = *sector->m_clubEvent;
            battle.m_attackerId =
                war_rules::FactionId((war_rules::FactionOf(sector->m_ownerId) + 1) % war_rules::kFactions);
            battle.m_eventState = ClubEvent::EventState::RUNNING;
            battle.EventGL()->m_eventData.m_endDateTime = Game::ServerTime() + TimeSpan::FromDays(1);
            sector->m_currentState = ClubsWarMapSector::State::CONTESTED;
        }
    }
    Route(UIEventCode::ClubEvent_RefreshUIClubsMapScreen, clubs.War().WarMap());
}

/// With the argument 0 everything is prepared and sent, but not drawn, which shows the cost of the program itself: it
/// must stay within 4 ms a frame. With 1 it is drawn, at 1280 by 720.
void WarMapWithBattles(benchmark::State& state) {
    TemporaryDataFolder dataFolder;
    Journey journey{{}};
    journey.Give(gifts::Level(150), gifts::Faction(0));
    journey.ReachHome();
    EnterClubs(journey);
    journey.See("ClubsMapScreen");
    StartBattles(*Game::ClubsManager(), 20);
    Graphics::SetDrawing(state.range(0) == 1);
    for (auto _ : state) {
        RunAndDrawFrame(journey);
    }
    state.counters["frames"] = benchmark::Counter(1, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK(WarMapWithBattles)->Apply(UndrawnAndDrawn)->Iterations(240);

}  // namespace

}  // namespace gridlane
