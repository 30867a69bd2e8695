/*
 * Tests the lists that keep only as many entries as their window needs and hand them on to other
 * items while scrolling. Most tests build a list with Filled, which adds it to a template, sets
 * its items and lets it fill. They then change data, focus, size or position, run frames so that
 * the list can react, and read the visible numbers with Seen, which itself fails on holes and on
 * numbers out of order. Items are numbered from 1, so the item at index 0 shows 1.
 */
#include <random>

#include "contracts/ui/ui_event_code.h"
#include "foundation/dependency_injector.h"
#include "platform/assets/async_load_delegate.h"
#include "tests/support/frames.h"
#include "tests/ui/lists/list_fixture.h"

namespace gridlane {
namespace {

using testing::Contains;
using testing::ElementsAre;

/// Every third item is short, and the last has an entry of its own.
class UnevenList : public Numbered<UIPooledScroller> {
    DESCRIBE(UnevenList, UIPooledScroller)
public:
    Ref<UIGridEntry> own;
    float position = 0;
    float GridDataSourceFocusPosition() const override { return position; }

protected:
    // Indices 0, 3, 6 and so on get 10 units along the scrolling direction, the others 60. Along()
    // picks width or height, so the same list serves both directions.
    void ConfirmGridEntrySize(int index, float& width, float& height) override {
        (Along() == 0 ? width : height) = index % 3 == 0 ? 10 : 60;
    }
    void ConfirmGridEntry(int index, Ref<UIGridEntry>& entry) override {
        if (index == std::ssize(numbers) - 1) {
            // The entry is made when the last item is first needed and then used again, so there
            // is at most one per list.
            entry = own = own ? own : SetupGridEntry(*GridEntryPrefab());
        }
    }
};
DESCRIBED(UnevenList)

/// Counts how often an entry loses its item.
class LoyalScroll : public NumberedScroll {
    DESCRIBE(LoyalScroll, NumberedScroll)
public:
    int losses = 0;

protected:
    void DeactivateGridEntry(UIGridEntry& entry) override {
        // Counts before handing on, so the base class still does its part.
        ++losses;
        NumberedScroll::DeactivateGridEntry(entry);
    }
};
DESCRIBED(LoyalScroll)

struct InputSwitches : Object {
    void Hear(bool isOn) { heard.push_back(isOn); }
    // Declared before the subscription, which writes to it: members are destroyed in reverse, so
    // the subscription ends while the list still exists.
    std::vector<bool> heard;
    RouterSubscription subscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::Screen_EnableInput}, &InputSwitches::Hear);
};

class RecyclingListTest : public ListFixture {
protected:
    // Leaves the list unfilled, so that a test can still change layout, window or prefab before
    // the first refresh.
    template <class List>
    List& Add(const std::string& kind, int count) {
        List& list = Make(kind).FindChild("Content")->template AddComponent<List>();
        Author(list, "m_gridEntryPrefab", Assets::Get<ObjectTemplate>("SampleColumn"));
        list.SetCount(count);
        return list;
    }
    template <class List>
    List& Filled(const std::string& kind, int count) {
        List& list = Add<List>(kind, count);
        list.OnRefreshContent({});
        list.OnRefreshContent({});  // a second call before the list is filled makes no second pool
        RunFrames(2);
        return list;
    }

    // Walks a list through up to 200 random steps and looks for holes after each. The fixed seed
    // repeats the same steps on each run, so a failure can be reproduced. A failure ends the walk,
    // and later walks in the same test then take no steps.
    template <class List>
    void Torment(const std::string& kind) {
        SCOPED_TRACE(kind + " " + std::string(List::StaticClass().name));
        List& list = Filled<List>(kind, 300);
        ScrollView& view = *list.ParentScrollRect();
        std::mt19937 random(7);
        auto share = [&] { return std::uniform_real_distribution(0.f, 1.f)(random); };
        for (int step = 0; step < 200 && !HasFailure(); ++step) {
            switch (random() % 6) {
                case 0:
                    // The counts include an empty list, a few items that may not fill the window,
                    // and the change by one between 299 and 300.
                    list.SetCount(std::array{0, 1, 3, 5, 8, 299, 300}[random() % 7]);
                    list.DetectGridChanges(random() % 2 == 0);
                    break;
                case 1:
                    // Gives 400 to 1200 by 300 to 900 units. The braces also fix the order of the
                    // two random calls.
                    view.Owner().GetRect()->SetSizeDelta({400 + 800 * share(), 300 + 600 * share()});
                    break;
                case 2:
                    view.SetNormalizedPosition({share(), share()});
                    break;
                default:
                    // Half of the steps land here and move by at most 0.01 of the way, as a
                    // scrolling finger would; case 2 jumps anywhere.
                    view.SetNormalizedPosition(glm::clamp(view.NormalizedPosition() + (share() - 0.5f) / 50, 0.f, 1.f));
            }
            RunFrames(1);
            // The result is not needed, as the checks are inside Seen.
            Seen(list);
        }
        view.Owner().Destroy();
    }
};

TEST_F(RecyclingListTest, TheWindowIsFullWhateverHappensToDataPositionAndSize) {
    for (const char* kind : {"ListDown", "ListAcross"}) {
        Torment<NumberedScroll>(kind);
        Torment<NumberedScroller>(kind);
        Torment<UnevenList>(kind);
    }
}

TEST_F(RecyclingListTest, EntriesShareTheWindowAndAreAsFewAsFillIt) {
    auto& list = Add<NumberedScroll>("ListDown", 10);
    list.ParentScrollRect()->Owner().GetRect()->SetSizeDelta({500, 1000});
    list.Owner().Find<LineLayout>()->SetSpacing(10);
    list.Owner().Find<LineLayout>()->SetPadding({.top = 20, .bottom = 30});
    // The window, spacing and padding are set before this first refresh, so the entry size and the
    // pool are worked out from them.
    list.OnRefreshContent({});
    RunFrames(2);
    EXPECT_EQ(list.GetGridEntrySize(), 272);
    EXPECT_EQ(list.GridEntriesUsed().size() + list.GridEntriesUnused().size(), 6u);
    // All ten items count towards the length, though only six entries exist: 20 + 2720 + 90 + 30 =
    // 2860.
    EXPECT_EQ(list.ScrollerRectTransform().Size().y, 20 + 10 * 272 + 9 * 10 + 30);
}

TEST_F(RecyclingListTest, AResetBringsTheFocusToTheFrontAndARefreshWithoutOneStays) {
    auto& list = Filled<NumberedScroll>("ListDown", 100);
    list.focus = 40;
    list.DetectGridChanges(true);
    RunFrames(1);
    EXPECT_EQ(Seen(list).front(), 40);
    // Without a focus, a refresh that is no reset keeps 40 in front even though the data has
    // grown. Only the reset below goes back to 1.
    list.focus = {};
    list.AddRow();
    RunFrames(1);
    EXPECT_EQ(Seen(list).front(), 40);
    list.DetectGridChanges(true);
    RunFrames(1);
    EXPECT_EQ(Seen(list).front(), 1);
}

TEST_F(RecyclingListTest, TheFocusIsFoundAlsoWhenTheWindowHasChangedWhileTheListWasHidden) {
    auto& list = Filled<UnevenList>("ListAcross", 100);
    for (float width : {1100.f, 400.f}) {
        list.ParentScrollRect()->Owner().SetActive(false);
        list.ParentScrollRect()->Owner().GetRect()->SetSizeDelta({width, 300});
        // This frame passes while the list is off, so the new width has to be noticed once it is
        // on again. The second pass narrows the window from 1100 to 400.
        RunFrames(1);
        list.focus = 40;
        list.OnRefreshContent({});
        list.ParentScrollRect()->Owner().SetActive(true);
        RunFrames(2);
        EXPECT_EQ(Seen(list).front(), 40) << width;
    }
}

TEST_F(RecyclingListTest, TheEndAndTheFocusStayInTheWindowWhenItChanges) {
    auto& list = Filled<UnevenList>("ListDown", 100);
    auto resize = [&](float height) {
        list.ParentScrollRect()->Owner().GetRect()->SetSizeDelta({500, height});
        RunFrames(2);
    };
    // Zero stands for no focus here, which works because items start at 1. In that case the list
    // is scrolled to its end, and item 100 has to stay visible instead.
    for (int focus : {0, 94}) {
        SCOPED_TRACE(focus);
        resize(900);
        list.focus = focus ? Param(focus) : Param();
        list.DetectGridChanges(true);
        if (!focus) {
            list.ParentScrollRect()->SetVerticalPosition(0);
        }
        // The six items behind 94 take 60 + 60 + 10 + 60 + 60 + 10 = 260 units. In a window of
        // 200, a list that held on to its end alone would lose sight of 94.
        for (float height : {300.f, 800.f, 200.f}) {
            resize(height);
            EXPECT_THAT(Seen(list), Contains(focus ? focus : 100)) << height;
        }
    }
}

TEST_F(RecyclingListTest, ARefreshTakesNoItemFromItsEntryWhereverTheListStands) {
    auto& list = Filled<LoyalScroll>("ListAcross", 100);
    // The ends and the places just beside them are included, where the range of used entries
    // touches the first or last item.
    for (float place : {0.f, 0.01f, 0.5f, 0.99f, 1.f}) {
        SCOPED_TRACE(place);
        list.ParentScrollRect()->SetNormalizedPosition({place, 0});
        RunFrames(2);
        // Scrolling may rightly take items from entries, so the count starts anew after it. No
        // frame runs before the check, so only the refresh itself is measured.
        list.losses = 0;
        list.DetectGridChanges(false);
        EXPECT_EQ(list.losses, 0);
    }
}

TEST_F(RecyclingListTest, WithShuffleTheOthersKeepTheirEntriesWhenAnItemLeaves) {
    auto& list = Filled<NumberedScroll>("ListAcross", 100);
    Author(list, "m_doShuffle", true);
    std::vector<Ref<UIGridEntry>> before = list.GridEntriesUsed();
    // Erases the item with the value 2, not the one at index 2.
    std::erase(list.numbers, 2);
    list.DetectGridChanges(false);
    RunFrames(1);
    EXPECT_THAT(Numbers(list), ElementsAre(1, 3, 4, 5, 6));
    // The entry that showed 3 was third and is now second, still with its item. The list of
    // entries must also match their places from left to right.
    EXPECT_EQ(list.GridEntriesUsed()[1], before[2]);
    EXPECT_TRUE(
        std::ranges::is_sorted(list.GridEntriesUsed(), {}, [](const auto& entry) { return Middle(entry->Owner()).x; }));
}

TEST_F(RecyclingListTest, EachItemOfAListDownHasItsOwnSizeAndOwnEntriesStayOutOfThePool) {
    auto& list = Filled<UnevenList>("ListDown", 50);
    EXPECT_EQ(list.GridEntriesUsed()[0]->GetRectTransform().Size().y, 10);
    EXPECT_EQ(list.GridEntriesUsed()[1]->GetRectTransform().Size().y, 60);
    // Item 50 is the last one, which brings its own entry into use at the back.
    list.focus = 50;
    list.DetectChanges(true);
    EXPECT_EQ(list.GridEntriesUsed().back(), list.own);

    // The focus is cleared so that the position decides: 0.5 of 50 items has to show item 25. The
    // last item is then out of use, and its entry must not be in the pool, where another item
    // could get it.
    list.focus = {};
    list.position = 0.5f;
    list.DetectChanges(true);
    RunFrames(1);
    EXPECT_THAT(Seen(list), Contains(25));
    EXPECT_THAT(list.GridEntriesUnused(), testing::Not(Contains(list.own)));
}

// A glide switches input off when it starts. Each ending interrupts or finishes a glide to item 60
// after five frames, and must switch input on exactly once, as the last thing heard.
TEST_F(RecyclingListTest, HoweverAGlideEndsInputIsOnAgain) {
    const std::pair<const char*, std::function<void(NumberedScroller&)>> endings[] = {
        {"it arrives",
         [](auto& list) {
             RunSeconds(1.1);
             EXPECT_EQ(Seen(list).front(), 60);
         }},
        {"another one follows",
         [](auto& list) {
             // There is no item -5, so the glide ends at the first one. The new glide takes over
             // from the old one, and input must not come on in between, or it would be counted
             // twice.
             list.ScrollToObject(-5);
             RunSeconds(1.1);
             EXPECT_EQ(Seen(list).front(), 1);
         }},
        {"the list is switched off", [](auto& list) { list.Owner().Parent()->SetActive(false); }},
        {"the list dies", [](auto& list) {
             list.Owner().Parent()->Destroy();
             RunFrames(1);
         }}};
    for (const auto& [name, end] : endings) {
        SCOPED_TRACE(name);
        auto& list = Filled<NumberedScroller>("ListAcross", 100);
        // Made after the list is filled and anew for each ending, so it hears only this glide.
        InputSwitches input;
        list.ScrollToObject(60);
        RunFrames(5);
        EXPECT_TRUE(list.IsScrollingToObject());
        EXPECT_THAT(input.heard, ElementsAre(false));
        end(list);
        EXPECT_EQ(std::ranges::count(input.heard, true), 1);
        EXPECT_TRUE(input.heard.back());
    }
}

TEST_F(RecyclingListTest, BookendsStandBeforeAndBehindTheItems) {
    auto& list = Add<NumberedBookends>("ListAcross", 20);
    LightDependencyInjector injector;
    injector.Bind<IAsyncResourceLoader>(&canvas.AddComponent<AsyncLoadDelegate>());
    injector.Inject(list);
    // Takes away the prefab that Add has set, so the entries have to come from the default name
    // through the bound loader. All of this has to stand before OnInit.
    Author(list, "m_gridEntryPrefab", std::shared_ptr<ObjectTemplate>());
    Author(list, "m_defaultGridEntryName", std::string("SampleColumn"));
    // "Missing" comes first, to show that a name that cannot be loaded does not hold up the panel
    // behind it.
    Author(list, "m_headerPanelNames", std::vector<std::string>{"Missing", "Panel"});
    list.AddToFooterPrefabs(Assets::Get<ObjectTemplate>("MainButton"));
    list.OnInit({});
    // Loading takes frames. ASSERT stops the test here if the list stays empty, as the lines below
    // use its first and last entries.
    ASSERT_TRUE(RunFramesUntil([&] { return list.HasBeenPopulated(); }));
    Rect window = BoundsOnScreen(*list.Owner().Parent());
    Rect header = BoundsOnScreen(*list.Owner().FindChild("Panel"));
    EXPECT_EQ(header.min.x, window.min.x);
    // The first entry stands 24 units behind the header, and the last one equally far before the
    // footer.
    EXPECT_EQ(BoundsOnScreen(list.GridEntriesUsed().front()->Owner()).min.x, header.Max().x + 24);

    list.ParentScrollRect()->SetHorizontalPosition(1);
    RunFrames(1);
    Rect footer = BoundsOnScreen(*list.Owner().FindChild("MainButton"));
    // At the far end the places come from a scrolled position, so a small rounding error is
    // allowed.
    EXPECT_NEAR(footer.Max().x, window.Max().x, 0.01f);
    EXPECT_NEAR(BoundsOnScreen(list.GridEntriesUsed().back()->Owner()).Max().x, footer.min.x - 24, 0.01f);
}

}  // namespace
}  // namespace gridlane
