// The widgets of events and ladders that no screen has.
#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "features/prizes/ui_currency_prize.h"
#include "network/records/prize_records.h"
#include "player/player_default_user_profile.h"
#include "spare/features/ui_event_match_tier_entry.h"
#include "spare/features/ui_events_rq_unlock_text_replacement.h"
#include "spare/features/ui_ladder_prize_grid_entry.h"
#include "tests/support/journey_test.h"

namespace gridlane {

namespace {

class EventWidgetsTest : public JourneyTest {
protected:
    // The screen is opened because Put needs it as the parent of what it instantiates.
    EventWidgetsTest() {
        ReachHome();
        Game::Find<IScreenManager>()->ShowScreen("CustomPuckScreen");
    }
    // Instantiates the named template under CustomPuckScreen and hands back its T. The result is
    // dereferenced unchecked, so T has to be a component that the template really carries.
    template <class T>
    T& Put(const std::string& name) {
        return *Assets::Get<ObjectTemplate>(name)->Instantiate(&Find("CustomPuckScreen")).Find<T>();
    }
};

TEST_F(EventWidgetsTest, APlainRungIsTickedOnceItIsBeaten) {
    PrizeDto cash;
    cash.prizeType = static_cast<int>(PrizeType::Cash);
    cash.prizeValue = "750";
    // Both numbers are 2 and the row reads 3, so the controller counts rounds from zero and the
    // row from one.
    auto rung = std::make_shared<LadderMatchPrizeGridEntryController>(2, 2, std::make_shared<LadderPrize>(cash));
    auto& row = Put<UILadderPrizeGridEntry>("LadderPrizeGridEntry");
    row.SetDataObject(rung);
    row.IsOnscreenCallback();
    EXPECT_THAT(Read("LadderPrizeGridEntry/Round"), testing::EndsWith(" 3"));
    See("*750");
    SceneObject& tick = *row.Owner().FindChild("Prize/Claimed");
    EXPECT_FALSE(tick.IsActiveSelf());
    // The row isn't given its data again: progress going from 2 to 3 on the controller has to
    // reach the tick by itself.
    rung->UpdatePlayerProgress(3);
    EXPECT_TRUE(tick.IsActiveSelf());
}

TEST_F(EventWidgetsTest, AnyPictureCanStandForAnAmount) {
    auto& prize = Put<UIGenericPrize>("GenericPrize");
    prize.SetImageAsync("HomeBackdrop");
    prize.SetAmount(12);
    EXPECT_EQ(Read("GenericPrize/Amount"), "12");
    // The picture loads asynchronously, so the texture may still be null right after
    // SetImageAsync; the amount can be read at once.
    WaitUntil("the picture is there",
              [&] { return prize.Owner().FindBelow<RawImage>(Inactive::Skip)->GetTexture() != nullptr; });
}

TEST_F(EventWidgetsTest, AHintNamesTheLevelThatUnlocksTheEvents) {
    Overlook("UIEventsRQUnlockTextReplacement");  // it has no layout
    auto& hint = Put<UIEventsRQUnlockTextReplacement>("UIEventsRQUnlockTextReplacement");
    // The text is set after the widget was instantiated, so the widget must still replace {0} in a
    // label that changes later.
    hint.Owner().FindBelow<Label>(Inactive::Include)->SetText("From level {0}");
    See("From level " + std::to_string(Game::PlayerDefaultUserProfile()->DefaultUserProfile().EventsUnlockRQ()));
}

TEST_F(EventWidgetsTest, TheTrialFrameOfATierGoesThroughItsFourLayouts) {
    auto& frame = *Put<UIEventMatchTierHalfEntry>("EventMatchTierHalfEntry").TopPanel()->Find<UIEventMatchTierEntry>();
    std::vector<std::string> layouts;
    // Five turns for four layouts: the fifth Setup has to bring back the first one, which is why
    // the last expectation is layouts[0]. Each turn joins the names of the active panels in child
    // order, with a space after each, so the expected strings end in a space.
    for (int turn = 0; turn < 5; ++turn) {
        frame.Setup();
        std::string& shown = layouts.emplace_back();
        for (const auto& panel : frame.Owner().Children()) {
            shown += panel->IsActiveSelf() ? panel->Name() + " " : "";
        }
    }
    EXPECT_THAT(layouts, testing::ElementsAre("Single1 Quarter1 ", "YourRank Single1 Single2 ", "Double ",
                                              "Quarter1 Quarter2 ", layouts[0]));
}

}  // namespace

}  // namespace gridlane
