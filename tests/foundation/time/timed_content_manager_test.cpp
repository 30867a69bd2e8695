/*
 * Checks the named time windows of TimedContentManager, which are filled by attributes of the form
 * Name_Key.Value and asked against the stopped clock. The tests set the clock in local time, in
 * which the windows are given too.
 */
#include "spare/foundation/timed_content_manager.h"

#include "engine/program/test_frame.h"
#include "engine/scene/scene_object.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

class TimedContentManagerTest : public testing::Test, protected TestFrame {
protected:
    // TestFrame is a base and so is constructed before this member, which needs a scene to create
    // its object in.
    TimedContentManager& m_manager = SceneObject::Create("Content").AddComponent<TimedContentManager>();

    static void SetClock(DateTime local) { Clock::StopAt(local.ToUniversalTime()); }
};

TEST_F(TimedContentManagerTest, KnowsItsWindows) {
    m_manager.SetAttribute("Sale_Start.1/1/2024 00:00");
    m_manager.SetAttribute("Sale_End.2024-01-31");
    // Both ends are outside: at exactly the start or the end the window is closed.
    for (auto [now, within] : {std::pair(DateTime::Of(2024, 1, 15), true), std::pair(DateTime::Of(2024, 1, 1), false),
                               std::pair(DateTime::Of(2024, 1, 31), false)}) {
        SetClock(now);
        EXPECT_EQ(m_manager.IsWithinTimePeriod("Sale"), within);
        EXPECT_EQ(m_manager.IsWithinAnyTimePeriod(), within);
    }
    // The clock still stands at the last value of the loop, 31 January: 30 days after the start,
    // with nothing left.
    EXPECT_EQ(m_manager.GetElapsedTime("Sale"), TimeSpan::FromDays(30));
    EXPECT_EQ(m_manager.GetRemainingTime("Sale"), TimeSpan());
    EXPECT_EQ(m_manager.GetRemainingTime("Unknown"), TimeSpan());

    SetClock(DateTime::Of(2024, 1, 15));
    m_manager.SetAttribute("Sale_Active.False");
    EXPECT_FALSE(m_manager.IsWithinTimePeriod("Sale"));
}

TEST_F(TimedContentManagerTest, CreatesWindowsThatAreNamed) {
    // An unknown key still creates the window, which is open as it has no dates.
    m_manager.SetAttribute("Open_Colour.red");
    EXPECT_TRUE(m_manager.IsWithinTimePeriod("Open"));
    // Without an underscore there is no name, and no nameless window may come of it.
    m_manager.SetAttribute("Open");
    EXPECT_EQ(m_manager.GetNamedTimePeriod(""), nullptr);
    EXPECT_EQ(&m_manager.CreateNamedTimePeriod("Open"), m_manager.GetNamedTimePeriod("Open"));
}

TEST_F(TimedContentManagerTest, ComplainsOnceAboutADateThatNobodyCanRead) {
    HeardLog log;
    m_manager.CreateNamedTimePeriod("Bad").m_sEndDateString = "soon";
    // Asked twice, since the complaint must not come again with each question.
    EXPECT_FALSE(m_manager.IsWithinTimePeriod("Bad"));
    EXPECT_FALSE(m_manager.IsWithinTimePeriod("Bad"));
    EXPECT_EQ(log.Lines().size(), 1u);
}

}  // namespace
}  // namespace gridlane
