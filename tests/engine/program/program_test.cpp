/*
 * Runs the program loop by hand, frame by frame, and checks what its global services show between
 * frames: quitting, clocks, random numbers, input, workers and scene loading. The tests put
 * something in, such as an input event, a posted call or a scene to load, run a few frames and
 * then look at the result. The services are static, so settings that the fixture's frame does not
 * own, such as the root of the assets, are put back by the test that changes them.
 */
#include "engine/program/program.h"

#include <fstream>

#include "engine/assets/assets.h"
#include "engine/assets/scene_loader.h"
#include "engine/program/input.h"
#include "engine/program/main_thread.h"
#include "engine/program/random.h"
#include "engine/program/test_frame.h"
#include "engine/program/workers.h"

namespace engine {
namespace {

class ProgramTest : public testing::Test, protected TestFrame {};

class Farewell : public Component {
    DESCRIBE(Farewell, Component)
public:
    // Has to be set before the first frame runs, because the hooks write through it without a
    // check.
    std::vector<std::string>* said = nullptr;

protected:
    void OnFrame() override { Program::Quit(3); }
    void OnQuit() override { said->emplace_back("quit"); }
    // Tells a destruction at the program's end from one before it, so the test also proves that
    // IsQuitting still holds while the objects are taken down.
    void OnDestroyed() override { said->emplace_back(Program::IsQuitting() ? "destroyed" : "lost"); }
};
DESCRIBED(Farewell)

TEST_F(ProgramTest, EndsWithItsStatusAfterAllHaveHeardOfIt) {
    std::vector<std::string> said;
    SceneObject::Create("object").AddComponent<Farewell>().said = &said;
    EXPECT_EQ(Program::Run(), 3);
    EXPECT_EQ(said, (std::vector<std::string>{"quit", "destroyed"}));
    // Nobody quits this second run, as the object went with the first one. It ends with 0, so the
    // earlier status 3 is not carried over.
    EXPECT_EQ(Program::Run(2), 0);
}

TEST_F(ProgramTest, ClocksAreTheTests) {
    // Starts one second before midnight. Two frames of 0.5 s bring the date to the next day; at
    // time scale 2, each frame counts 1 s of game time, 2 s in all, while the unscaled clocks show
    // 1 s.
    Clock::StopAt(DateTime::Of(1601, 1, 1, 23, 59, 59, 0, DateTimeKind::Utc));
    Clock::SetTimeScale(2);
    RunFrames(2, 0.5);
    EXPECT_EQ(Clock::UtcNow(), DateTime::Of(1601, 1, 2));
    EXPECT_EQ(Clock::GameTime(), 2);
    EXPECT_EQ(Clock::FrameTime(), 1);
    EXPECT_EQ(Clock::UnscaledTime(), 1);
    EXPECT_EQ(Clock::RealTime(), 1);
}

TEST_F(ProgramTest, RandomNumbersRepeatFromASavedState) {
    Random::State before = Random::Save();
    Random::Seed(7);
    // A braced list is evaluated from left to right, so both lists draw their numbers in the same
    // order. As arguments of an ordinary call, the draws could come in either order.
    std::vector<int> first{Random::Range(0, 1000), Random::Range(-5, 5)};
    Random::Seed(7);
    EXPECT_EQ(first, (std::vector<int>{Random::Range(0, 1000), Random::Range(-5, 5)}));
    Random::Restore(before);
    int next = Random::Range(0, 1 << 30);
    Random::Restore(before);
    EXPECT_EQ(Random::Range(0, 1 << 30), next);

    std::set<int> seen;
    for (int i = 0; i < 1000; ++i) {
        // The upper limit of whole numbers is excluded: from -1 to 2 gives -1, 0 and 1. With 1000
        // draws, a value that is missing by chance is practically impossible. The fractions below
        // may reach their upper limit.
        seen.insert(Random::Range(-1, 2));
        float fraction = Random::Range(2.f, 3.f);
        EXPECT_TRUE(fraction >= 2 && fraction <= 3);
    }
    EXPECT_EQ(seen, (std::set<int>{-1, 0, 1}));
    // An empty range returns its lower limit instead of failing.
    EXPECT_EQ(Random::Range(4, 4), 4);
}

TEST_F(ProgramTest, TouchesCountUntilTheFrameOfTheirRelease) {
    Input::Push({.kind = InputKind::PointerDown, .position = {10, 10}});
    // An event that was pushed waits for the next frame, so code that runs between frames sees no
    // change.
    EXPECT_TRUE(Input::Touches().empty());
    RunFrames(1);
    ASSERT_EQ(Input::Touches().size(), 1);
    EXPECT_TRUE(Input::Touches()[0].began);
    Input::Push({.kind = InputKind::PointerMove, .position = {14, 10}});
    Input::Push({.kind = InputKind::PointerUp, .position = {15, 10}});
    RunFrames(1);
    ASSERT_EQ(Input::Touches().size(), 1);
    EXPECT_TRUE(Input::Touches()[0].ended);
    // Both events of this frame count: 4 from the move to 14 and 1 more from the release at 15.
    EXPECT_EQ(Input::Touches()[0].moved, glm::vec2(5, 0));
    Input::Push({.kind = InputKind::PointerDown, .position = {15, 10}});
    Input::Push({.kind = InputKind::PointerDown, .pointer = 1, .position = {50, 10}});
    RunFrames(1);
    ASSERT_EQ(Input::Touches().size(), 2);
    // A new press where the last one ended raises the count of taps to 2. The second finger at 50
    // does not move the pointer position, which stays with pointer 0.
    EXPECT_EQ(Input::Touches()[0].taps, 2);
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(15, 10));
}

TEST_F(ProgramTest, ASecondFingerIsLiftedAlsoAfterMultiTouchWasSwitchedOff) {
    InputEvent second{.kind = InputKind::PointerDown, .pointer = 1, .position = {50, 10}};
    Input::Push(second);
    RunFrames(1);
    Input::SetMultiTouch(false);
    // The release must get through although further fingers are now ignored; otherwise this touch
    // would stay down for good. The first frame still shows its end, the second drops it.
    Input::Push({.kind = InputKind::PointerUp, .pointer = 1, .position = {50, 10}});
    RunFrames(2);
    EXPECT_TRUE(Input::Touches().empty());
    Input::Push(second);
    RunFrames(1);
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(ProgramTest, AMouseThatMovesOnAfterItsReleaseTouchesNothing) {
    Input::Push({.kind = InputKind::PointerDown, .position = {10, 10}});
    RunFrames(1);
    Input::Push({.kind = InputKind::PointerUp, .position = {15, 10}});
    // Arrives in the same frame as the release, but after it. The ended touch keeps its 5, not 30,
    // while the pointer itself goes on to 40.
    Input::Push({.kind = InputKind::PointerMove, .position = {40, 10}});
    RunFrames(1);
    ASSERT_EQ(Input::Touches().size(), 1);
    EXPECT_TRUE(Input::Touches()[0].ended);
    EXPECT_EQ(Input::Touches()[0].moved, glm::vec2(5, 0));
    RunFrames(1);
    EXPECT_TRUE(Input::Touches().empty());
    // Carries no position either, so it must not pull the pointer away from 40.
    Input::Push({.kind = InputKind::KeyDown});  // a key without a name, such as "-"
    RunFrames(1);
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(40, 10));
}

TEST_F(ProgramTest, KeysAreHeldFromTheirPressToTheirRelease) {
    Input::Push({.kind = InputKind::KeyDown, .key = Key::Z});
    RunFrames(1);
    EXPECT_TRUE(Input::WentDown(Key::Z) && Input::IsHeld(Key::Z));
    Input::Push({.kind = InputKind::KeyDown, .key = Key::Z});  // the desktop repeats a key that is held
    RunFrames(1);
    EXPECT_TRUE(!Input::WentDown(Key::Z) && Input::IsHeld(Key::Z));
    Input::Push({.kind = InputKind::KeyUp, .key = Key::Z});
    RunFrames(1);
    EXPECT_TRUE(Input::WentUp(Key::Z) && !Input::IsHeld(Key::Z));
}

TEST_F(ProgramTest, WorkersHandOverToTheMainThread) {
    std::atomic<int> posted = 0;
    std::vector<int> order;
    std::vector<std::future<int>> results;
    for (int i = 0; i < 50; ++i) {
        results.push_back(Workers::Run([&, i] {
            // The number is copied, as the loop has moved on when this runs. The list needs no
            // lock, because posted calls run on the main thread, inside a frame.
            MainThread::Post([&, i] { order.push_back(i); });
            ++posted;
            return i;
        }));
    }
    int sum = 0;
    for (auto& result : results) {
        // Waits for the worker. Each task posts before it returns, so after this loop all 50 calls
        // are queued, and none has run.
        sum += result.get();
    }
    EXPECT_EQ(sum, 49 * 50 / 2);
    EXPECT_TRUE(order.empty());
    RunFrames(1);
    EXPECT_EQ(order.size(), 50);
    // An exception in a worker is kept in the future and thrown again by get, on the thread that
    // asks.
    EXPECT_THROW(Workers::Run([]() -> int { throw std::runtime_error("broken"); }).get(), std::runtime_error);
}

TEST_F(ProgramTest, ScenesReplaceOneAnotherAfterTheOldOnesAreGone) {
    ExpectException("The scene Broken can't be built");
    // The process number keeps test runs that go on at the same time out of each other's folders.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("scenes" + std::to_string(getpid()));
    std::filesystem::create_directories(folder / "templates/scenes");
    std::ofstream(folder / "templates/scenes/Next.json") << R"({"children": {"First": {}, "Off": {"active": false}}})";
    std::ofstream(folder / "templates/scenes/Broken.json") << R"({"Graphic": {}})";
    Assets::SetRoot(folder);

    Ref<SceneObject> old = SceneObject::Create("Old");
    Ref<SceneObject> kept = SceneObject::Create("Kept");
    kept->KeepAcrossLoads();
    Ref<Scene> loaded;
    bool oldWasThere = true;
    // Notes, at the moment of the answer, whether the old object still exists. The callback refers
    // to a local variable, so the answer has to come within the two frames, before this function
    // returns.
    auto load = [&](const std::string& name, LoadScene how) {
        bool answered = false;
        SceneLoader::Load(name, how, [&](const std::shared_ptr<Scene>& scene) {
            loaded = scene;
            oldWasThere = static_cast<bool>(old);
            answered = true;
        });
        EXPECT_FALSE(answered);
        RunFrames(2);
        EXPECT_TRUE(answered);
    };
    // A scene that does not exist is answered with null and replaces nothing: the old object
    // survives.
    load("Missing", LoadScene::Replace);
    EXPECT_FALSE(loaded);
    EXPECT_TRUE(old);
    load("Broken", LoadScene::Additive);
    EXPECT_FALSE(loaded);
    load("Next", LoadScene::Additive);
    EXPECT_TRUE(oldWasThere);
    EXPECT_NE(&Scene::Active(), loaded.Get());
    load("Next", LoadScene::Replace);
    // With Replace, the old objects are already gone when the callback is called; with Additive,
    // above, they were still there.
    EXPECT_FALSE(oldWasThere);
    EXPECT_TRUE(kept);
    // The first copy of Next, which was added before, has been replaced as well.
    EXPECT_EQ(Scene::Loaded().size(), 1);
    EXPECT_EQ(&Scene::Active(), loaded.Get());
    ASSERT_EQ(loaded->Roots().size(), 2);
    EXPECT_TRUE(loaded->Roots()[0]->IsActiveInHierarchy());
    EXPECT_FALSE(loaded->Roots()[1]->IsActiveSelf());
    loaded->Unload();
    RunFrames(1);
    EXPECT_FALSE(loaded);
    // The root is shared by all tests of the process and must not point to a folder that is about
    // to be removed.
    Assets::SetRoot("data");
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace engine
