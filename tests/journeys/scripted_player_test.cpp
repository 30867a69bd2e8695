// The scripted player itself: what it must be able to do, and what it must notice.
#include <spdlog/spdlog.h>

#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "game/network_sync.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "tests/support/journey_test.h"
#include "tools/play/script.h"
#include "tools/play/second_game.h"
#include "tools/play/wanderer.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

/// A popup without a template.
class UnplacedPopup : public PopupBase {
    // No template fills these two fields. The spoiling PlainLayout opens this popup by its name,
    // to see that the lookout complains of it.
    DESCRIBE(UnplacedPopup, PopupBase, m_message, m_ok)
    Ref<Label> m_message;
    Ref<Button> m_ok;
};
DESCRIBED(UnplacedPopup)

namespace {

using testing::AllOf;
using testing::HasSubstr;

// The gifts and settings come before the start, so the game finds them when it first asks the
// server. The end of the test gives gold behind the running game's back, to prove that
// AgreeWithServer notices a difference.
TEST_F(JourneyTest, APreparedPlayerInAPreparedWorld) {
    SetRegion("en_GB");
    SetFeature("Milestones", false);
    Give(gifts::Level(150), gifts::Cash(1250), gifts::EmptyGarage(), gifts::Cards(30), gifts::Card("(1961)"));
    ReachHome();
    EXPECT_THAT(GetLookout().Places(), testing::IsSupersetOf({"AgeGate", "ConsentDialog", "ToSPopup"}));
    EXPECT_EQ(Figure("Cash"), 1250);
    EXPECT_EQ(Figure("Player/Level"), 150);
    // The garage is emptied first, so 30 cards and the one that is named make 31.
    EXPECT_EQ(PlayerOnServer().Get<PlayerCards>().cards->size(), 31u);
    EXPECT_FALSE(FeatureSetManager::Milestones());
    AgreeWithServer();

    Give(gifts::Gold(7));
    // The two sides will not agree by themselves here, so a short patience keeps the expected
    // failure quick.
    SetPatience(2s);
    EXPECT_THAT(FailureOf([&] { AgreeWithServer(); }), HasSubstr("gold: the game has 100, the server 7"));
}

TEST_F(JourneyTest, OnlyTapsWhatAPersonCan) {
    ReachHome();
    SetPatience(1s);
    EXPECT_THAT(FailureOf([&] { Tap("Nonsense"); }), AllOf(HasSubstr("no such thing"), HasSubstr("Right/Options")));
    EXPECT_THAT(FailureOf([&] { Tap("TopBarScreen/Home"); }), HasSubstr("it is disabled"));
    EXPECT_THAT(FailureOf([&] { Tap("Paddock"); }), HasSubstr("it takes no input"));
    // On the home screen the back key asks whether to leave, and that popup now lies over the Race
    // button.
    Back();
    std::string failure = FailureOf([&] { Tap("HomeScreen/Race"); });
    EXPECT_THAT(failure, HasSubstr("covered by YesNoPopup"));
    // The path of the picture is the last word of the message. Removing it proves that it was
    // there and also tidies up.
    EXPECT_TRUE(std::filesystem::remove(failure.substr(failure.rfind(' ') + 1))) << "it leaves a picture";
}

TEST_F(JourneyTest, ScrollsDragsAndTypes) {
    ReachHome();
    Assets::Get<ObjectTemplate>("WidgetBook")->Instantiate();
    Type("Your name", "Jo \"Fast\" Müller");
    See("Hello, Jo \"Fast\" Müller!");
    Drag("Volume/Handle", "Pictures");
    See("Volume 100%");
    Tap("All classes");
    Tap("Class S");
    See("Option 7 was chosen.");

    // Shows looks only at what is in view, while See scrolls until it finds its target. That is
    // why the same entry is missing here and found on the next line.
    EXPECT_FALSE(Shows("Entry 30"));
    See("Entry 30");
    SeeNo("Entry 1");
    TurnWheel("Scrolling", 100);
    // The suffix #2 picks the second match. With the list back at its top, that is Entry 2.
    EXPECT_EQ(Read("Entry *#2"), "Entry 2");
    DragBy("Entry 5", {0, 0.25f});
    int afterDrag = Figure("Entry *");
    EXPECT_THAT(afterDrag, testing::AnyOf(4, 5));
    Fling("Scrolling/List", Direction::Up);
    // A fling must carry on after the finger has left, so it passes more than ten entries where
    // the drag moved only a few.
    EXPECT_GT(Figure("Entry *"), afterDrag + 10);

    Tap("ListsTab");
    ScrollTo("LongList/400");
    ScrollTo("LongList/7");
}

// Restart lets the game save, so the 1 stays. Kill gives it no chance to, so the 2 is lost and the
// last start reads 1 again. The server is killed too, and must still know the player afterwards.
TEST_F(JourneyTest, AKilledGameKeepsOnlyWhatItHadSaved) {
    ReachHome();
    std::string player = CorvexBackend::Get()->UserId();
    CorvexPlayerPrefs::SetInt("Laps", 1);
    Restart();
    CorvexPlayerPrefs::SetInt("Laps", 2);
    Kill();
    KillServer();
    StartServer();
    Restart();
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("Laps", 0), 1);
    EXPECT_EQ(CorvexBackend::Get()->UserId(), player);
}

TEST_F(JourneyTest, IsKilledOnEitherSideOfTheServer) {
    ReachHome();
    // The first pass dies before the server handles the sync, so the count of days stays at 1. The
    // second dies a day later, after the server has handled it but before the game learns of it,
    // so the count is 2.
    for (auto [kill, days] : {std::pair(&Journey::KillBefore, 1), {&Journey::KillAfter, 2}}) {
        Kill();
        Wait(24h);
        (this->*kill)("api/game/v3/sync/*");
        Start();
        Wait(5s);
        // This shows that the kill has really happened. Otherwise the counts could come from a
        // start that went through.
        EXPECT_FALSE(IsRunning());
        EXPECT_EQ(PlayerOnServer().Get<UserDto>().activeDaysCounter, days);
    }
    ReachHome();
}

// The second player registers after the first has waited two days, on the 9th, and waits one more
// day. The first game's server time then reads the 10th as well, although only the second has
// waited.
TEST_F(JourneyTest, ASecondPlayerSharesServerAndClock) {
    ReachHome();
    Wait(48h);
    Second().Play(R"(
        give cash 77
        home
        see "Cash/77"
        wait 24h
        kill
        home
        see "Cash/77")");
    const UserDto& other = Second().PlayerOnServer().Get<UserDto>();
    EXPECT_NE(*other.corvexId, PlayerOnServer().Id());
    EXPECT_THAT(*other.registrationDate, testing::StartsWith("2024-03-09"));
    EXPECT_THAT(*other.lastLoginDate, testing::StartsWith("2024-03-10"));
    EXPECT_EQ(Game::ServerTime().Day(), 10);
    EXPECT_THAT(FailureOf([&] { Second().Play("patience 1s\nsee Nonsense"); }), HasSubstr("The second game: "));
}

// ---- Screens that were spoilt on purpose

struct Spoiling {
    // The name also becomes part of the test's name, so it must be unique and made of letters,
    // digits or underscores.
    const char* name;
    // A plain function pointer is enough because none of the lambdas captures anything.
    void (*spoil)(Journey&);
    const char* failure;
};

// GoogleTest finds this by its name and signature. Without it, PrintToStringParamName would have
// no readable name to build the tests from.
void PrintTo(const Spoiling& spoiling, std::ostream* out) {
    *out << spoiling.name;
}

Label& RaceCaption(Journey& journey) {
    return *journey.Find("HomeScreen/Race").FindBelow<Label>(Inactive::Skip);
}

const Spoiling kSpoilings[] = {
    {"Error", [](Journey&) { Log::Error("A wheel came off"); }, "A wheel came off"},
    {"ErrorBesideABadDay",
     [](Journey& j) {
         // The sync is refused on purpose. The journey must put up with that, and still notice an
         // error that has nothing to do with it.
         j.Disturb(R"({"status": 400})");
         Game::NetworkSync()->StartBootSync();
         j.Wait(2s);
         Log::Error("A wheel came off");
     },
     "A wheel came off"},
    {"Key", [](Journey& j) { RaceCaption(j).SetText("BUTTON_GO"); }, "shows a language key"},
    {"Unfilled", [](Journey& j) { RaceCaption(j).SetText("Race {0}"); }, "was not filled"},
    {"Picture", [](Journey& j) { SceneObject::Create("Photo", &j.Find("HomeScreen")).AddComponent<RawImage>(); },
     "lacks its picture"},
    {"LongText", [](Journey& j) { RaceCaption(j).SetText("1\n2\n3\n4\n5\n6"); }, "runs out of Race"},
    {"LongWord",
     [](Journey& j) {
         RaceCaption(j).SetWraps(true);
         // One word of 40 letters has no place to break, so wrapping can't make it fit.
         RaceCaption(j).SetText(std::string(40, 'W'));
     },
     "too wide for its line"},
    {"CutText",
     [](Journey& j) {
         // The text is the same as in LongText. With cutting on, it loses lines instead of running
         // out of the button, which is a different complaint.
         RaceCaption(j).SetCutsOff(true);
         RaceCaption(j).SetText("1\n2\n3\n4\n5\n6");
     },
     "is cut off"},
    {"OffTheScreen", [](Journey& j) { RaceCaption(j).Owner().Parent()->GetRect()->SetAnchoredPosition({-3000, 0}); },
     "Race can't be hit: its middle is out of view"},
    {"Covered",
     [](Journey& j) {
         // A child that is added last is drawn over its siblings, so the sticker ends up in front
         // of the button.
         SceneObject& sticker = SceneObject::Create("Sticker", &j.Find("HomeScreen"));
         sticker.AddComponent<Image>().SetColor({1, 0, 0});
         sticker.GetTransform().SetPosition(RaceCaption(j).GetTransform().Position());
     },
     "Race can't be hit: it is covered by HomeScreen/Sticker"},
    {"PlainLayout", [](Journey&) { Game::ScreenManager()->OpenPopup("UnplacedPopup"); }, "only the plain layout"},
    {"DeadEnd", [](Journey&) { Game::ScreenManager()->EnableInput(false); }, "A dead end"},
};

class SpoiltScreenTest : public JourneyTest, public testing::WithParamInterface<Spoiling> {
    // The screen is still broken when the test ends, so the work that JourneyTest does here is
    // left out.
    void TearDown() override {}
};

TEST_P(SpoiltScreenTest, Fails) {
    ReachHome();
    GetParam().spoil(*this);
    std::string failure = FailureOf([&] {
        // The spoilt screen may be noticed at the tap or only during the wait. FailureOf covers
        // both, and 35 seconds leave time for a dead end to be recognised.
        Tap("@0,0");
        Wait(35s);
    });
    EXPECT_THAT(failure, AllOf(HasSubstr(GetParam().failure), HasSubstr("_failure.png")));
}
// The prefix is empty, so a test is called SpoiltScreenTest.Fails/Error, for example.
INSTANTIATE_TEST_SUITE_P(, SpoiltScreenTest, testing::ValuesIn(kSpoilings), testing::PrintToStringParamName());

// ---- Scripts and wandering

TEST(ScriptTest, NamesItsBadLine) {
    for (auto [line, complaint] : {std::pair("jump", "'jump' is no step"),
                                   {"tap", "TARGET is missing"},
                                   {"tap \"Start", "a quotation mark is missing"},
                                   {"tap My cars", "there is more than 'tap TARGET' takes"},
                                   {"wait 2", "'2' is no time"},
                                   {"fling List sideways", "'sideways' is no Direction"},
                                   {"second give cash lots", "'lots' is no count"}}) {
        // The bad line is always the third, after a comment and a good step, so the number proves
        // that comments are counted as lines. The complaint comes from the constructor, before
        // anything is played.
        EXPECT_THAT([&] { Script(fmt::format("# first\ntap \"Start\"  # second\n{}\n", line)); },
                    testing::ThrowsMessage<ScriptError>(HasSubstr(fmt::format("line 3: {}", complaint))));
    }
}

TEST(WanderingTest, EndsCleanAndCanBePlayedAgainAsAScript) {
    // The story holds the place, the clock, and each request with its time and body. Two equal
    // stories mean that both games did the same things at the same moments.
    auto story = [](Journey& journey) {
        std::string told = fmt::format("{} {}", journey.Place(), journey.GetDevice().Now());
        for (const DirectHttp::Sent& request : journey.GetDevice().Connection().sent) {
            told += fmt::format("\n{} {} {}", request.time, request.path, request.body);
        }
        return told;
    };
    spdlog::set_level(spdlog::level::off);
    std::string script;
    std::string wandered;
    {
        // The block ends the first journey before the second begins. Both need the same seed, or
        // chance would part them.
        Journey journey({.seed = 5});
        Wanderer(journey, 5).Wander(300);
        EXPECT_GE(journey.GetLookout().Places().size(), 8u);  // which places these are changes with every new button
        // The lookout has noted each step in the language of scripts, so joining the lines gives a
        // script that can be played.
        for (const std::string& step : journey.GetLookout().Steps()) {
            script += step + "\n";
        }
        wandered = story(journey);
    }
    Journey journey({.seed = 5});  // now with all assets in memory, which must change nothing
    Script(script).Play(journey);
    EXPECT_EQ(story(journey), wandered);
}

}  // namespace
}  // namespace gridlane
