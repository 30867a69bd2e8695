/*
 * Checks the debug panel itself: how it opens, takes input away from the game, changes its size,
 * sorts its sections and copes with one that fails. The journey tests run a whole game, press a
 * named button in a named section, then look at the page, the game or the server. Sorting and the
 * memory text are checked without a running game. Sections are registered on the panel through
 * static functions, so those a test adds stand beside the game's own.
 */
#include "tools/debug/debug_panel.h"

#include "contracts/game/game.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/program/program.h"
#include "network/requests/progression_requests.h"
#include "platform/corvex_player_prefs.h"
#include "server/players.h"
#include "tests/support/journey_test.h"
#include "tools/debug/debug_controls.h"
#include "tools/debug/sections/game_sections.h"
#include "tools/debug/sections/performance_sections.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/debug_pages.h"

namespace gridlane {
namespace {

class DebugPanelTest : public JourneyTest {
protected:
    DebugPanelTest() { SetDebugging(); }
    void PressIn(const std::string& section, const std::string& name) { PressInPanel(*this, section, name); }
};

// Built on JourneyTest directly, because the constructor of DebugPanelTest would switch debugging
// on.
TEST_F(JourneyTest, WithoutDebuggingThereIsNoPanelAndTheServerRefusesItsRequests) {
    ReachHome();
    EXPECT_FALSE(ShowsOnPage("Open Debug"));
    EXPECT_FALSE(DebugPanel::Exists());

    GetLookout().ExpectFailedRequests();
    int status = 0;
    Game::Find<IGenericNetworkRequestHandler>()->Send(
        DebugUnlockDailyGiftRequest{}, nullptr, [&](int code, const std::string&) { status = code; }, {.quiet = true});
    // The answer comes through a callback that writes to the local variable, so the test must not
    // return before it has arrived. 403 is the HTTP status for Forbidden.
    WaitUntil("it is refused", [&] { return status == 403; });
}

TEST_F(DebugPanelTest, TakesTheInputWhileItIsOpenAndReportsOnlyItsOwnButtons) {
    ReachHome();
    TakePicture("closed");
    PressOnPage(*this, "Open Debug");
    TakePicture("open");
    EXPECT_FALSE(CanTap("Options"));
    PressOnPage(*this, "Close Debug");
    EXPECT_TRUE(CanTap("Options"));

    // Even with its button hidden, the panel opens at a tap on this spot.
    DebugPanel::Get()->m_shouldDebugButtonBeVisible = false;
    Tap("@0.325,0.98");
    EXPECT_TRUE(DebugPanel::IsOpen());
    Back();
    // Back closes the panel and goes no further: the game beneath must not answer it with a popup.
    SeeNo("YesNoPopup");
    Tap("Options");
    See("OptionsScreen");
    // Both openings are reported, by button and by the hidden spot. Of the two closings only the
    // one by Close Debug is, not the one by Back.
    EXPECT_EQ(Reported("Debug.Panel.Opened").size(), 2);
    EXPECT_EQ(Reported("Debug.Panel.Closed").size(), 1);
}

TEST_F(DebugPanelTest, ItsSizeStaysWithinBounds) {
    ReachHome();
    OpenDebugSection(*this, "Shortcuts");
    // The presses add up: one Chunkier gives 1200, six more end at the lower bound of 320, and
    // thirteen Slimmer lead from there to the upper bound of 8192.
    for (auto [button, presses, width] :
         {std::tuple("Chunkier", 1, 1200), {"Chunkier", 6, 320}, {"Slimmer", 13, 8192}}) {
        for (int press = 0; press < presses; ++press) {
            PressOnPage(*this, button);
        }
        EXPECT_EQ(DebugPanel::Get()->m_screenWidth, width);
        TakePicture(Format("width_{0}", width));
    }
}

TEST(DebugPanel, SortsItsSections) {
    using enum DebugPanel::SortOrder;
    // Lower priorities come first, and equal ones go by title: C has 0, A and B have 1, hence CAB.
    // InitOrder keeps the order of registration.
    for (auto [order, expected] : {std::pair(Priority, "CAB"), {Title, "ABC"}, {InitOrder, "BAC"}}) {
        TestFrame frame;
        DebugPanel::Create()->m_sortOrder = order;
        for (auto [name, priority] : {std::pair("B", 1), {"A", 1}, {"C", 0}, {"C", 0}}) {
            DebugPanel::RegisterSection(name, priority, [] {});
        }
        // C was registered twice and is removed once, so exactly one C must remain.
        DebugPanel::UnregisterSection("C");
        std::string names;
        for (const DebugPanel::DebugSection& section : DebugPanel::Get()->Sections()) {
            names += section.sName;
        }
        EXPECT_EQ(names, expected);
    }
}

TEST_F(DebugPanelTest, ASectionThatFailsLeavesTheOthersWorking) {
    ReachHome();
    int value = 9;
    int changes = 0;
    DebugPanel::RegisterSection("Broken", -2, [] {
        DebugRow row("Open when it fails");
        // The row is still open at the throw; its destructor runs while the exception unwinds,
        // before the panel can show the error.
        throw std::runtime_error("no such card");
    });
    DebugPanel::RegisterSection("Sound", -1, [&] { changes += DebugPanel::DebugIntControls("Laps", value, 0, 10, 5); });
    ExpectError("no such card");
    OpenDebugSection(*this, "Broken");
    SeeOnPage(*this, "Broken/Error in the code! See console!");
    PressOnPage(*this, "Sections/Sound");
    PressOnPage(*this, "Sections/Sound/Laps/+");
    PressOnPage(*this, "Sections/Sound/Laps/+");
    // The first press would lead from 9 to 14 and is cut to 10, which counts as a change. The
    // second leaves 10 as it is and counts as none.
    EXPECT_EQ(std::pair(value, changes), std::pair(10, 1));
    // The section holds references to value and changes, so it has to go before they do.
    DebugPanel::UnregisterSection("Sound");
}

TEST_F(DebugPanelTest, ShortcutsLeadToTheirPopupsAndScreens) {
    ReachHome();
    Expect("RateUsPopup");
    for (auto [button, place] : {std::pair("Rate Us", "RateUsPopup"),
                                 {"Recap", "TutorialRecapPopup"},
                                 {"Level Up", "LevelUpPopup"},
                                 {"Test Match Mode", "TestMatchScreen"},
                                 {"Franken Cars Mode", "TestFrankenCarsScreen"},
                                 {"Race View Mode", "RaceViewTestScreen"},
                                 {"Card Capture Mode", "CardCaptureScreen"}}) {
        PressIn("Shortcuts", button);
        See(place);
        // Restarting clears away the popup or screen, so the next shortcut begins from a fresh
        // game.
        Restart();
    }
    PressIn("Shortcuts", "Shown");
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("RateUsShown", 0), 1);

    // Noted beforehand because the setting may start out either way; only the switch is checked.
    bool wasLowPower = Game::IsLowPowerDevice();
    PressIn("Shortcuts", "Toggle SD/HD*");
    See("BootSplashScreen");
    ReachHome();
    EXPECT_NE(Game::IsLowPowerDevice(), wasLowPower);

    DebugSwitchLanguage::DebugSwitchToLanguage(LanguageCode::DE);
    See("BootSplashScreen");
    ReachHome();
    // A German label in the game itself shows that the language has reached its texts, not just
    // the debug page.
    See("Autogalerie");
    OpenDebugSection(*this, "Language");
    SeeOnPage(*this, "Current language: DE");
}

TEST_F(DebugPanelTest, ResetBeginsAnew) {
    for (const char* button : {"Reset", "Reset and disassociate"}) {
        ReachHome();
        // The id has to be read before the reset, since the next start brings a player with
        // another one.
        std::string before = PlayerOnServer().Id();
        PressIn("Save Game", button);
        EXPECT_FALSE(IsRunning());
        ReachHome();
        EXPECT_NE(PlayerOnServer().Id(), before);
    }
    PressIn("Content Delivery", "Delete Bundles and Quit");
    EXPECT_FALSE(IsRunning());
}

TEST_F(DebugPanelTest, ReadOutsComeAndGoAndLetTapsThrough) {
    ReachHome();
    // The label names the present state, not what the press will do: pressing OFF turns the
    // counter on.
    PressIn("FPS Counter", "FPS Counter: OFF");
    SeeOnPage(*this, "60 FPS*");
    PressIn("FPS Counter", "FPS Counter: ON");
    PressIn("Vsync", "Vsync ON - 30 FPS");
    EXPECT_EQ(Program::TargetFrameRate(), 30);
    PressIn("Vsync", "Enable PerformanceOverlay");
    SeeOnPage(*this, "Heap*");
    PressIn("Vsync", "Disable PerformanceOverlay");
    EXPECT_FALSE(ShowsOnPage("60 FPS*"));

    PressIn("Performance Overlay", "Everything ON");
    PressIn("Performance Overlay", "Audio - Spectrometer/Off");
    EXPECT_FALSE(ShowsOnPage("Sound*"));
    PressIn("Performance Overlay", "Audio - Spectrometer/Graph + Text");
    PressOnPage(*this, "Close Debug");
    Wait(5s);
    TakePicture("overlay");
    Tap("My cars");  // the button lies beneath the overlay with the device's facts

    PressIn("Fake Load", "Hit background thread");
    PressIn("Fake Load", "Hit foreground thread");
    // The background load counts as a thread and the foreground load as a coroutine. Clear threads
    // has to end both.
    EXPECT_TRUE(ShowsOnPage("Threads running: 1") && ShowsOnPage("Coroutines running: 1"));
    PressIn("Fake Load", "Clear threads");
    EXPECT_TRUE(ShowsOnPage("Threads running: 0") && ShowsOnPage("Coroutines running: 0"));
}

TEST(DebugMemoryInfo, ChoosesItsUnit) {
    // 1023 is still shown in bytes, 2048 becomes 2 KB padded to four digits, and 3 << 20, or
    // 3145728 bytes, becomes MB with two decimals.
    EXPECT_EQ(DebugMemoryInfo::UsedMemoryText(1023), "Used Memory: 1023B");
    EXPECT_EQ(DebugMemoryInfo::UsedMemoryText(2048), "Used Memory: 0002KB");
    EXPECT_EQ(DebugMemoryInfo::UsedMemoryText(3 << 20), "Used Memory: 3.00MB");
}

}  // namespace
}  // namespace gridlane
