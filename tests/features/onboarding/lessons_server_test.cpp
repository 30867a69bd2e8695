// What the server keeps of the lessons, and that their races end as the mentor says.
#include "cards/card_record.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/races/challenge_set_list.h"
#include "match/results/remembered_runs.h"
#include "network/requests/event_requests.h"
#include "network/requests/lesson_requests.h"
#include "network/requests/match_requests.h"
#include "server/events/scheduled_event.h"
#include "server/matches/computer_hands.h"
#include "server/onboarding/lesson_list.h"
#include "server/onboarding/lesson_path.h"
#include "server/player_cards.h"
#include "tests/server/asking_player.h"

namespace gridlane {

namespace {

// Each test gets its own in-process server, opened with the lessons, and one player who puts
// requests to it. Lesson reports go through `Report`, a refusal reaches the test as a thrown
// `Refusal`, and the cards are counted from what the server itself keeps.
class ServerLessonsTest : public testing::Test {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    std::shared_ptr<SetFtueFlagV2ResponseDto> Report(const std::string& lesson, const std::string& state,
                                                     int prize = 0) {
        return player.Ask(SetLessonStateRequest{lesson, state, prize});
    }
    size_t NumCards() { return KeptCardsOf(*player.operator->(), server.Now()).size(); }

    // The server has to be declared before the player, who is built from it: members are
    // constructed in this order and destroyed in the reverse one.
    GameServer server{{.opening = Opening::Lessons}};
    AskingPlayer player{server};
};

TEST_F(ServerLessonsTest, RefuseWhatIsUnknownOrOutOfTurn) {
    EXPECT_THROW(Report("ftue_juggling", "Completed"), Refusal);
    // Prizes count from 0. The next test takes prize 2 of this pack, so 3 and -1 lie just outside
    // the range.
    EXPECT_THROW(Report("ftue_intro_pack", "Completed", 3), Refusal);
    EXPECT_THROW(Report("ftue_intro_pack", "Completed", -1), Refusal);
    // This flag is known, but its turn comes after the intro pack, which no accepted report has
    // completed yet.
    EXPECT_THROW(Report("ftue_drag_and_twisty", "Completed"), Refusal);
    EXPECT_NO_THROW(Report("ftue_skip_match", "Completed"));
    EXPECT_EQ(NumCards(), 0);
}

TEST_F(ServerLessonsTest, APrizeIsGivenOnceAndAFlagNeverGoesBack) {
    auto first = Report("ftue_intro_pack", "Completed", 2);
    EXPECT_EQ(*Report("ftue_intro_pack", "Started")->userFtueProgress->flags->front()->state, "Completed");
    auto again = Report("ftue_intro_pack", "Completed", 0);
    // The second report asks for prize 0 instead of 2. The same record id as before, and still
    // five cards below, show that the first choice stands and nothing is added.
    EXPECT_EQ(*again->cardPackCards->back()->cardRecordId, *first->cardPackCards->back()->cardRecordId);
    EXPECT_EQ(NumCards(), 5);
}

TEST_F(ServerLessonsTest, OpenTheCampaignAndTheEvents) {
    // Gives the text of the refusal, or an empty string if the request is accepted. So the
    // `Not(HasSubstr)` checks below hold both for a success and for a refusal on other grounds.
    auto refusalOf = [this](const auto& request) -> std::string {
        try {
            player.Ask(request);
        } catch (const Refusal& refusal) {
            return refusal.what();
        }
        return "";
    };
    StartCampaignMatchRequest match{DesignTable<LocationList>()->Locations().front().m_matchGuids.front()};
    EventRegistrationRequest event{ScheduledEvent::Announced(server.Now()).front().id};
    EXPECT_THAT(refusalOf(match), testing::HasSubstr("waits for a lesson"));
    // The order of the list counts, since a lesson reported out of turn is refused.
    for (const char* lesson :
         {"ftue_intro_pack", "ftue_drag_and_twisty", "ftue_upgrade_part_1", "ftue_upgrade_part_2"}) {
        Report(lesson, "Completed");
    }
    EXPECT_THAT(refusalOf(match), testing::Not(testing::HasSubstr("lesson")));

    // The quota is raised before the first try, so that the lesson report is all that changes
    // between the two tries for the event.
    player.Do([](Call& call) { call.player->Change<UserDto>().raceQuota = 500; });
    EXPECT_THAT(refusalOf(event), testing::HasSubstr("aren't open to you"));
    Report("unlock_multiplayer", "Completed");
    EXPECT_THAT(refusalOf(event), testing::Not(testing::HasSubstr("aren't open to you")));
}

TEST_F(ServerLessonsTest, EveryRaceIsClearlyWonButThatOfTheUpgrades) {
    for (const LessonRow& lesson : DesignTable<LessonList>()->Lessons()) {
        for (size_t race = 0; race < lesson.opponentCards.size(); ++race) {
            auto timeOf = [&](const LessonCar& car) {
                const auto& run = ComputerHands::Runs().Figures(*lesson.races->Challenges().at(race),
                                                                CardRecord(*RecordOf(car), server.Now()));
                // A car that doesn't finish gets the largest float as its time. If the opponent
                // drops out, the ratio is huge and passes; if the lent car does, it is close to 0
                // and fails; if both do, it is 1 and fails as well.
                return run.m_isDNF ? std::numeric_limits<float>::max() : run.m_time;
            };
            float lent = timeOf(lesson.playerCards.at(race));
            float opponent = timeOf(lesson.opponentCards[race]);
            // The lent car must be over 4% quicker: times of 30 against 31.5 give 1.05 and pass,
            // 30 against 31 give 1.03 and fail. The first upgrade lesson turns the ratio round,
            // because there the lent car has to lose just as clearly.
            EXPECT_GT(lesson.flag == "ftue_upgrade_part_1" ? lent / opponent : opponent / lent, 1.04)
                << lesson.flag << " " << race;
        }
    }
}

}  // namespace

}  // namespace gridlane
