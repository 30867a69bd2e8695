// A new player's way from the first start to the prize car.
#include <set>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/program/clock.h"
#include "server/onboarding/lessons.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/lessons/ftue_lesson.h"

namespace gridlane {

namespace {

class LessonsJourneyTest : public JourneyTest {
protected:
    LessonsJourneyTest() { SetOpening(Opening::Lessons); }

    bool HasPassed(const std::string& flag) { return StateOfLesson(PlayerOnServer(), flag) == TutorialStoryState::Completed; }

    /// `onNew` hears of each step the first time that the player meets it.
    void FollowUntil(const std::function<bool()>& isThere, const std::function<void(const std::string&)>& onNew) {
        for (int taken = 0;; ++taken) {
            std::string step = AwaitLessonStep(*this);
            ASSERT_LT(taken, 2000) << "going round at " << step;
            if (getenv("STEPS")) fmt::print("{:.0f} {}{}\n", Clock::UnscaledTime(), step, Game::Find<FtueManager>() && Game::Find<FtueManager>()->CurrentLesson() && !step.starts_with("GUIDE") ? "(" + Game::Find<FtueManager>()->CurrentLesson()->LessonData()->m_name + ")" : "");
            if (m_met.insert(step).second) {
                onNew(step);
            } else if (Game::Find<IFtueManager>() && Game::Find<IFtueManager>()->HasFtuePath() && isThere()) {
                return;
            } else {
                TakeLessonStep(*this);
            }
        }
    }

    void FollowAndLookUntil(const std::function<bool()>& isThere) {
        FollowUntil(isThere, [this](const std::string& step) {
            if (step.starts_with("GUIDE_") || step.starts_with("FTUE") || step == "PickFtueMatchScreen" || step == "CharacterMessagePopup" || step == "YesNoPopup") {
                TakePictureInAllShapes(fmt::format("{:03}-{}", m_met.size(), step));
            }
        });
    }

    std::set<std::string> m_met;
};

TEST_F(LessonsJourneyTest, LeadFromTheFirstStartToThePrizeCar) {
    FollowAndLookUntil([this] { return HasPassed("ftue_final_prize") && Place() == "PickFtueMatchScreen"; });
    AgreeWithServer();
}

}  // namespace

}  // namespace gridlane
