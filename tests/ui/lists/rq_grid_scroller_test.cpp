/*
 * Checks how a quick scroll bar turns ratings and handle positions into rows of a card list, and
 * back into the text of its bubble. The fixture fills and refreshes one list first and then hangs
 * a bar on it, because the bar is authored with that list's scroller. Ratings go in through
 * SearchForIndex or a routed event, positions through the Scrollbar's value. A ladder's bar
 * reports the chosen index to a callback and leaves the list where it is.
 */
#include "ui/lists/rq_grid_scroller.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/sheets/design_sheets.h"
#include "tests/ui/lists/list_fixture.h"

namespace gridlane {
namespace {

class RowsOfCards : public UIPooledScroll {
    DESCRIBE(RowsOfCards, UIPooledScroll)
public:
    std::vector<std::shared_ptr<GridRow>> rows;
    GridItems GridDataSource() const override { return rows; }
};
DESCRIBED(RowsOfCards)

/// A list like the garage's: a row of buttons, a row for every second rating from 60 down to 22, and a row of free
/// slots.
class RQGridScrollerTest : public ListFixture {
protected:
    RQGridScrollerTest() : list(Make("ListAcross").FindChild("Content")->AddComponent<RowsOfCards>()) {
        LoadDesignSheets("data/sheets");
        list.rows.push_back(std::make_shared<GridRow>());
        // Twenty rows for 60 down to 22 take the indexes 1 to 20, since the empty row of buttons
        // is 0, and the free slots end up at 21. A rating r therefore lies at (60 - r) / 2 + 1,
        // for instance 40 at 11.
        for (int rating = 60; rating > 20; rating -= 2) {
            list.rows.push_back(std::make_shared<GridRow>(std::vector<Param>{CardOf(rating), {}}));
        }
        list.rows.push_back(std::make_shared<GridRow>(std::vector<Param>(2)));
        Author(list, "m_gridEntryPrefab", Assets::Get<ObjectTemplate>("SampleColumn"));
        list.OnRefreshContent({});
        scroller = AddBar<RQGridScroller>();
    }

    template <class Scroller>
    Scroller& AddBar() {
        // Made inactive so that the fields are authored, and the template's own QuickGridScroller
        // is off, before the bar starts to work.
        SceneObject& bar = Assets::Get<ObjectTemplate>("QuickScrollBar")->InstantiateInactive(&canvas);
        bar.Find<QuickGridScroller>()->SetEnabled(false);
        Scroller& added = bar.AddComponent<Scroller>();
        Author(added, "m_gridScrollerRectTransform", OptionalRef<RectTransform>(&list.ScrollerRectTransform()));
        Author(added, "m_valueDisplay", bar.FindChild("Way/Handle/Bubble")->Find<CanvasGroup>());
        Author(added, "m_valueText", bar.FindBelow<Label>(Inactive::Include));
        bar.SetActive(true);
        RunFrames(3);
        return added;
    }

    static std::shared_ptr<CardRecord> CardOf(int rating) {
        for (const auto& car : DesignTable<CardList>()->AllCards()) {
            if (car->HandRating() == rating) {
                return std::make_shared<CardRecord>(*car);
            }
        }
        throw std::runtime_error("No car has that rating");
    }

    RowsOfCards& list;
    Ref<RQGridScroller> scroller;
};

TEST_F(RQGridScrollerTest, ARequestFindsThatRatingOrTheBestBelowIt) {
    // Without an exact match the next lower rating wins, so 41 goes to the row of 40; 5 is below
    // them all and falls back to row 0.
    for (auto [rating, row] : {std::pair(40, 11), {41, 11}, {99, 1}, {22, 20}, {5, 0}}) {
        EXPECT_EQ(scroller->SearchForIndex(rating), row) << rating;
    }
    Route(UIEventCode::Hand_SkipToRQRequest, 41);
    RunFrames(2);
    EXPECT_THAT(
        list.GridEntriesUsed(),
        testing::Contains(testing::Truly([](const Ref<UIGridEntry>& entry) { return entry->DataIndex() == 11; })));

    list.rows.pop_back();
    EXPECT_EQ(scroller->SearchForIndex(22), 20) << "a list without free slots ends with cards";
}

TEST_F(RQGridScrollerTest, TheBubbleShowsRatingsAndAtTheEndTheSlots) {
    // The last index is 21, so 11 / 21 stands for row 11 with its rating of 40, and 1 for the free
    // slots.
    for (auto [value, text] : {std::pair(0.01f, "58"), {11 / 21.f, "40"}, {1, "Slots"}}) {
        scroller->Owner().Find<Scrollbar>()->SetValue(value);
        EXPECT_EQ(scroller->Owner().FindBelow<Label>(Inactive::Include)->Text(), text);
    }
}

TEST_F(RQGridScrollerTest, TheBarOfALadderOnlyTellsWhichRungWasChosen) {
    auto& rungs = AddBar<ChallengeRungQuickScroller>();
    int chosen = -1;
    rungs.SetUponSkipToIndexCallback([&](int index) { chosen = index; });
    rungs.Owner().Find<Scrollbar>()->SetValue(11 / 21.f);
    // The label counts from 1 and the callback from 0, so rung 12 is index 11.
    EXPECT_EQ(rungs.Owner().FindBelow<Label>(Inactive::Include)->Text(), "12");
    PointerEvent letGo;
    rungs.OnPointerUp(letGo);
    RunFrames(2);
    EXPECT_EQ(chosen, 11);
    EXPECT_EQ(list.Progress(), 0);
}

}  // namespace
}  // namespace gridlane
