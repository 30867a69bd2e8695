/*
 * Checks the command queue, the action queue and the countdown timer by recording what they call.
 * A Club is both the commander and the owner of its queue: Update hands it to the command in
 * front, and the result decides whether that command ends, stays in front or goes to the back. The
 * chores write their names into the club's diary when they run and when they are cancelled, so the
 * diary shows the order of calls.
 */
#include "foundation/commands/command_queue.h"

#include <thread>

#include "foundation/commands/action_processing_queue.h"
#include "foundation/commands/countdown_timer.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;

class Club : public Object {
public:
    std::vector<std::string> diary;
    CommandQueue queue;
};

/// A command that returns the given results, one in each step. Without any left it throws.
class Chore : public CommandOf<Club> {
public:
    Chore(std::string name, std::vector<ExecuteResult> results)
        : m_name(std::move(name)), m_results(std::move(results)) {}
    ExecuteResult Execute(Club* club) override {
        club->diary.push_back(m_name);
        // A chore without results left throws std::out_of_range, but only after its diary entry,
        // so failed runs are visible too.
        return m_results.at(m_step++);
    }
    void Cancel(Club* club) override { club->diary.push_back("no " + m_name); }

private:
    std::string m_name;
    std::vector<ExecuteResult> m_results;
    size_t m_step = 0;
};

// A class of its own, derived from Chore, lets a test check that a search for the base class
// doesn't find it.
class SmallChore : public Chore {
public:
    SmallChore() : Chore("small", {ExecuteResult::FINISHED}) {}
};

// It empties the queue that is just running it and adds a new command. The queue must neither lose
// the running command too early nor remove the new one in its place when FINISHED comes back.
class CloseClub : public CommandOf<Club> {
public:
    ExecuteResult Execute(Club* club) override {
        club->queue.Clear(club);
        club->queue.Enqeue(std::make_shared<SmallChore>());
        return ExecuteResult::FINISHED;
    }
    void Cancel(Club*) override {}
};

using enum Command::ExecuteResult;

// Six updates give six entries. "mow" asks to be requeued and goes behind the others, "paint"
// finishes, "fail" throws and is dropped, and then "mow" takes three more updates. The null
// command costs no update.
TEST(CommandQueue, RunsTheFirstCommandOnceInAnUpdate) {
    Club club;
    club.queue.Enqeue(std::make_shared<Chore>("mow", std::vector{REQUEUE, PROCESSING, PROCESSING, FINISHED}));
    club.queue.Enqeue(std::make_shared<Chore>("paint", std::vector{FINISHED}));
    club.queue.Enqeue(std::make_shared<Chore>("fail", std::vector<Command::ExecuteResult>()));
    club.queue.Enqeue(nullptr);
    for (int i = 0; i < 6; ++i) {
        club.queue.Update(&club);
    }
    EXPECT_THAT(club.diary, ElementsAre("mow", "paint", "fail", "mow", "mow", "mow"));
    EXPECT_FALSE(club.queue.HasCommands());
}

TEST(CommandQueue, FindsCommandsOfExactlyOneClass) {
    Club club;
    auto small = std::make_shared<SmallChore>();
    club.queue.Enqeue(small);
    EXPECT_FALSE(club.queue.HasCommandType<Chore>());
    EXPECT_EQ(club.queue.GetCommandFromType<SmallChore>(), small);
    club.queue.Enqeue(std::make_shared<Chore>("mow", std::vector{FINISHED}));
    EXPECT_EQ(club.queue.GetCommandsFromType<Chore>().size(), 1u);
    club.queue.Clear(&club);
    EXPECT_THAT(club.diary, ElementsAre("no small", "no mow"));
}

TEST(CommandQueue, ACommandMayClearItsQueue) {
    Club club;
    club.queue.Enqeue(std::make_shared<CloseClub>());
    club.queue.Update(&club);
    EXPECT_TRUE(club.queue.HasCommandType<SmallChore>());
}

TEST(CommandQueue, TakesCommandsFromOtherThreads) {
    Club club;
    std::vector<std::jthread> members;
    for (int i = 0; i < 4; ++i) {
        // The threads only enqueue. The diary is written by Update on the test's own thread and
        // needs no lock.
        members.emplace_back([&] {
            for (int j = 0; j < 500; ++j) {
                club.queue.Enqeue(std::make_shared<SmallChore>());
            }
        });
    }
    // 4 threads with 500 chores each make 2000 entries. The loop also updates an empty queue, and
    // a lost chore would keep it from ending.
    while (club.diary.size() < 2000) {
        club.queue.Update(&club);
    }
    EXPECT_FALSE(club.queue.HasCommands());
}

TEST(Command, RefusesACommanderOfAnotherClass) {
    Object stranger;
    SmallChore chore;
    // The cast reaches the Execute that takes any Object, which the one for a Club hides.
    EXPECT_THROW(static_cast<Command&>(chore).Execute(&stranger), std::bad_cast);
}

// The first update drops the action that throws. The next three call the second action until it
// returns true at 3 entries. The fifth runs the action that clears the queue, so the sixth finds
// nothing and 3 is never recorded.
TEST(ActionProcessingQueue, WaitsForEachAction) {
    ActionProcessingQueue queue;
    std::vector<int> calls;
    queue.Enqueue([]() -> bool { throw std::runtime_error("no such screen"); });
    queue.Enqueue([&] { return calls.push_back(1), calls.size() == 3; });
    queue.Enqueue([&] { return calls.push_back(2), queue.Clear(), true; });
    queue.Enqueue([&] { return calls.push_back(3), true; });
    for (int i = 0; i < 6; ++i) {
        queue.Update();
    }
    EXPECT_THAT(calls, ElementsAre(1, 1, 1, 2));
}

// Switched on, the timer finishes and goes back to 2. After 1.5 there is 0.5 left, so a further 1
// finishes it again. Without the reset it stays finished, and even an update by 0 calls back,
// which makes 3 calls.
TEST(CountdownTimer, RunsOnlyWhenSwitchedOn) {
    int calls = 0;
    ActionCountdownTimer timer(2, false, [&] { ++calls; });
    EXPECT_FALSE(timer.Update(5));
    timer.DoCountdown = true;
    EXPECT_TRUE(timer.Update(0.1f));
    EXPECT_EQ(timer.CurrentTime(), 2);
    EXPECT_FALSE(timer.Update(1.5f));
    timer.DoResetTimeOnFinish = false;
    EXPECT_TRUE(timer.Update(1));
    EXPECT_TRUE(timer.HasFinishedCountdown());
    EXPECT_TRUE(timer.Update(0));
    EXPECT_EQ(calls, 3);
}

}  // namespace
}  // namespace gridlane
