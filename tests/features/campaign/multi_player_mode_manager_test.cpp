// The way to the events. The test stands in for the part that syncs them.
#include "features/campaign/mode_selection/multi_player_mode_manager.h"

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_input_service.h"
#include "engine/assets/assets.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"

namespace gridlane {

namespace {

using ::testing::_;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using enum GameEventCode;

class OpenEvents : public Object, public IEventModeManager {
public:
    bool HasUnlockedEvents() const override { return areUnlocked; }
    int GetNumTickets(const GUID&) const override { return 0; }
    std::shared_ptr<TieredEventPrizeData> GetTieredEventPrizeData(const GUID&) const override { return nullptr; }
    bool HasPlayerData(const GUID&) const override { return false; }
    int GetTierNumber(const GUID&, int) const override { return 0; }
    std::shared_ptr<EventPlayerData> GetEventPlayerData(const GUID&) const override { return nullptr; }
    TimeSpan GetTimeUntilNextTicket(const GUID&) const override { return {}; }
    std::vector<std::shared_ptr<TieredEventPrizeData>> Prizes() const override { return {}; }
    std::vector<std::shared_ptr<EventGL>> Events() const override { return {}; }
    bool NetworkEventsSyncRequested() const override { return false; }
    bool NetworkEventsSyncReceived() const override { return false; }
    int NumberPlayableEvents() const override { return 0; }

    bool areUnlocked = false;
};

TEST_F(JourneyTest, TheWayToTheEventsActsOnlyOnTheSyncThatItHasAskedFor) {
    ReachHome();
    auto events = std::make_shared<OpenEvents>();
    MultiPlayerModeManager& manager = *Game::Find<MultiPlayerModeManager>();
    manager.Class().FindField("m_eventModeManager")->In<Use<IEventModeManager>>(manager) = events.get();
    const IInputService& input = *Game::Find<IInputService>();
    Ear ear({Network_RequestFactionSync, Events_RequestEventsSync, MultiPlayerMode_RequestShowModeSelectScreenFail,
             GameMode_RequestEnterGameMode});

    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("FactionSync"), HasSubstr("RQ_NOT_HIGH_ENOUGH")));

    events->areUnlocked = true;
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    EXPECT_FALSE(input.InputEnabled());
    Route(Network_ReceivedEventSyncFail);
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("EventsSync"), HasSubstr("SYNC_FAILED")));
    EXPECT_TRUE(input.InputEnabled());

    auto mode = Assets::Get<GameModeEnum>("EventMode");
    mode->CurrentMatchGUID = GUID::Generate();
    Route(Network_ReceivedEventSyncSuccess);
    Route(Network_ReceivedEventSyncFail);
    EXPECT_THAT(ear.Take(), IsEmpty()) << "somebody else has asked for these";

    Route(Network_FactionSyncComplete, false);
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    Route(Network_ReceivedEventSyncSuccess);
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("FactionSync"), HasSubstr("EventsSync"), HasSubstr("EnterGameMode")));
    WaitUntil("the player can tap again", [&] { return input.InputEnabled(); });
    mode->CurrentMatchGUID = GUID::Invalid;

    manager.ForgetPlayer();
    events->areUnlocked = false;
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("FactionSync"), _)) << "the next player has a faction of their own";
}

}  // namespace

}  // namespace gridlane
