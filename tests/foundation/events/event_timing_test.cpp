// Events that are routed later, and routines that wait for them.
#include "engine/program/test_frame.h"
#include "spare/foundation/event_buffer.h"
#include "spare/foundation/event_waiter.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;

// Both tests route these values; Silence is the one the waiting routine doesn't ask for.
NAMED_ENUM(BellCode, int, Ding, Dong, Silence)

class Ear : public Object {
public:
    void OnBell(EnumValue code, const Param&) {
        heard.push_back(ToText(code) + " in frame " + std::to_string(Clock::Frame()));
        // Runs after the entry is recorded, so a hook that looks at heard already finds the
        // current event in it.
        then();
    }
    std::vector<std::string> heard;
    std::function<void()> then = [] {};
};

class Waiting : public Component {
    DESCRIBE(Waiting, Component)
public:
    Routine Wait() {
        // Either value ends the wait; whatever else is routed leaves the routine suspended here.
        AWAIT(waiter.WaitForValues({BellCode::Ding, BellCode::Dong}));
        endedIn = Clock::Frame();
    }
    EventWaiter waiter;
    int64_t endedIn = 0;
};
DESCRIBED(Waiting)

class EventTimingTest : public ::testing::Test, protected TestFrame {};

TEST_F(EventTimingTest, BufferedEventsAreRoutedInOrderLaterInTheFrame) {
    Ear ear;
    // Declared after ear and so destroyed before it.
    RouterSubscription subscription = EventRouter::Global().Subscribe(&ear, TypeOf<BellCode>(), &Ear::OnBell);
    EventBuffer& buffer = SceneObject::Create("Bells").AddComponent<EventBuffer>();
    // Buffers one more event while the buffer is being emptied. The check for size 1 lets this
    // happen for Dong only, otherwise Silence would buffer itself again.
    ear.then = [&] {
        if (ear.heard.size() == 1) {
            buffer.BufferEvent(BellCode::Silence);
        }
    };
    buffer.BufferEvent(BellCode::Dong);
    buffer.BufferEvent(BellCode::Ding);
    buffer.BufferEvent("a name that nobody takes");
    EXPECT_TRUE(ear.heard.empty());
    // The second frame must add nothing: Silence, buffered during routing, still goes out in frame
    // 1.
    RunFrames(2);
    EXPECT_THAT(ear.heard,
                ElementsAre("BellCode.Dong in frame 1", "BellCode.Ding in frame 1", "BellCode.Silence in frame 1"));
    // With the switch off, the buffered Ding isn't routed in the next frame and the count stays at
    // 3.
    buffer.routeOnLateFrameUpdate = false;
    buffer.BufferEvent(BellCode::Ding);
    RunFrames(1);
    EXPECT_EQ(ear.heard.size(), 3u);
}

TEST_F(EventTimingTest, ARoutineGoesOnAfterItsEvent) {
    Waiting& waiting = SceneObject::Create("Waiting").AddComponent<Waiting>();
    waiting.StartRoutine(waiting.Wait());
    RunFrames(2);
    EventRouter::Global().RouteEvent(BellCode::Silence);
    RunFrames(1);
    EXPECT_EQ(waiting.endedIn, 0);
    EventRouter::Global().RouteEvent(BellCode::Ding, 1);
    EventRouter::Global().RouteEvent(BellCode::Dong, 2);
    // Both events arrive before the routine's next turn, and the later one is kept: Dong with 2.
    // Frames run so far are 2 + 1 + 1, hence 4.
    RunFrames(1);
    EXPECT_EQ(waiting.endedIn, 4);
    // The wait is over, so this Ding must not replace the stored result.
    EventRouter::Global().RouteEvent(BellCode::Ding, 3);
    EXPECT_EQ(waiting.waiter.Resut(), EnumValue(BellCode::Dong));
    EXPECT_EQ(*waiting.waiter.Parameter().As<int>(), 2);
}

}  // namespace
}  // namespace gridlane
