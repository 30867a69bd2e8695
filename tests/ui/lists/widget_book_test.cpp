// The pages of gridlane-widgets, used with the pointer alone.
#include "tools/widgets/widget_book.h"

#include "foundation/text/parse.h"
#include "spare/ui/ui_drop_down.h"
#include "tests/ui/lists/list_fixture.h"
#include "ui/lists/quick_search.h"
#include "ui/widgets/input/ui_min_max_slider.h"

namespace gridlane {
namespace {

using testing::Contains;
using testing::ElementsAre;

class WidgetBookTest : public ListFixture {
protected:
    WidgetBookTest() : book(Assets::Get<ObjectTemplate>("WidgetBook")->Instantiate()) { RunFrames(2); }

    // The name has to exist in the book, as the result is dereferenced at once. Inactive objects
    // count too, so a part can be looked up while its page is hidden.
    SceneObject& The(std::string_view name) const { return *book.FindDescendant(name, Inactive::Include); }
    template <class T>
    T& In(std::string_view name) const {
        return *The(name).FindBelow<T>(Inactive::Include);
    }
    void Open(std::string_view tab) {
        Tap(The(tab));
        RunFrames(3);
    }

    SceneObject& book;
};

TEST_F(WidgetBookTest, AFlungListStaysFullAndMakesNoObject) {
    Open("ListsTab");
    auto& list = In<UIRecyclingList>("LongList");
    // The child objects are noted before the fling and must be the very same ones, in whatever
    // order, after it: rows that leave at one end have to be reused at the other.
    std::vector<SceneObject*> objects = list.Owner().Children();
    Drag(Middle(The("LongList")) - glm::vec2(0, 150), {0, 600}, 4);
    for (int frame = 0; frame < 90; ++frame) {
        RunFrames(1);
        Seen(list);
    }
    // Shows that the fling really carried the list along; a list that stood still would pass the
    // comparison of objects too.
    EXPECT_GT(Seen(list).front(), 20);
    EXPECT_THAT(list.Owner().Children(), testing::UnorderedElementsAreArray(objects));
}

TEST_F(WidgetBookTest, TheScrollBarGoesToTheMiddleInOneStep) {
    Open("ListsTab");
    SceneObject& bar = *The("LongList").FindChild("Bar");
    glm::vec2 handle = Middle(*bar.FindChild("Way/Handle"));
    // Drag wants a distance, hence the goal less the handle's present middle. The single step
    // makes the list leap over thousands of rows at once instead of passing them one by one.
    Drag(handle, Middle(bar) - handle + glm::vec2(8, 0), 1);
    EXPECT_THAT(Seen(In<UIRecyclingList>("LongList")), Contains(2500));
}

TEST_F(WidgetBookTest, TheQuickBarTellsWhereItLandsAndJumpsWhenLetGo) {
    Open("ListsTab");
    auto& list = In<UIRecyclingList>("WideList");
    // Sent as separate events and not as a Drag, so that the bubble and the list can be read while
    // the pointer is still down. Until the release the list stays at row 1.
    Send(InputKind::PointerDown, Middle(*The("QuickBar").FindChild("Way/Handle")));
    glm::vec2 goal = Middle(The("QuickBar")) + glm::vec2(200, 0);
    Send(InputKind::PointerMove, goal);
    int promised = static_cast<int>(Parse<float>(In<Label>("Bubble").Text()).value());
    EXPECT_GT(promised, 3000);
    EXPECT_EQ(In<CanvasGroup>("Bubble").Alpha(), 1);
    EXPECT_EQ(Seen(list).front(), 1);

    Send(InputKind::PointerUp, goal);
    RunFrames(2);
    EXPECT_THAT(Seen(list), Contains(promised));
    EXPECT_EQ(In<CanvasGroup>("Bubble").Alpha(), 0);
}

TEST_F(WidgetBookTest, ARowAddedToAShortListShows) {
    Open("ListsTab");
    EXPECT_THAT(Seen(In<UIRecyclingList>("ShortList")), ElementsAre(1, 2));
    Tap(The("Add"));
    EXPECT_THAT(Seen(In<UIRecyclingList>("ShortList")), ElementsAre(1, 2, 3));
}

TEST_F(WidgetBookTest, ATabScrollsToItsSectionAndScrollingMovesTheTab) {
    Open("ListsTab");
    auto& tabs = In<UITabbedMenu>("SectionTabs");
    auto& grid = In<SampleGrid>("Sections");
    Open("GoldTab");
    EXPECT_EQ(tabs.CurrentActiveTabIndex(), 1);
    // Only entries in use have objects, so the one with data index 9 is searched for and asserted
    // before it is dereferenced. It is the first of the Gold section and should stand at the
    // window's left edge.
    auto first = std::ranges::find(grid.GridEntriesUsed(), 9, [](const auto& entry) { return entry->DataIndex(); });
    ASSERT_NE(first, grid.GridEntriesUsed().end());
    EXPECT_EQ((*first)->Owner().FindBelow<Label>(Inactive::Skip)->Text(), "Gold 1");
    EXPECT_NEAR(BoundsOnScreen((*first)->Owner()).min.x, BoundsOnScreen(grid.ParentScrollRect()->Owner()).min.x, 0.5f);

    auto turnWheel = [&](float notches) {
        Input::Push({.kind = InputKind::Scroll, .position = Middle(*grid.Owner().Parent()), .scroll = {0, notches}});
        RunFrames(2);
        return tabs.CurrentActiveTabIndex();
    };
    EXPECT_EQ(turnWheel(2), 0);
    // The first entry of so short a section can't reach the left edge, so the last tab has to be
    // chosen because the list has arrived at its end.
    EXPECT_EQ(turnWheel(-100), 2) << "the last section is shorter than the window";
    Open("OffersTab");
    EXPECT_EQ(tabs.CurrentActiveTabIndex(), 2) << "it is disabled";
}

TEST_F(WidgetBookTest, TheSearchBoxWritesIntoTheQuery) {
    struct Query : ISearchableQuery {
        void SetFilterText(const std::string& key, const std::string& text) override { written = key + "=" + text; }
        std::string FilterText(const std::string&) const override { return ""; }
        std::string written;
    } query;
    Open("ListsTab");
    auto& search = In<QuickSearch>("Search");
    search.Setup([&] { search.HandleSearchString(query); });
    Tap(*The("Search").FindChild("Toggle"));
    Input::Push({.kind = InputKind::Text, .text = "Erle"});
    RunFrames(1);
    EXPECT_EQ(query.written, "stringsearch=Erle");
    Tap(The("Reset"));
    EXPECT_EQ(query.written, "stringsearch=");

    In<TextField>("Search").SetText("Pappel");
    // Leaving the page turns the search off without clearing the filter, so the query keeps the
    // last text instead of receiving an empty one.
    Open("BasicsTab");
    EXPECT_FALSE(search.IsSearchActive());
    EXPECT_EQ(query.written, "stringsearch=Pappel") << "a box that is switched off tells nobody";
}

TEST_F(WidgetBookTest, SidewaysDragsMoveAHandleAndUpwardOnesTheListAroundIt) {
    Open("GadgetsTab");
    auto& years = In<UIMinMaxSlider>("Year");
    auto& list = In<ScrollView>("RangeList");
    SceneObject& min = *The("Year").FindChild("Way/Min");
    // The larger part of the movement decides: 100 sideways against 20 upwards belongs to the
    // slider, 20 against 120 further down to the list.
    Drag(Middle(min), {-100, 20}, 3);
    EXPECT_LT(years.Values().minValue, 1955);
    EXPECT_EQ(years.Values().maxValue, 1990);
    EXPECT_EQ(list.NormalizedPosition().y, 1);

    // 900 is far past the other handle, so the minimum stops at the maximum, 1990. With both on
    // one spot the press alone can't tell which is meant, and the next drag to the right picks the
    // maximum.
    Drag(Middle(min), {900, 0}, 3);
    EXPECT_EQ(years.Values().minValue, 1990) << "the handles don't cross";
    Drag(Middle(min), {60, 0}, 3);
    EXPECT_GT(years.Values().maxValue, 1990) << "and part in the direction of the drag";

    UIMinMaxSlider::MinMaxValues before = years.Values();
    Drag(Middle(min), {20, 120}, 4);
    EXPECT_EQ(years.Values(), before);
    EXPECT_LT(list.NormalizedPosition().y, 0.9f);
}

TEST_F(WidgetBookTest, ADropDownShowsWhatWasChosen) {
    Open("GadgetsTab");
    Tap(The("Sort"));
    auto entries = The("Sort").FindAllBelow<UIDropDownEntry>(Inactive::Skip);
    ASSERT_EQ(entries.size(), 3u);
    RunFrames(1);
    Tap(entries[2]->Owner());
    EXPECT_EQ(In<Label>("Sort").Text(), "By year");
    EXPECT_FALSE(In<UIDropDown>("Sort").DropDownRoot()->IsActiveSelf());
}

}  // namespace
}  // namespace gridlane
