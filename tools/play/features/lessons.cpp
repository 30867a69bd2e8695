/*
 * Plays the beginner's part of the game in a cycle: wait until the game holds still, name what the
 * player faces, and touch what that name calls for. FollowLessonsTo drives the cycle,
 * AwaitLessonStep gets the name from StepNow, and TakeLessonStep picks the touch. Apart from a
 * count of steps, no progress is kept here; each decision is read afresh from the game's managers
 * and screens. The two gifts work on the server's side instead, and complete lessons for a player
 * without any screen.
 */
#include "tools/play/features/lessons.h"

#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "features/campaign/matches/ui_match.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/ftue/ftue_popups.h"
#include "features/onboarding/ftue/ui_ftue_match_grid.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "server/features.h"
#include "server/onboarding/lesson_list.h"
#include "server/onboarding/lessons.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/match.h"
#include "tools/play/features/stories.h"
#include "tools/play/script.h"
#include "tools/play/uninvited.h"

namespace gridlane {

using namespace std::chrono_literals;

namespace {

// Bounds the loop of FollowLessonsTo, so that a misspelt step, or a touch that changes nothing,
// ends in a failure and not in an endless run.
constexpr int kMostSteps = 400;

using A = const Arguments&;

// clang-format off
const ScriptStep s_steps[] = {
    {"give lessons before", "TEXT", "passed, up to the one with that flag", [](A a) { return gifts::LessonsPassedBefore(a.Text(0)); }},
    {"follow lessons to", "TEXT", "does what the mentor says, until that screen, popup or guide's text", [](Journey& j, A a) { FollowLessonsTo(j, a.Text(0)); }},
};
// clang-format on

IScreenManager& Screens() {
    return *Game::Find<IScreenManager>();
}

// Completes the lesson through the server's own handler, with a call made up by hand. The pointer
// to the player is built on an empty owner, so it never deletes the player, who must outlive the
// call. The 0 chooses the first prize.
void Pass(ServerPlayer& player, GameServer& server, const LessonRow& lesson) {
    WebRequest request;
    Call call{.server = server, .request = request, .player = {std::shared_ptr<void>(), &player}};
    CompleteLesson(call, lesson, 0);
}

// The order of the cases matters: a step that accepts a touch anywhere is done before its target
// is looked at, and a drag comes before a tap on the frame. The step is a copy, so it stays the
// same even if the guide moves on while the touch runs.
void FollowGuide(Journey& journey, const GuideStep step) {
    if (step.touch == GuideTouch::Anywhere) {
        journey.Tap("@0.5,0.5");
    } else if (step.dropOn) {
        // Only `dropOn` makes the step a drag; `dropPlace`, if set, merely gives a more exact end
        // for it.
        journey.Drag(*step.target.Find(), *(step.dropPlace ? step.dropPlace : step.dropOn).Find());
    } else if (step.touch == GuideTouch::Frame) {
        // Taps a point and not an object: the centre of the frame in its own coordinates, taken to
        // the world (the 1 lets the translation apply) and then to the screen by its canvas.
        const SceneObject& framed = *step.target.Find();
        journey.Tap(Target::At(Canvas::Of(framed)->WorldToScreen(
            framed.GetRect()->ToWorld() * glm::vec4(framed.GetRect()->GetRect().Center(), 0, 1))));
    } else if (step.target) {
        journey.Tap(ButtonIn(journey.GetLookout().Look(), *step.target.Find()));
    } else {
        // A step without a target is taken as one about the race: after the long press,
        // TapThroughRace waits for a race to start and needs its screen to be up.
        journey.Hold("@0.5,0.5", 1s);
        TapThroughRace(journey);
    }
}

/// The pack store is on a layer of its own, which a journey doesn't regard as a place.
std::string PlaceOf(Journey& journey) {
    std::string place = journey.Place();
    return place.empty() && journey.Shows("CardPackStoreScreen") ? "CardPackStoreScreen" : place;
}

/// Null if the driving school is finished.
std::shared_ptr<FtueLesson> NextLesson() {
    const FtueManager& manager = *Game::Find<FtueManager>();
    // Takes the first unfinished lesson in the manager's order, even if it is still locked;
    // IsSchoolNext makes that distinction.
    auto next = std::ranges::find_if(manager.OrderedLessons(),
                                     [&](const auto& any) { return !manager.IsLessonComplete(any->FtueLessonId()); });
    return next == manager.OrderedLessons().end() ? nullptr : *next;
}

// False both when no lesson is left and when the next one is locked. The text in `reason` is
// needed only for the call.
bool IsSchoolNext() {
    std::string reason;
    return NextLesson() && !Game::Find<FtueManager>()->IsLessonLocked(NextLesson()->FtueLessonId(), reason);
}

// Tells three states apart: with all lessons done it leaves for home, with a match at hand it taps
// that match's tile, and with a lesson left but no match it takes the final prize.
void TapNextLesson(Journey& journey) {
    const FtueManager& manager = *Game::Find<FtueManager>();
    std::shared_ptr<FtueMatchData> match = manager.GetCurrentCampaignMatchData();
    if (!NextLesson()) {
        journey.Tap("TopBarScreen/Home");
    } else if (match) {
        journey.Tap(*Scene::Find<UIFtueMatchGrid>(Inactive::Skip)->TileOf(*match)->FindChild("Face"));
    } else {
        journey.Tap("LESSON_FINALPRIZE");
    }
}

/// What the player is being told, or else the place where they are. Empty while anything is still to come.
std::string StepNow(Journey& journey) {
    std::string place = PlaceOf(journey);
    if (place == "BootSplashScreen") {
        // The splash screen is a step only once its button can be tapped; until then the empty
        // answer keeps AwaitLessonStep waiting.
        return journey.CanTap("BootSplashScreen/Start") ? place : "";
    }
    if (journey.GetLookout().Look().IsChanging() || place.empty()) {
        return "";
    }
    if (Ref<TutorialOverlayBase> overlay = LeadingOverlay()) {
        // An overlay can lead while it is busy and says nothing yet. Its empty text then means
        // "not at rest", so the place behind it isn't reported too early.
        return overlay->Said();
    }
    auto list = Screens().TopScreen()->Owner().FindBelow<UIFtueMatchGrid>(Inactive::Skip);
    // An overlay on its way would change the answer, and a list that still scrolls would move the
    // tile that is to be tapped.
    if (Game::TutorialManager()->IsOverlayComing() || (list && list->IsScrollingToObject())) {
        return "";
    }
    for (const Ref<PopupBase>& popup : Screens().PopupsOpen()) {
        if (const auto* guide = popup.As<FtueGuidePopup>()) {
            const std::string& told = guide->Guide().Step().text;
            // A guide without text is reported by its place, because an empty answer would be
            // taken for a game that is still changing.
            return told.empty() ? place : told;
        }
    }
    return place;
}

bool HasWonMatch() {
    return Game::Find<ISinglePlayerMatchHistoryService>()->GetTotalNumLocationMatchesWon() > 0;
}

/// Whoever the mentor has sent here must be let into the match.
void TapNextMatch(Journey& journey) {
    auto isWon = [](const MatchData* match) {
        std::shared_ptr<PlayerMatchState> played =
            Game::Find<ISinglePlayerMatchHistoryService>()->GetMatchState(*match);
        // A match without a recorded state counts as not won.
        return played && played->Won();
    };
    const auto& matches = Game::Find<IMatchEngine>()->SelectedLocation()->Matches();
    // The index of the first match not yet won counts from 0, the tiles from 1: with two matches
    // won, the index is 2 and tile 3 is tapped. At least one match of the location must still be
    // open.
    journey.Tap(MatchTile(journey, static_cast<int>(std::ranges::find_if_not(matches, isWon) - matches.begin()) + 1));
    journey.See("PickPlayerDeckScreen");
}

}  // namespace

Gift gifts::LessonsPassedBefore(std::string flag) {
    return [flag](ServerPlayer& player, GameServer& server) {
        for (const LessonRow& lesson : DesignTable<LessonList>()->Lessons()) {
            // Stops at the first lesson outside the campaign too, so lessons listed after it are
            // never passed, and a flag that isn't found passes just the campaign lessons before
            // that point.
            if (lesson.flag == flag || !lesson.isInCampaign) {
                return;
            }
            Pass(player, server, lesson);
        }
    };
}

Gift gifts::LessonPassed(std::string flag) {
    return [flag](ServerPlayer& player, GameServer& server) {
        // The flag must be in the table, since the row found is used directly.
        Pass(player, server, *std::ranges::find(DesignTable<LessonList>()->Lessons(), flag, &LessonRow::flag));
    };
}

bool HasLessonsLeft() {
    return NextLesson() != nullptr;
}

// The lesson in progress is asked as well, because a lesson can run while neither an overlay nor a
// guide is in front.
bool IsBeingTaught() {
    return LeadingOverlay() || Screens().TopPopup().As<FtueGuidePopup>() ||
           Game::Find<FtueManager>()->IsLessonInProgress();
}

std::string AwaitLessonStep(Journey& journey) {
    if (!journey.IsRunning()) {
        journey.Start();
    }
    std::string step;
    journey.WaitUntil("the game is at rest", [&] { return !(step = StepNow(journey)).empty(); });
    // Believes a step only when two looks, half a second apart, agree. If the looks give A, B and
    // B, A is dropped and B returned. An empty look in between also prolongs the wait, while a
    // journey that stops running ends it.
    for (std::string before; journey.IsRunning() && (step.empty() || step != before); step = StepNow(journey)) {
        before = step;
        journey.Wait(0.5s);
    }
    return step;
}

// Asks a leading overlay first, since it may take the touches meant for the screen below. Then
// come places where one fixed touch is enough, popups that can be declined, guides, and last the
// screens where the choice depends on progress.
void TakeLessonStep(Journey& journey) {
    static const std::map<std::string, const char*> kTaps = {
        {"BootSplashScreen", "BootSplashScreen/Start"},
        {"HomeScreen", "HomeScreen/Race"},
        {"FTUEChooseStarterPackScreen", "Choice2"},
        {"FTUEChoosePrizeScreen", "Choice2"},
        {"FTUEChoosePackPrizeConfirmationPopup", "LESSON_TAKE_IT"},
        {"YesNoPopup", "YesNoPopup/Yes"},
        {"PickLocationScreen", "LOCATION_UK_REGION"},
        {"AchievementsScreen", "BackButtonCircle"},
        {"HeldCardsPopup", "BackButtonCircle"},
        {"TutorialLockedBoxPopup", "BackButtonCircle"},
        {"CRCInfoPopup", "CRCInfoPopup/Close"},
        {"CRCPlayerSummaryPopup", "CRCPlayerSummaryPopup/Close"},
        {"TutorialRecapPopup", "LESSON_GOT_IT"},
        {"SystemDialog", "SystemDialog/False"},
        {"MessagePopup", "MessagePopup/OK"},
        {"ChallengeResultsScreen", "@0.5,0.97"},  // on a narrow screen, buttons fill the lower edge
    };
    std::string place = journey.Place();
    if (Ref<TutorialOverlayBase> overlay = LeadingOverlay()) {
        const GuideStep& step = overlay->Guide()->Step();
        // A step without text gets a tap in the middle, whatever its target.
        step.text.empty() ? journey.Tap("@0.5,0.5") : FollowGuide(journey, step);
    } else if (auto tap = kTaps.find(place); tap != kTaps.end()) {
        journey.Tap(tap->second);
    } else if (const char* way = WayToDecline(place)) {
        journey.Tap(place + "/" + way);
    } else if (const auto* guide = Screens().TopPopup().As<FtueGuidePopup>()) {
        FollowGuide(journey, guide->Guide().Step());
    } else if (Screens().TopPopup().As<FtueLessonSummaryPopup>()) {
        journey.Tap("LESSON_GOT_IT");
    } else if (place == "SinglePlayerModeSelectScreen") {
        journey.Tap(IsSchoolNext() ? "FTUE_TILE_TITLE" : "SinglePlayerModeSelectScreen/Campaign");
    } else if (place == "PickFtueMatchScreen") {
        TapNextLesson(journey);
    } else if (place == "PickMatchScreen") {
        // Leaves for the driving school only after a first win; before that, the next match is
        // played even if a lesson is open.
        IsSchoolNext() && HasWonMatch() ? journey.Tap("TopBarScreen/Home") : TapNextMatch(journey);
    } else if (place == "PickPlayerDeckScreen") {
        // This screen also opens when no match is to be played. Only with a hand to pick and a
        // match selected does the player go on; otherwise the way leads home.
        bool isForCampaign = Screens().TopScreen().As<UIPickPlayerDeckScreen>()->IsPickingHand() &&
                             Game::Find<IMatchEngine>()->SelectedMatch();
        isForCampaign ? PlayBestHand(journey) : journey.Tap("TopBarScreen/Home");
    } else if (place == "QuickChallengeCardPickScreenWithOpponentHand") {
        PlaceCards(journey);
    } else if (place == "RaceScenarioScreen" || place == "RaceScenarioIntroScreen") {
        journey.QuickTap("@0.5,0.5");
    } else if (place == "CardAwardScreen") {
        PickPrizes(journey);
    } else {
        journey.Tap("@0.5,0.05");
    }
}

void FollowLessonsTo(Journey& journey, const std::string& step) {
    for (int taken = 0; AwaitLessonStep(journey) != step; ++taken) {
        // Checked before the step is taken, so 400 steps are done at most, and the look after the
        // last one can still succeed.
        if (taken == kMostSteps) {
            throw JourneyFailure("The lessons don't lead to " + step);
        }
        TakeLessonStep(journey);
    }
}

}  // namespace gridlane
