/*
 * Fixes the order in which components hear their hooks, from creation through frames and pauses to
 * destruction. Each Recorder writes its owner's name and the hook into one shared list, which a
 * test takes out and compares with the order it expects. Objects that are created inactive hear no
 * hooks until they are activated, which lets a test build a whole tree or set a callback first.
 * Destruction is put off to the end of a frame, so several tests run one more frame to see it.
 */
#include "engine/core/log.h"
#include "engine/program/input.h"
#include "engine/program/main_thread.h"
#include "engine/program/program.h"
#include "engine/program/test_frame.h"

namespace engine {
namespace {

using Strings = std::vector<std::string>;
Strings s_calls;

// Hands over the list and leaves it empty, so each expectation covers just the calls since the
// last one. A bare call throws away what a test does not care about.
Strings Calls() {
    return std::exchange(s_calls, {});
}

class Recorder : public Component {
    DESCRIBE(Recorder, Component, Note)
public:
    std::function<void()> inCreated;
    std::function<void()> inFrame;
    void Note(const Param& param) { Add("note " + param.ToString()); }

protected:
    // Written before the optional callback runs, so a hook that throws is in the list all the
    // same.
    void Add(const std::string& call) { s_calls.push_back(Owner().Name() + " " + call); }
    void OnCreated() override {
        Add("created");
        // Calling an empty std::function would throw.
        if (inCreated) {
            inCreated();
        }
    }
    void OnEnabled() override { Add("enabled"); }
    void OnFirstFrame() override { Add("first"); }
    void OnFrame() override {
        Add("frame");
        if (inFrame) {
            inFrame();
        }
    }
    void OnLateFrame() override { Add("late"); }
    void OnDisabled() override { Add("disabled"); }
    void OnDestroyed() override { Add("destroyed"); }
    void OnPause(bool paused) override { Add(paused ? "paused" : "resumed"); }
    void OnQuit() override { Add("quit"); }
};
DESCRIBED(Recorder)

/// It inherits the hooks of Recorder, and makes them private.
class QuietRecorder : public Recorder {
    DESCRIBE(QuietRecorder, Recorder)
    void OnLateFrame() override { Add("late and quiet"); }
    // Hides the entry that Recorder would write, which is why no "Q first" is expected.
    void OnFirstFrame() override {}
};
DESCRIBED(QuietRecorder)

class ComponentTest : public testing::Test, protected TestFrame {
protected:
    // The list is global and may still hold calls from the objects of an earlier test.
    ComponentTest() { s_calls.clear(); }
    // Without an inactive parent, the component is created and enabled before this returns, so a
    // callback for its creation would come too late.
    static Recorder& Make(const std::string& name, SceneObject* parent = nullptr) {
        return SceneObject::Create(name, parent).AddComponent<Recorder>();
    }
};

TEST_F(ComponentTest, LivesThroughItsHooksInOrder) {
    SceneObject& parent = SceneObject::CreateInactive("P");
    Make("C", &parent);
    // Added after the child's component, yet it comes first in the lists below: the hooks go from
    // parent to child, not by the time of adding.
    parent.AddComponent<Recorder>();
    // An operation that is called by name arrives even before OnCreated, if inactive objects are
    // included.
    parent.Broadcast("Note", 1, Inactive::Include);
    EXPECT_EQ(Calls(), (Strings{"P note 1", "C note 1"}));
    parent.SetActive(true);
    EXPECT_EQ(Calls(), (Strings{"P created", "C created", "P enabled", "C enabled"}));
    RunFrames(2);
    // The first-frame hook comes once, before the first OnFrame, and each stage is finished for
    // both objects before the next begins.
    EXPECT_EQ(Calls(), (Strings{"P first", "C first", "P frame", "C frame", "P late", "C late", "P frame", "C frame",
                                "P late", "C late"}));
    parent.SetActive(false);
    // Switching off and on again repeats neither OnCreated nor OnFirstFrame.
    parent.SetActive(true);
    EXPECT_EQ(Calls(), (Strings{"P disabled", "C disabled", "P enabled", "C enabled"}));
    Ref<SceneObject> watched = parent.Children()[0];
    // Takes effect at the end of the next frame: both objects still go through OnFrame and
    // OnLateFrame, and the reference becomes empty only after that.
    parent.Destroy();
    EXPECT_TRUE(watched);
    RunFrames(1);
    EXPECT_EQ(Calls(), (Strings{"P frame", "C frame", "P late", "C late", "P disabled", "C disabled", "P destroyed",
                                "C destroyed"}));
    EXPECT_FALSE(watched);
}

TEST_F(ComponentTest, FindsItsInheritedHooksWhateverTheirAccess) {
    SceneObject::Create("Q").AddComponent<QuietRecorder>();
    RunFrames(1);
    EXPECT_EQ(Calls(), (Strings{"Q created", "Q enabled", "Q frame", "Q late and quiet"}));
}

TEST_F(ComponentTest, MaySwitchAndDestroyItselfWhileItIsCreated) {
    SceneObject& object = SceneObject::CreateInactive("A");
    auto& first = object.AddComponent<Recorder>();
    object.AddComponent<Recorder>();
    // Switches the object off while its first component is being created. The second is then not
    // created, and neither is enabled. The next activation creates the second and enables both,
    // without creating the first again.
    first.inCreated = [&] { object.SetActive(false); };
    object.SetActive(true);
    EXPECT_EQ(Calls(), (Strings{"A created"}));
    object.SetActive(true);
    EXPECT_EQ(Calls(), (Strings{"A created", "A enabled", "A enabled"}));
    first.Destroy();
    RunFrames(1);
    EXPECT_EQ(object.FindAll<Recorder>().size(), 1);
}

TEST_F(ComponentTest, IsInjectedBeforeTheFirstHookOfItsObject) {
    SceneObject& parent = SceneObject::CreateInactive("P");
    Make("C", &parent);
    parent.AddComponent<Recorder>();
    Scene::SetInjector([](Component& component) {
        // The injector is shown other components too, such as transforms, which would otherwise
        // appear in the list.
        if (dynamic_cast<Recorder*>(&component)) {
            s_calls.push_back(component.Owner().Name() + " injected");
        }
    });
    parent.SetActive(true);
    EXPECT_EQ(Calls(), (Strings{"P injected", "C injected", "P created", "C created", "P enabled", "C enabled"}));
}

TEST_F(ComponentTest, FailsAloneAndIsLogged) {
    ExpectException("broken");
    Strings errors;
    int listener = Log::Listen([&](const LogEntry& entry) { errors.push_back(entry.message); });
    Recorder& bad = Make("Bad");
    Make("Good");
    bad.inFrame = [] { throw std::runtime_error("broken"); };
    RunFrames(1);
    // Drops the creation and the first frame from the calls, but not from the errors: the hook
    // throws in both frames, so two messages are expected.
    Calls();
    RunFrames(1);
    Log::StopListening(listener);
    EXPECT_EQ(Calls(), (Strings{"Bad frame", "Good frame", "Bad late", "Good late"}));
    EXPECT_EQ(errors, (Strings(2, "Recorder::OnFrame of Bad: std::runtime_error: broken")));
}

TEST_F(ComponentTest, FramesKeepTheirOrder) {
    // Static, so that the added steps can still read it if a later frame runs them, and then write
    // nothing.
    static bool s_recording = false;
    s_recording = true;
    for (FrameStage stage :
         {FrameStage::Input, FrameStage::Animation, FrameStage::Cameras, FrameStage::Layout, FrameStage::Drawing}) {
        Frame::Add(stage, [stage] {
            if (s_recording) {
                s_calls.push_back(ToText(stage));
            }
        });
    }
    Recorder& recorder = Make("A");
    recorder.StartRoutine([]() -> Routine {
        AWAIT(NextFrame);
        s_calls.emplace_back("routine");
        AWAIT(EndOfFrame);
        s_calls.emplace_back("end of frame");
    });
    // Is delivered in the coming frame, after the input and before OnFrame. An answer given during
    // OnFrame, as below, has missed that place and does not appear in this frame.
    MainThread::Answer([] { s_calls.emplace_back("answer"); });
    recorder.inFrame = [&] {
        // Runs at the end of this same frame, after the routines that wait for it.
        MainThread::Post([] { s_calls.emplace_back("posted"); });
        MainThread::Answer([] { s_calls.emplace_back("too early"); });
        // The rest of the frame still happens to the object: its routine goes on and its late hook
        // is called.
        recorder.Owner().Destroy();
    };
    Calls();
    RunFrames(1);
    s_recording = false;
    EXPECT_EQ(Calls(), (Strings{"A first", "Input", "answer", "A frame", "routine", "Animation", "A late", "Cameras",
                                "Layout", "Drawing", "end of frame", "posted", "A disabled", "A destroyed"}));
}

TEST_F(ComponentTest, HearsOfPausesAndOfTheEnd) {
    Program::NoteFocus();  // forgets the addresses that other tests have opened
    Make("A");
    SceneObject::CreateInactive("Off").AddComponent<Recorder>();
    Calls();
    Program::SetPaused(true);
    // A repeated pause is not reported again, so "A paused" is expected once.
    Program::SetPaused(true);
    double pausable = Clock::PausableTime();
    Clock::Advance(100);
    EXPECT_EQ(Clock::PausableTime(), pausable);
    Program::SetPaused(false);
    Clock::Advance(1);
    EXPECT_DOUBLE_EQ(Clock::PausableTime(), pausable + 1);
    Program::NoteFocus();
    // Makes the next focus count as a return, but just the next. Of the three calls of NoteFocus
    // around it, the middle one gives the second "A resumed".
    Program::ExpectReturn();
    Program::NoteFocus();
    Program::NoteFocus();
    EXPECT_EQ(Calls(), (Strings{"A paused", "A resumed", "A resumed"}));
}

}  // namespace
}  // namespace engine
