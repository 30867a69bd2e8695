// The way to the events. The test stands in for the part that syncs them.
#include "features/campaign/mode_selection/multi_player_mode_manager.h"

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/assets/assets.h"
#include "network/requests/event_requests.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"

namespace gridlane {

namespace {

using ::testing::_;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using enum GameEventCode;

// Keeps the callbacks of a sync request instead of sending it, so the test decides when an answer
// comes and which one it is. areUnlocked is the switch that opens or bars the way; the remaining
// queries give empty answers.
class OpenEvents : public Object, public IEventModeManager, private IGenericNetworkRequestHandler {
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
    int NumberPlayableEvents() const override { return 0; }
    Reply<EventSyncV3ResponseDto> SyncEvents(bool) override { return Ask(EventsSyncRequest{}); }

    bool areUnlocked = false;
    int syncs = 0;
    RecordAction answer;
    FailureAction fail;

private:
    // SyncEvents ends up here through Ask. A request stays open until the test calls answer or
    // fail, and a newer request overwrites both callbacks, so just the latest one can be settled.
    void SendRequest(const std::string&, const Json&, const RecordFormatter&, RecordAction successAction,
                     FailureAction failureAction, bool, RequestPriority,
                     std::shared_ptr<const TimeoutErrorSettings>) override {
        ++syncs;
        answer = std::move(successAction);
        fail = std::move(failureAction);
    }
};

TEST_F(JourneyTest, TheWayToTheEventsSyncsThemFirst) {
    ReachHome();
    auto events = std::make_shared<OpenEvents>();
    MultiPlayerModeManager& manager = *Game::Find<MultiPlayerModeManager>();
    // The field is looked up by its name at run time, so renaming it in the manager breaks this
    // test without a compile error.
    manager.Class().FindField("m_eventModeManager")->In<Use<IEventModeManager>>(manager) = events.get();
    Ear ear(
        {Network_RequestFactionSync, MultiPlayerMode_RequestShowModeSelectScreenFail, GameMode_RequestEnterGameMode});

    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    // ElementsAre must match whatever was heard since the last Take, in order, so an extra event
    // fails the test as much as a missing one.
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("FactionSync"), HasSubstr("RQ_NOT_HIGH_ENOUGH")));

    events->areUnlocked = true;
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    // The count starts before the locked try above. It proves that the locked try asked for no
    // sync and that the two quick ones shared a single request.
    EXPECT_EQ(events->syncs, 1) << "a double tap";
    events->fail(0, "");
    Wait(1s);
    // No FactionSync is heard here: after the first try, the faction isn't asked for again.
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("SYNC_FAILED")));

    auto mode = Assets::Get<GameModeEnum>("EventMode");
    mode->CurrentMatchGUID = GUID::Generate();
    // Completion with false makes the next try ask for the faction once more, which is why
    // FactionSync is back in the list below.
    Route(Network_FactionSyncComplete, false);
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    events->answer(std::make_shared<EventSyncV3ResponseDto>());
    Wait(1s);
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("FactionSync"), HasSubstr("EnterGameMode")));
    // The mode is an asset fetched by name, so a GUID left on it would still be there for later
    // users.
    mode->CurrentMatchGUID = GUID::Invalid;

    // Nothing has reported on the faction since the last try, so the FactionSync heard below comes
    // from forgetting the player.
    manager.ForgetPlayer();
    events->areUnlocked = false;
    Route(MultiPlayerMode_RequestShowModeSelectScreen);
    EXPECT_THAT(ear.Take(), ElementsAre(HasSubstr("FactionSync"), _)) << "the next player has a faction of their own";
}

}  // namespace

}  // namespace gridlane
