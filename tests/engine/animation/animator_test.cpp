/*
 * Checks how animations written as JSON move the fields of a scene object, call its operations and
 * lead from state to state. The fixture writes the JSON into a folder of its own, loads it through
 * Assets and hands it to an Animator. A test then plays a state and lets time pass with RunFrames,
 * which takes the number of frames and the seconds of each. Results are read from the components,
 * from the words in s_heard and from the log messages in complaints. The asset root, the log
 * listener and s_heard are shared by the whole program, so the fixture sets them up for each test.
 */
#include "engine/animation/animator.h"

#include <fstream>

#include "engine/animation/state_behaviour.h"
#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace engine {
namespace {

/// What happened, in order: calls of operations and behaviours.
std::string s_heard;

class Listener : public Component {
    // Say and PlayOther are listed here because the events in the JSON call them by name.
    DESCRIBE(Listener, Component, Say, PlayOther)
public:
    // Taking a Param lets an event pass a number as well as a word: 7 is heard as "7 ".
    void Say(const Param& word) { s_heard += word.ToString() + " "; }
    // Changes the state from within an event, while the animator is still busy with the state that
    // called it.
    void PlayOther() { Owner().Find<Animator>()->Play("Other"); }
};
DESCRIBED(Listener)

class Scribe : public StateBehaviour {
    DESCRIBE(Scribe, StateBehaviour, name)
public:
    std::string name;
    void OnEnter(Animator&) override { s_heard += "enter-" + name + " "; }
    // Adds a word only in updates at or past the end of the state, so earlier frames leave no
    // trace.
    void OnUpdate(Animator& animator) override { s_heard += animator.NormalisedTime() >= 1 ? "over " : ""; }
    void OnExit(Animator&) override { s_heard += "exit-" + name + " "; }
};
DESCRIBED(Scribe)

class AnimatorTest : public testing::Test, protected TestFrame {
protected:
    AnimatorTest() {
        std::filesystem::create_directories(m_folder / "animations");
        Assets::SetRoot(m_folder);
        // The lambda holds this, so the destructor has to stop it before the fixture is gone.
        m_listener = Log::Listen([this](const LogEntry& entry) { complaints.push_back(entry.message); });
        s_heard.clear();
        // A value halfway lets a test tell an untouched alpha from one set to 0 or 1.
        group.SetAlpha(0.5f);
    }
    ~AnimatorTest() override {
        Log::StopListening(m_listener);
        Assets::SetRoot("data");
        std::filesystem::remove_all(m_folder);
    }
    void Write(const std::string& name, std::string_view json) const {
        std::ofstream(m_folder / "animations" / (name + ".json")) << json;
    }
    void Animate(std::string_view json) {
        // The file must be there before Assets is asked for it by name.
        Write("Test", json);
        animator.SetAnimation(Assets::Get<Animation>("Test"));
    }

    // The order of these members matters: each one is initialised from those above it.
    SceneObject& object = SceneObject::Create("Star");
    RectTransform& rect = object.MakeRect();
    CanvasGroup& group = object.AddComponent<CanvasGroup>();
    Listener& listener = object.AddComponent<Listener>();
    Animator& animator = object.AddComponent<Animator>();
    std::vector<std::string> complaints;

private:
    // The process id keeps test runs that go on at the same time out of each other's folders.
    std::filesystem::path m_folder =
        std::filesystem::path(testing::TempDir()) / ("animator-" + std::to_string(getpid()));
    int m_listener;
};

TEST_F(AnimatorTest, StateReachesItsEndAndStaysThere) {
    Animate(R"({"states": {"On": {"fields": {"CanvasGroup.alpha": [[0, 0], [1, 1]],
        "RectTransform.anchoredPosition.y": [[0, 10], [1, 30]]}}}})");
    EXPECT_FLOAT_EQ(group.Alpha(), 0.5f) << "nothing plays by itself";
    animator.Play("On");
    EXPECT_EQ(group.Alpha(), 0) << "the start shows at once";
    uint32_t changes = rect.Changes();
    RunFrames(1, 0.5);
    EXPECT_FLOAT_EQ(group.Alpha(), 0.5f);
    EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(0, 20));
    EXPECT_NE(rect.Changes(), changes) << "who draws it must notice";
    EXPECT_FALSE(animator.HasFinished("On"));
    // The time is now 0.5 + 2 * 0.4 = 1.3 seconds, past the last key at 1, and alpha holds that
    // key's value.
    RunFrames(2, 0.4);
    EXPECT_EQ(group.Alpha(), 1);
    EXPECT_TRUE(animator.HasFinished("On"));
    // A finished state must remain finished even when the animator no longer runs.
    animator.SetEnabled(false);
    RunFrames(100);
    EXPECT_TRUE(animator.HasFinished("On"));
    EXPECT_FALSE(animator.HasFinished("Off"));
}

TEST_F(AnimatorTest, UndrawnStateIsAbsentAndOverAtOnce) {
    Animator& bare = SceneObject::Create("Bare").AddComponent<Animator>();
    // Neither animator has an animation, since Animate has not been called. A state they do not
    // know counts as over once played, so code waiting for its end is not held up.
    for (Animator* undrawn : {&bare, &animator}) {
        EXPECT_FALSE(undrawn->HasState("On"));
        EXPECT_FALSE(undrawn->HasFinished("On"));
        undrawn->Play("On");
        EXPECT_TRUE(undrawn->HasFinished("On"));
        RunFrames(1);
        EXPECT_TRUE(undrawn->HasFinished("On"));
    }
}

TEST_F(AnimatorTest, FieldWithoutAKeyAtTheStartMovesFromWhereItIs) {
    Animate(R"({"start": "Off", "states": {"On": {"fields": {"CanvasGroup.alpha": [[1, 1]]}},
        "Off": {"fields": {"CanvasGroup.alpha": [[1, 0]]}}}})");
    EXPECT_EQ(group.Alpha(), 0) << "it begins at the end of its start state";
    EXPECT_TRUE(animator.HasFinished("Off"));
    // On moves alpha from 0 towards 1 and reaches 0.4. Off then starts from there and needs a
    // second to reach 0, so half a second later alpha is 0.2.
    animator.Play("On");
    RunFrames(1, 0.4);
    animator.Play("Off");
    EXPECT_FLOAT_EQ(group.Alpha(), 0.4f);
    RunFrames(1, 0.5);
    EXPECT_FLOAT_EQ(group.Alpha(), 0.2f);
}

TEST_F(AnimatorTest, EventsComeInOrderAndAgainInEachRound) {
    // The events are deliberately not in order of time. The first frame passes 0.1 and 0.5; the
    // second ends at 1.2 and so passes 0.8 and then 0.1 of the next round.
    Animate(R"({"states": {"On": {"seconds": 1, "loops": true,
        "events": [[0.5, "Say", "b"], [0.1, "Say", "a"], [0.8, "Say", 7]]}}})");
    animator.Play("On");
    RunFrames(1, 0.6);
    EXPECT_EQ(s_heard, "a b ");
    RunFrames(1, 0.6);
    EXPECT_EQ(s_heard, "a b 7 a ");
}

TEST_F(AnimatorTest, LoopMovesOnAfterAWeek) {
    Animate(
        R"({"clock": "Game", "states": {"On": {"loops": true, "fields": {"CanvasGroup.alpha": [[0, 0], [1, 1]]}}}})");
    animator.Play("On");
    // After 604800 seconds a float can only tell steps of 1/16 second apart, more than a frame of
    // 1/60, so a time simply added up in one would stand still. A week is a whole number of
    // rounds, so alpha is near 0 here and half a second adds 0.5 without wrapping.
    RunFrames(1, 7 * 24 * 3600);
    float before = group.Alpha();
    RunFrames(30, 1.0 / 60);
    EXPECT_NEAR(group.Alpha() - before, 0.5f, 0.01f);
}

TEST_F(AnimatorTest, EventMayPlayAnotherStateOrEndTheObject) {
    // Both events are due at 0.1. The first changes the state, so the second, which belongs to the
    // state just left, must not be heard.
    Animate(R"({"states": {"On": {"fields": {"CanvasGroup.alpha": [[0, 1]]},
        "events": [[0.1, "PlayOther"], [0.1, "Say", "never"]]},
        "Other": {"fields": {"CanvasGroup.alpha": [[0, 0.25]], "active": [[0.5, false]]}}}})");
    animator.Play("On");
    RunFrames(1, 0.2);
    EXPECT_EQ(animator.State(), "Other");
    EXPECT_EQ(group.Alpha(), 0.25f);
    // Other switches its own object off at 0.5, in the middle of an update, and this must not lead
    // to a complaint.
    RunFrames(1, 0.6);
    EXPECT_FALSE(object.IsActiveSelf());
    EXPECT_EQ(s_heard, "");
    EXPECT_EQ(complaints, std::vector<std::string>());
}

TEST_F(AnimatorTest, StartStateMaySwitchItsObjectOff) {
    Animate(
        R"({"start": "Off", "states": {"Off": {"fields": {"active": [[0.2, false]], "CanvasGroup.alpha": [[0, 0]]}}}})");
    // The start state is applied as soon as the animation is set. It switches the object off,
    // which leaves the animator without a state; switching the object on again repeats this.
    EXPECT_FALSE(object.IsActiveSelf());
    EXPECT_EQ(animator.State(), "");
    object.SetActive(true);
    EXPECT_FALSE(object.IsActiveSelf());
}

TEST_F(AnimatorTest, BehavioursAccompanyTheirState) {
    Animate(R"({"states": {"On": {"seconds": 0.5, "behaviours": {"Scribe": {"name": "on"}}},
        "Off": {"behaviours": {"Scribe": {"name": "off"}}}}})");
    animator.Play("On");
    RunFrames(3, 0.25);
    animator.Play("Off");
    // The frames end at 0.25, 0.5 and 0.75 seconds of a state that lasts 0.5, so two of them are
    // over. The old state is left before the new one is entered.
    EXPECT_EQ(s_heard, "enter-on over over exit-on enter-off ");
}

TEST_F(AnimatorTest, ParametersDecideWhatFollows) {
    // A state's own next applies to that state, while the one at the outer level can lead away
    // from whichever is playing. A pair such as [1, 99] is a range that includes its lower bound,
    // as the step with a count of 1 shows.
    Animate(R"({"start": "Closed", "states": {
        "Closed": {"next": [{"state": "Card", "when": {"Advance": true, "Count": [1, 99]}}]},
        "Card": {"seconds": 0.1, "next": [{"state": "Card", "when": {"Advance": true, "Count": [1, 99]}},
                                          {"state": "Burst", "when": {"Advance": true, "Count": 0}}]},
        "Burst": {"seconds": 0.1, "next": [{"state": "Rest"}]}, "Rest": {}},
        "next": [{"state": "Hidden", "when": {"Hidden": true}}]})");
    auto advance = [&](float count) {
        animator.Set("Count", count);
        animator.SetTrigger("Advance");
        RunFrames(2);
        return animator.State();
    };
    animator.SetTrigger("Advance");
    // Count has not been set and is taken as 0, which is outside 1 to 99.
    RunFrames(1);
    EXPECT_EQ(animator.State(), "Closed") << "there is nothing to show";
    EXPECT_EQ(advance(2), "Card");
    EXPECT_EQ(animator.Get("Advance"), 0) << "a trigger leads on once";
    RunSeconds(0.2);
    EXPECT_TRUE(animator.HasFinished("Card"));
    EXPECT_EQ(advance(1), "Card");
    EXPECT_FALSE(animator.HasFinished("Card")) << "it plays again";
    EXPECT_EQ(advance(0), "Burst");
    RunSeconds(0.2);
    EXPECT_EQ(animator.State(), "Rest") << "without a condition at the end";
    animator.Set("Hidden", true);
    RunFrames(3);
    // Hidden is not among the states in the JSON and is therefore over at once.
    EXPECT_TRUE(animator.HasFinished("Hidden"));
    // If the parameters outlived this, Hidden would still be true and would lead straight back to
    // that state.
    object.SetActive(false);
    object.SetActive(true);
    RunFrames(2);
    EXPECT_EQ(animator.State(), "Closed") << "it starts anew, without parameters";
}

TEST_F(AnimatorTest, InterfaceGoesOnWhileTheGameStandsStillAndNoFrameSwallowsIt) {
    Animate(R"({"clock": "Interface", "states": {"On": {"fields": {"CanvasGroup.alpha": [[0, 0], [0.1, 1]]}}}})");
    Clock::SetTimeScale(0);
    animator.Play("On");
    RunFrames(1, 5);
    // A frame of 5 seconds advances the interface clock by only 1/30 second, a third of the 0.1
    // seconds to the last key. Three more frames make 4/30 and finish it.
    EXPECT_NEAR(group.Alpha(), 1 / 3.f, 1e-4);
    RunFrames(3, 5);
    Clock::SetTimeScale(1);
    EXPECT_TRUE(animator.HasFinished("On"));
}

TEST_F(AnimatorTest, OtherFieldsAndObjectsBelowChangeAtTheirKeys) {
    SceneObject& glow = SceneObject::Create("Glow", &object);
    Image& image = glow.AddComponent<Image>();
    Write("Base", R"({"states": {"On": {"fields": {"Glow/active": [[0, false], [0.5, true]],
        "Glow/Image.type": [[0.5, "Filled"]], "Glow/Image.color": [[0, "#ffffff"], [1, "#ff000000"]],
        "Missing/Image.fillAmount": [[0, 1]]}}}})");
    // Test builds on Base: On comes from there, and Off is added to it.
    Animate(R"({"animation": "Base", "states": {"Off": {"fields": {"Glow/Image.color.a": [[0, 0.75]]}}}})");
    animator.Play("On");
    EXPECT_FALSE(glow.IsActiveSelf());
    RunFrames(1, 0.5);
    EXPECT_TRUE(glow.IsActiveSelf());
    EXPECT_EQ(image.Type(), ImageType::Filled);
    // Halfway from opaque white to red with no alpha, each part is mixed on its own. The type and
    // the active flag change at their keys instead.
    EXPECT_EQ(image.GetColor(), Color(1, 0.5f, 0.5f, 0.5f));
    animator.Play("Off");
    // Off sets nothing but alpha, so the other parts keep the values On had reached.
    EXPECT_EQ(image.GetColor(), Color(1, 0.5f, 0.5f, 0.75f));
    EXPECT_EQ(complaints, std::vector<std::string>());
}

TEST_F(AnimatorTest, MayBeLedByHand) {
    Animate(
        R"({"states": {"Race": {"fields": {"CanvasGroup.alpha": [[0, 0], [10, 1]], "active": [[0, true], [5, false]]}}}})");
    // The times go backwards as well: the object is off at 8 and has to be on again at 2. The
    // frames in between must not move the state on.
    for (float seconds : {8.f, 2.f, 4.f}) {
        animator.ShowAt("Race", seconds);
        RunFrames(3);
        EXPECT_FLOAT_EQ(group.Alpha(), seconds / 10);
        EXPECT_EQ(object.IsActiveSelf(), seconds < 5);
    }
}

TEST_F(AnimatorTest, TurnsMadeByCodeSurviveOtherMovements) {
    Animate(R"({"states": {"Grow": {"fields": {"RectTransform.scale": [[0, [2, 2, 2]]]}},
        "Turn": {"fields": {"RectTransform.rotation.z": [[0, 90]]}}}})");
    // The turn is set by code, and Grow has keys for the scale only, so it must not write back a
    // rotation of its own.
    rect.SetLocalAngles({0, 0, 45});
    animator.Play("Grow");
    EXPECT_NEAR(rect.LocalAngles().z, 45, 1e-3);
    animator.Play("Turn");
    EXPECT_NEAR(rect.LocalAngles().z, 90, 1e-3);
}

TEST_F(AnimatorTest, WhatIsWrongIsNamedAndTheRestPlays) {
    Animate(R"({"states": {"On": {"fields": {"CanvasGroup.alfa": [[0, 1]], "CanvasGroup.alpha": [[0, 0.125]]},
        "behaviours": {"Nobody": {}}, "events": [[0, "Unknown"]]}}})");
    // The unknown field and behaviour are logged as the animation is set, before anything plays.
    EXPECT_THAT(complaints, testing::ElementsAre(testing::HasSubstr("On.CanvasGroup.alfa"),
                                                 testing::HasSubstr("there is no behaviour Nobody")));
    // The unknown event is due at 0 and throws from within Play. Alpha is 0.125 all the same, so
    // the fields are applied before the events are called.
    EXPECT_ANY_THROW(animator.Play("On"));
    EXPECT_EQ(group.Alpha(), 0.125f);
}

}  // namespace
}  // namespace engine
