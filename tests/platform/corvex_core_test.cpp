#include "platform/corvex_core.h"

#include <thread>

#include "engine/program/test_frame.h"
#include "foundation/log/debug_utils.h"
#include "spare/platform/rapid7_initialiser.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

class CorvexCoreTest : public ::testing::Test, protected TestFrame {
protected:
    CorvexCoreTest() {
        m_listener = engine::Log::Listen([this](const LogEntry& entry) { logged.push_back(entry.message); });
    }
    ~CorvexCoreTest() override {
        engine::Log::StopListening(m_listener);
        CorvexCore::LogEvent = nullptr;
    }

    /// Creates the core, and forgets what it logs about the device at its start.
    void Create() {
        CorvexCore::Create();
        logged.clear();
    }

    std::vector<std::string> logged;

private:
    int m_listener;
};

TEST_F(CorvexCoreTest, LogsEverythingBeforeItExists) {
    CorvexCore::SetLogChannelStatus("Network", false);
    CorvexCore::Log("early", {"Network"});
    EXPECT_THAT(logged, ElementsAre("early"));
    Create();
    CorvexCore::Log("late", {"Network"});
    EXPECT_THAT(logged, ElementsAre("late"));
}

TEST_F(CorvexCoreTest, AnyActiveChannelIsEnough) {
    std::vector<bool> heard;
    Create();
    CorvexCore::LogEvent = [&](std::string_view, CorvexCore::Channels, bool active) { heard.push_back(active); };
    CorvexCore::SetLogChannelStatus("System", false);
    CorvexCore::Log("no", {"System"});
    CorvexCore::Log("yes", {"System", "Default"});
    CorvexCore::SetLogChannelStatus("Default", false);
    CorvexCore::Log("no");
    CorvexCore::LogError("no");
    EXPECT_THAT(heard, ElementsAre(false, true, false));
    EXPECT_THAT(logged, ElementsAre("yes"));
}

TEST_F(CorvexCoreTest, ShowsWhereTheProgramIs) {
    EXPECT_THAT(CorvexCore::GetStackTrace("T", false), ::testing::StartsWith("T"));
    EXPECT_THAT(CorvexCore::GetStackTrace("T", false), ::testing::HasSubstr("TestBody:::"));
    EXPECT_THAT(CorvexCore::GetStackTrace("T", true), ::testing::HasSubstr("TestBody\n"));
}

TEST_F(CorvexCoreTest, WorkOfOtherThreadsRunsAtTheEndOfTheFrame) {
    ExpectException("this one fails");
    CorvexCore::Create();
    std::vector<std::string> done;
    std::jthread([&] {
        CorvexCore::ExecuteOnMainThread([&] {
            done.push_back("first");
            CorvexCore::ExecuteOnMainThread([&] { done.push_back("a frame later"); });
        });
        CorvexCore::ExecuteOnMainThread([] { throw std::runtime_error("this one fails"); });
        CorvexCore::ExecuteOnMainThread([&] { done.push_back("second"); });
    }).join();
    EXPECT_THAT(done, IsEmpty());
    RunFrames(1);
    EXPECT_THAT(done, ElementsAre("first", "second"));
    RunFrames(1);
    EXPECT_EQ(done.size(), 3u);
}

TEST_F(CorvexCoreTest, TellsTheMemoryInUse) {
    CorvexCore::MemLog("start", true);
    EXPECT_THAT(logged.at(0), ::testing::MatchesRegex("MEMLOG start mem=[1-9][0-9]*kb"));
    EXPECT_THAT(logged.at(1), ::testing::StartsWith("MEMLOG objects="));
}

TEST_F(CorvexCoreTest, ASceneWithoutTheGameStartsTheRemoteLog) {
    SceneObject::Create("Log").AddComponent<Rapid7Initialiser>();
    EXPECT_TRUE(DebugUtils::IsRapid7Initialised());
    DebugUtils::CloseRapid7();
}

}  // namespace
}  // namespace gridlane
