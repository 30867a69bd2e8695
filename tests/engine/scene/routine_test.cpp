/*
 * Checks how coroutines run on a component: when they begin, where in a frame they go on, and what
 * ends them. StartRoutine runs a routine up to its first wait, inside the call, and later frames
 * resume it. A routine that is awaited directly is a part of the one that awaits it, while one
 * that was started by itself stays independent and is awaited through its Started handle. The
 * routines write their steps into one shared list, and a Guard inside them shows when their local
 * objects are destroyed.
 */
#include "engine/core/log.h"
#include "engine/program/test_frame.h"

namespace engine {
namespace {

using Strings = std::vector<std::string>;
Strings s_steps;

void Step(const std::string& step) {
    s_steps.push_back(step);
}

/// Records when the objects that a routine holds are destroyed.
struct Guard {
    explicit Guard(std::string guarded) : name(std::move(guarded)) {}
    // A copy would report the same end twice.
    Guard(const Guard&) = delete;
    ~Guard() { Step(name + " gone"); }
    std::string name;
};

class Runner : public Component {
    DESCRIBE(Runner, Component)
public:
    // The name is taken by value, because the coroutine outlives the call; a reference to a
    // temporary would dangle after the first wait.
    Routine Part(std::string name) {
        Guard guard(name);
        Step(name + " begins");
        AWAIT(NextFrame);
        Step(name + " ends");
    }
    Routine Whole() {
        AWAIT(Part("part"));
        Started other = StartRoutine(Part("other"));
        // Waits for a routine that runs on its own. The one two lines above is a part: its errors
        // and its end belong to this routine.
        AWAIT(other);
        Step("whole ends");
    }
    Routine Fails() {
        AWAIT(NextFrame);
        throw std::runtime_error("broken");
    }
    Routine Catches() {
        bool failed = false;
        try {
            AWAIT(Fails());
        } catch (const std::runtime_error&) {
            // A coroutine may not wait inside a catch block, so the result is carried out of it in
            // a flag.
            failed = true;
        }
        AWAIT(NextFrame);
        Step(failed ? "caught" : "missed");
    }
    Routine WaitsFor(Started other) {
        AWAIT(other);
        Step("waited");
    }
    Routine After(Wait wait, std::string name) {
        AWAIT(wait);
        Step(name);
    }
};
DESCRIBED(Runner)

/// Starts a routine in its own per-frame hook, before the routines' place in the frame.
class Starter : public Runner {
    DESCRIBE(Starter, Runner)
protected:
    void OnFrame() override {
        // Starts the routine in the first frame and does nothing in later ones.
        if (!std::exchange(m_started, true)) {
            StartRoutine(Part("hook"));
        }
    }

private:
    bool m_started = false;
};
DESCRIBED(Starter)

class Plain : public Object {
public:
    Routine Poll(std::shared_ptr<int> polls) {
        // The condition reads a member, so it must not be called once the object is gone. The
        // counter is shared with the test, which can still read it then.
        AWAIT(Until([this, polls] { return ++*polls > m_enough; }));
        Step("never");
    }
    int m_enough = 1000;
    Routine Work() {
        AWAIT(NextFrame);
        Step("plain works");
        AWAIT(NextFrame);
        Step("plain ends");
    }
};

class RoutineTest : public testing::Test, protected TestFrame {
protected:
    RoutineTest() { s_steps.clear(); }
    static Strings Steps() { return std::exchange(s_steps, {}); }
    Runner& runner = SceneObject::Create("Host").AddComponent<Runner>();
};

TEST_F(RoutineTest, StepsInsideTheStartCallAndThroughItsParts) {
    Started whole = runner.StartRoutine(runner.Whole());
    EXPECT_EQ(Steps(), (Strings{"part begins"}));
    RunFrames(1);
    // When a part ends, its guard goes first, and the whole continues in the same frame up to its
    // next wait.
    EXPECT_EQ(Steps(), (Strings{"part ends", "part gone", "other begins"}));
    EXPECT_TRUE(whole.IsRunning());
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"other ends", "other gone", "whole ends"}));
    EXPECT_FALSE(whole.IsRunning());
}

TEST_F(RoutineTest, WaitsForTheNextFrameWhereverInThisOneItBegan) {
    SceneObject::Create("Starter").AddComponent<Starter>();
    RunFrames(1);
    // The routine began before the routines' place in this frame, but that place does not count as
    // its next frame.
    EXPECT_EQ(Steps(), (Strings{"hook begins"}));
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"hook ends", "hook gone"}));
}

TEST_F(RoutineTest, WaitsByItsClockAndForConditions) {
    bool open = false;
    // Each frame of 0.25 s counts 0.125 s of game time. The real second is over after 4 frames,
    // the game second after 8, which are the 3, 1 and 4 frames run below.
    Clock::SetTimeScale(0.5f);
    runner.StartRoutine(runner.After(Seconds(1), "game second"));
    runner.StartRoutine(runner.After(RealSeconds(1), "real second"));
    // Even a wait of zero seconds lasts until the next frame.
    runner.StartRoutine(runner.After(Seconds(0), "next frame"));
    runner.StartRoutine(runner.After(Until([&] { return open; }), "condition"));
    runner.StartRoutine(runner.After(Until([&] {
                                         // Starts routines while the waiting ones are being gone
                                         // through, which must not disturb that pass. Their 9 s of
                                         // game time would take 72 frames, so none of them is
                                         // heard here.
                                         runner.StartRoutine(runner.After(Seconds(9), "late"));
                                         return false;
                                     }),
                                     "never"));
    // A condition that already holds causes no wait; the step comes inside StartRoutine.
    runner.StartRoutine(runner.After(Until([] { return true; }), "at once"));
    EXPECT_EQ(Steps(), (Strings{"at once"}));
    RunFrames(3, 0.25);
    EXPECT_EQ(Steps(), (Strings{"next frame"}));
    open = true;
    RunFrames(1, 0.25);
    EXPECT_EQ(Steps(), (Strings{"real second", "condition"}));
    RunFrames(4, 0.25);
    EXPECT_EQ(Steps(), (Strings{"game second"}));
}

TEST_F(RoutineTest, EndsOfFramesComeInTheOrderOfTheStarts) {
    runner.StartRoutine([this]() -> Routine {
        AWAIT(NextFrame);
        AWAIT(EndOfFrame);
        Step("first");
        // It begins while the ends of this frame are being handled, so it waits for the end of the
        // next one.
        runner.StartRoutine(runner.After(EndOfFrame, "begun at the end"));
    });
    runner.StartRoutine(runner.After(EndOfFrame, "second"));
    RunFrames(1);
    // The first routine began to wait for the end of the frame later than the second, but it was
    // started earlier, and that decides.
    EXPECT_EQ(Steps(), (Strings{"first", "second"}));
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"begun at the end"}));
}

TEST_F(RoutineTest, StopsOneOrAll) {
    Started part = runner.StartRoutine(runner.Part("a"));
    Started other = runner.StartRoutine(runner.Part("b"));
    Started after = runner.StartRoutine(runner.After(NextFrame, "after"));
    runner.StopRoutine(part);
    // Stopping destroyed the routine and its guard at once. Stopping it again does nothing, and
    // neither does an empty handle, as below.
    runner.StopRoutine(part);
    EXPECT_EQ(Steps(), (Strings{"a begins", "b begins", "a gone"}));
    runner.StopRoutine(other);
    runner.StopRoutine(Started());
    EXPECT_EQ(Steps(), (Strings{"b gone"}));
    EXPECT_TRUE(after.IsRunning());
    runner.StopAllRoutines();
    RunFrames(1);
    EXPECT_EQ(Steps(), Strings{});
}

TEST_F(RoutineTest, ThatIsAwaitedStaysIndependent) {
    Started other = runner.StartRoutine(runner.Part("other"));
    Started waiting = runner.StartRoutine(runner.WaitsFor(other));
    runner.StopRoutine(waiting);
    EXPECT_TRUE(other.IsRunning());

    // Builds a chain: one routine waits for another that waits for a third. Stopping the last ends
    // both waiting ones immediately, without their "waited", and whoever starts to wait for it
    // afterwards ends too.
    waiting = runner.StartRoutine(runner.WaitsFor(other));
    Started waitingForIt = runner.StartRoutine(runner.WaitsFor(waiting));
    runner.StopRoutine(other);
    EXPECT_FALSE(waiting.IsRunning());
    EXPECT_FALSE(waitingForIt.IsRunning());
    EXPECT_FALSE(runner.StartRoutine(runner.WaitsFor(other)).IsRunning());
    EXPECT_EQ(Steps(), (Strings{"other begins", "other gone"}));
    // An empty handle counts as finished, not as stopped, so the routine goes on.
    runner.StartRoutine(runner.WaitsFor(Started()));
    EXPECT_EQ(Steps(), (Strings{"waited"}));
}

TEST_F(RoutineTest, EndsWithItsHostAndWithTheObjectWhoseFunctionItIs) {
    auto plain = std::make_shared<Plain>();
    Started work = runner.StartRoutine(plain->Work());
    RunFrames(1);
    // The host lives on, but the routine is a member function of this object and ends before its
    // second step.
    plain.reset();
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"plain works"}));
    EXPECT_FALSE(work.IsRunning());

    plain = std::make_shared<Plain>();
    auto polls = std::make_shared<int>();
    runner.StartRoutine(plain->Poll(polls));
    RunFrames(2);
    plain.reset();
    RunFrames(2);
    // The condition is asked once inside the start call and once in each of two frames; after the
    // object is gone, it is not asked again.
    EXPECT_EQ(*polls, 3);

    runner.StartRoutine(runner.Part("a"));
    runner.Owner().SetActive(false);
    EXPECT_EQ(Steps(), (Strings{"a begins", "a gone"}));
    // On an inactive object, a routine does not even begin, so "b begins" is missing.
    EXPECT_FALSE(runner.StartRoutine(runner.Part("b")).IsRunning());
    runner.Owner().SetActive(true);
    // A disabled component on an active object may still run routines, as the next one shows.
    runner.SetEnabled(false);
    runner.StartRoutine([this]() -> Routine {
        Guard guard("c");
        runner.Owner().Destroy();
        // The routine stops itself while it is running. It can't be destroyed in the middle of a
        // step, so it goes on to its next wait and ends there.
        runner.StopAllRoutines();
        Step("c goes on to its next wait");
        AWAIT(NextFrame);
        Step("never");
    });
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"c goes on to its next wait", "c gone"}));
}

TEST_F(RoutineTest, HandsErrorsToTheWholeOrToTheLog) {
    ExpectException("");
    Strings errors;
    int listener = Log::Listen([&](const LogEntry& entry) { errors.push_back(entry.message); });
    runner.StartRoutine(runner.Catches());
    Started fails = runner.StartRoutine(runner.Fails());
    // The error of a routine that was started alone goes to the log, not to the one that waits for
    // it; that one just ends.
    Started waiting = runner.StartRoutine(runner.WaitsFor(fails));
    runner.StartRoutine(runner.After(Until([]() -> bool { throw std::runtime_error("no answer"); }), "never"));
    RunFrames(2);
    Log::StopListening(listener);
    EXPECT_EQ(Steps(), (Strings{"caught"}));
    EXPECT_FALSE(waiting.IsRunning());
    // The condition throws inside the start call, so its message precedes that of the routine,
    // which fails a frame later. The error that was caught is not logged.
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("no answer"), testing::HasSubstr("broken")));
}

TEST_F(RoutineTest, KeepsWhatALambdaCaptured) {
    // The captures live in the lambda, not in the coroutine, and this lambda is a temporary.
    // StartRoutine has to keep it until the routine ends, or the text would be read after its
    // destruction.
    runner.StartRoutine([text = std::string("a text too long for its object")]() -> Routine {
        AWAIT(NextFrame);
        Step(text);
    });
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"a text too long for its object"}));
}

TEST_F(RoutineTest, RunsInLargeNumbers) {
    int ends = 0;
    for (int i = 0; i < 1000; ++i) {
        runner.StartRoutine([&ends, i]() -> Routine {
            // Waits for 0 to 9 frames. After 5 frames, the routines with 0 to 5 waits have ended,
            // 6 of 10, which makes 600 of 1000.
            for (int frame = 0; frame < i % 10; ++frame) {
                AWAIT(NextFrame);
            }
            ++ends;
        });
    }
    RunFrames(5);
    EXPECT_EQ(ends, 600);
    RunFrames(5);
    EXPECT_EQ(ends, 1000);
}

}  // namespace
}  // namespace engine
