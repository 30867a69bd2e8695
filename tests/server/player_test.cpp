/*
 * Runs a started game with its server and checks what the client's player makes of the profiles it
 * is sent. A change goes from the server's UserDto through the next answer to the player, whose
 * events HeardPlayerEvents collects as text. Other cases leave out the network and route a profile
 * event straight to the player. Take hands over what was heard since the last call, so each
 * expected list covers one step only.
 */
#include "player/player.h"

#include "contracts/network/i_network_request_handler.h"
#include "network/records/root_responses.h"
#include "platform/services/corvex_support.h"
#include "player/currency.h"
#include "tests/server/started_game.h"
#include "tests/support/heard_player_events.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The handler adds nothing, since the profile comes with the answer anyway.
const Endpoint s_profile("profile", +[](Call&, RootGridlaneNetworkResponseDto&) {});

/// A player in the first minute of a game.
class PlayerTest : public GameTest {
protected:
    // The listener is made after the five seconds of starting up, so the events of the first
    // profile are not in its list.
    PlayerTest() {
        StartGame();
        RunSeconds(5);
        player = Game::Player();
        events = std::make_shared<HeardPlayerEvents>();
    }
    /// The profile as the server has it.
    UserDto& Profile() { return server.GetPlayers().Find(CorvexBackend::Get()->UserId())->Change<UserDto>(); }
    /// Sends any request, because every answer brings the profile.
    static void AskForAnything() {
        Game::Find<IGenericNetworkRequestHandler>()->NetworkRequest<RootGridlaneNetworkResponseDto>("profile", nullptr,
                                                                                                    nullptr, nullptr);
        RunSeconds(1);
    }

    // Taken from the running game, not built here, so it is the player that answers really reach.
    Ref<Player> player;
    std::shared_ptr<HeardPlayerEvents> events;
};

// Each event carries the new value and, for balances, the difference: Cash goes from 5000 to 5250,
// hence "by 250". Free slots are 10 owned minus 12 used, so the figure may be negative.
TEST_F(PlayerTest, OneAnswerChangesProfileLevelAndBalances) {
    EXPECT_EQ(player->PlayerRQ(), 100);
    EXPECT_EQ(Game::Currency()->GetBalance(CurrencyType::Cash), 5000);
    EXPECT_EQ(player->ActiveDaysCounter(), 1);
    EXPECT_TRUE(player->ActiveDaysNew());

    UserDto& profile = Profile();
    profile.raceQuota = 105;
    profile.xp = 30;
    profile.eloScore = 1512;
    profile.softCurrency1 = 5250;
    profile.hardCurrency1 = 90;
    profile.hardCurrency2 = 2;
    profile.garageSlots = 10;
    profile.garageSlotsUsed = 12;
    profile.flags = static_cast<int>(ProfileFlags::VIP0 | ProfileFlags::VIP2);
    AskForAnything();
    EXPECT_THAT(events->Take(), ElementsAre("Cash 5250 by 250", "Given 250 Cash", "Gold 90 by -10", "Spent 10 Gold",
                                            "FestivalPasses 2 by 1", "Given 1 FestivalPasses", "LevelChanged",
                                            "LevelSet 105", "XPChanged 30", "EloScoreChanged 1512",
                                            "SetNumFreeSlots -2", testing::StartsWith("ReceivedCohorts")));
    // VIP1 is not set in the profile, so one matching flag out of those asked for is enough.
    EXPECT_TRUE(player->IsFlagSet(ProfileFlags::VIP1 | ProfileFlags::VIP2));
    EXPECT_FALSE(player->HadPurchasedIAPAtFirstUserProfileUpdate()) << "only the first profile decides";
    // The mask keeps the low 16 bits of the hash, a number from 0 to 65535, which five padded
    // digits can always hold.
    EXPECT_EQ(player->DisplayName(),
              fmt::format("Gridlane{:05}", GUID(CorvexBackend::Get()->UserId()).GetHashCode() & 0xFFFF));

    // Both VIP0 and VIP2 are set, yet support gets a single tag, that of the higher one.
    SupportMetadata support;
    CorvexSupport::UpdateMetadata.Raise(support);
    EXPECT_THAT(support.tags, ElementsAre("vip2"));

    // An unchanged profile still raises the slot and cohort events, while balances, level and
    // scores stay silent.
    AskForAnything();
    EXPECT_THAT(events->Take(), ElementsAre("SetNumFreeSlots -2", testing::StartsWith("ReceivedCohorts")))
        << "nothing else has changed";
}

TEST_F(PlayerTest, RefusesWhatIsNoProfileOfThisPlayer) {
    // Routes the profile as an event without any request, so that records the server would not
    // send can be tried.
    auto receive = [this](const Param& profile) {
        Route(EnumValue(GameEventCode::Network_ReceivedUserProfile), profile);
        return events->Take();
    };
    // A copy, so that spoiling it leaves the server's own record as it was.
    auto record = std::make_shared<UserDto>(Profile());
    record->raceQuota = 200;
    record->corvexId = GUID::Generate().ToString();
    EXPECT_THAT(receive(record), IsEmpty());
    record->corvexId.reset();
    EXPECT_THAT(receive(record), IsEmpty());
    record->corvexId = CorvexBackend::Get()->UserId();
    // The id is right again, so the missing figure alone causes the refusal. Nothing may be taken
    // over halfway: raceQuota is 200 in this record, and the player must still have 100 at the
    // end.
    record->xp.reset();
    ExpectException("bad_optional_access");
    EXPECT_THAT(receive(record), IsEmpty());
    EXPECT_THAT(receive("profile"), IsEmpty());
    EXPECT_EQ(player->PlayerRQ(), 100);
}

// Unlike a typed record, JSON without xp is accepted. The missing score is reported as 1500,
// missing used slots count as none, so 8 are free, and no balance event is raised for the absent
// currencies.
TEST_F(PlayerTest, AnUntypedProfileMayLackFigures) {
    Json profile{
        {"corvexId", CorvexBackend::Get()->UserId()},  {"raceQuota", 130},        {"garageSlots", 8}, {"flags", 8},
        {"lastLoginDate", "2024-02-01T10:00:00.000Z"}, {"cohorts", Json::array()}};
    Route(GameEventCode::Network_ReceivedUserProfile, profile);
    EXPECT_THAT(events->Take(), ElementsAre("LevelChanged", "LevelSet 130", "EloScoreChanged 1500", "SetNumFreeSlots 8",
                                            "ReceivedCohorts"));
    EXPECT_EQ(player->Flags(), ProfileFlags::VIP1);
    EXPECT_EQ(player->LastLoginDate(), DateTime::Of(2024, 2, 1, 10, 0, 0));
}

// Preferences are emptied first so that no earlier name can be found there. The second call must
// give the name of the first, not draw new digits.
TEST_F(PlayerTest, HasANameBeforeThereIsAProfile) {
    CorvexPlayerPrefs::DeleteAll();
    std::string name = player->GetDisplayName();
    EXPECT_THAT(name, testing::MatchesRegex("Gridlane[0-9]{7}"));
    EXPECT_EQ(player->GetDisplayName(), name);
}

}  // namespace
}  // namespace gridlane
