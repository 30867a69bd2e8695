/*
 * Checks widgets that show numbers as text, as a bar or on a dial, many of them while they are
 * still on their way to a new value. A test takes a widget from the fixture's Make, or adds one to
 * a label, then gives it a value directly or through an event. The text or width is compared after
 * a fixed number of frames or seconds, so a change to the pace of a widget shows up here too.
 */
#include "contracts/player/currency_event.h"
#include "contracts/ui/ui_event_code.h"
#include "tests/ui/lists/list_fixture.h"
#include "ui/widgets/numbers/level_up_counter_dial.h"
#include "ui/widgets/numbers/ui_animated_number.h"
#include "ui/widgets/numbers/ui_animated_progress_bar.h"
#include "ui/widgets/numbers/ui_countdown_timer.h"
#include "ui/widgets/numbers/ui_counting_number_text.h"

namespace gridlane {
namespace {

using NumbersTest = ListFixture;

TEST_F(NumbersTest, AnAnimatedNumberIsWholeBetweenWholeNumbers) {
    Label& label = *Make("Text").Find<Label>();
    auto& number = label.Owner().AddComponent<UIAnimatedNumber>();
    auto shown = [&](float start, float end, float share) {
        number.SetStartEnd(start, end);
        number.SetLerpValue(share);
        RunFrames(1);
        return label.Text();
    };
    // Half of the way from 0 to 9 is 4.5, shown as 4 because both ends are whole. One end with a
    // fraction is enough to keep it: 0.5 + 9.5 / 2 = 5.25.
    EXPECT_EQ(shown(0, 9, 0.5f), "4");
    EXPECT_EQ(shown(0.5f, 10, 0.5f), "5.25");

    number.SetMode(UIAnimatedNumber::Mode::ValueOverTime);
    number.SetFormat("{0} XP");
    number.SetCommaSeparatedFormat(true);
    number.SetTargetValue(12345.4f);
    RunFrames(3);
    // Three frames must not bring the number near its target; one more second must finish the way.
    EXPECT_LT(number.CurrentValue(), 5000);
    RunSeconds(1);
    EXPECT_EQ(label.Text(), "12,345 XP");
}

TEST_F(NumbersTest, ABarGrowsAfterItsDelayAndShrinksAtOnce) {
    auto& bar = *Make("ProgressBar").Find<UIAnimatedProgressBar>();
    // Compares the rectangles themselves, so a change without delay can be checked before a frame
    // has run.
    auto filled = [&] { return bar.Owner().FindChild("Fill")->GetRect()->Size().x / bar.Owner().GetRect()->Size().x; };
    bar.AnimateProgressBar(50, 100, 0);
    EXPECT_FLOAT_EQ(filled(), 0.5f);
    bar.AnimateProgressBar(30, 100, 0);
    EXPECT_FLOAT_EQ(filled(), 0.3f);
    // 180 of 100 counts as full. After 0.45 seconds the delay of 0.5 still holds the bar at 0.3;
    // at 0.85 it is about halfway to 1, near 0.65.
    bar.AnimateProgressBar(180, 100, 0.5f);
    RunSeconds(0.45);
    EXPECT_FLOAT_EQ(filled(), 0.3f);
    RunSeconds(0.4);
    EXPECT_NEAR(filled(), 0.65f, 0.1f);
    bar.Owner().SetActive(false);
    EXPECT_EQ(filled(), 1) << "hidden on the way, it doesn't stay there";
    // A maximum of 0 gives an empty bar, not a division by zero.
    bar.AnimateProgressBar(5, 0, 0);
    EXPECT_EQ(filled(), 0);
}

TEST_F(NumbersTest, ABalanceIsFollowedAlsoWhenItsScreenIsShownAgain) {
    auto balance = std::make_shared<CurrencyVariable>();
    Label& label = *Make("Text").Find<Label>();
    auto& text = label.Owner().AddComponent<UICountingCurrencyText>();
    Author(text, "m_textComponent", Ref(label));
    Author(text, "m_currencyVariable", balance);
    auto change = [&](int value) {
        // The value is set before the event goes out, so whoever hears of it reads the new
        // balance.
        balance->SetValue(value);
        Route(CurrencyEvent::UpdatedCurrencyVariable, balance);
    };
    text.OnRefreshContent({});
    change(100);
    // Each frame covers about an eighth of what is left: 13 of 100, then 11 of the remaining 87,
    // so the steps shrink.
    for (const char* step : {"13", "24", "34", "43", "51", "58"}) {
        RunFrames(1);
        EXPECT_EQ(label.Text(), step);
    }
    text.OnWillTransitionOut();
    change(500);
    // The balance changed while the screen was away. The refresh must show 500 after one frame,
    // without counting up from the old number.
    text.OnRefreshContent({});
    RunFrames(1);
    EXPECT_EQ(label.Text(), "500");
    change(420);
    RunSeconds(1);
    EXPECT_EQ(label.Text(), "420");
}

TEST_F(NumbersTest, TheDialRollsThroughTheLevels) {
    auto& dial = *Make("LevelDial").Find<LevelUpCounterDial>();
    auto text = [&](const char* path) { return dial.Owner().FindChild(path)->Find<Label>()->Text(); };
    dial.UpdateDial(0.5f);
    // Three labels joined: 10, 12 and 15, which are two below the level, the level itself and
    // three above it.
    EXPECT_EQ(text("Wheel/Minus2") + text("Wheel/Level") + text("Wheel/Plus3"), "101215");
    EXPECT_NEAR(dial.Owner().FindChild("Wheel")->GetTransform().LocalAngles().z, 15, 0.01f);
    dial.PlayAnimation(3, 4);
    // No frame has run yet, so the animation must put its first level on the dial at once.
    EXPECT_EQ(text("Wheel/Level"), "3");
    RunSeconds(2);
    EXPECT_EQ(text("Wheel/Level"), "4");
}

TEST_F(NumbersTest, ACountdownReportsItsEndAtEachUpdate) {
    struct Ends : Object {
        void Hear() { ++count; }
        int count = 0;
    } ends;
    auto subscription = EventRouter::Global().Subscribe(&ends, {UIEventCode::CountdownTimer_Finished}, &Ends::Hear);
    auto& timer = *Make("Countdown").Find<UICountdownTimer>();
    auto shown = [&](double secondsLeft) {
        timer.UpdateCountdownText(Clock::UtcNow(), Clock::UtcNow() + TimeSpan::FromSeconds(secondsLeft));
        return timer.Owner().FindBelow<Label>(Inactive::Skip)->Text();
    };
    // Until DoUpdate is set, the text stays empty and no end is reported; the count of 0 below
    // covers this call too.
    EXPECT_EQ(shown(-1), "");
    timer.DoUpdate = true;
    // 3789 = 3600 + 3 * 60 + 9.
    EXPECT_EQ(shown(3789), "1h 3m 9s");
    EXPECT_EQ(ends.count, 0);
    // Time that has run out shows as 0s, never as a negative time, and both calls report the end.
    EXPECT_EQ(shown(0) + shown(-5), "0s0s");
    EXPECT_EQ(ends.count, 2);
}

}  // namespace
}  // namespace gridlane
