/*
 * Covers the plain grid, the tiles that hold other tiles, and the tabbed menu. The grid tests feed
 * data to a grid or tile and read back the entries, texts and active states. The tab tests put
 * handlers into a menu of three buttons that write each entering and leaving into one shared list,
 * so that the order of calls can be compared. The last test joins both halves: a tab opens a panel
 * and fills the grid on it.
 */
#include "spare/ui/toggle_ui_grid_tab_menu_behaviour.h"
#include "tests/ui/lists/list_fixture.h"
#include "ui/lists/tabs/tab_menu_behaviours.h"
#include "ui/lists/tabs/ui_dynamic_tabbed_menu.h"
#include "ui/lists/ui_boiler_plate_tile.h"
#include "ui/lists/ui_dual_grid_entry_tile.h"
#include "ui/lists/ui_grid.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

class NumberGrid : public UIGrid {
    DESCRIBE(NumberGrid, UIGrid)
public:
    std::vector<int> numbers;
    bool isSorted = false;

    GridItems GridDataSource() const override { return numbers; }
    std::shared_ptr<ObjectTemplate> GridEntryPrefab() const override {
        return Assets::Get<ObjectTemplate>("SampleColumn");
    }
    bool IsGridSorted() const override { return isSorted; }
    int SortGridEntriesCallback(const UIGridEntry& a, const UIGridEntry& b) const override {
        // The sign of the difference gives the order: 5 against 9 is -4, so 5 comes first.
        return a.DataObject().ValueOr(0) - b.DataObject().ValueOr(0);
    }
};
DESCRIBED(NumberGrid)

class SampleDualTile : public UIDualGridEntryTile<SampleTile> {
    DESCRIBE(SampleDualTile, UIElement)
public:
    using UIDualGridEntryTile::m_tile1;
    using UIDualGridEntryTile::m_tile2;
};
DESCRIBED(SampleDualTile)

/// Counts its refreshes, and changes between on and off with each.
class FickleTile : public UIElement {
    DESCRIBE(FickleTile, UIElement)
public:
    int refreshes = 0;
    void OnRefreshContent(const Param&) override {
        ++refreshes;
        // Switching itself in the middle of a refresh is the trap: code that goes through the
        // active tiles and then the inactive ones would meet a tile twice that has just changed
        // sides.
        Owner().SetActive(!Owner().IsActiveSelf());
    }
};
DESCRIBED(FickleTile)

struct TellingTab : ITabMenuHandler {
    TellingTab(std::vector<std::string>& to, int number) : told(to), name(std::to_string(number)) {}
    void OnTabEntered(UITabbedMenu&) override { told.push_back((WasDoubleClicked ? "twice " : "in ") + name); }
    void OnTabExited(UITabbedMenu&) override { told.push_back("out " + name); }
    // Only tab 2 takes double clicks, so only there does a click have to wait.
    bool CanBeDoubleClicked() const override { return name == "2"; }
    std::vector<std::string>& told;
    std::string name;
};

using GridsTest = ListFixture;

TEST_F(GridsTest, APlainGridKeepsOneEntryForEachItem) {
    auto& grid = Make("ListAcross").FindChild("Content")->AddComponent<NumberGrid>();
    auto shown = [&](std::vector<int> numbers) {
        grid.numbers = std::move(numbers);
        grid.OnRefreshContent({});
        RunFrames(1);
        std::vector<int> found;
        for (SceneObject* child : grid.Owner().Children()) {
            found.push_back(child->Find<UIGridEntry>()->DataObject().ValueOr(0));
        }
        return found;
    };
    // Equal items share one entry, so the second 7 adds nothing.
    EXPECT_THAT(shown({5, 7, 7, 9}), ElementsAre(5, 7, 9));
    Ref<UIGridEntry> five = grid.GridEntries().front();
    // Unsorted, 5 and 9 keep their places, 7 goes, and the new 1 is added behind them.
    EXPECT_THAT(shown({1, 5, 9}), ElementsAre(5, 9, 1));
    grid.isSorted = true;
    EXPECT_THAT(shown({9, 5, 1}), ElementsAre(1, 5, 9));
    // The entry made for 5 in the first call has survived both changes and only moved to index 1.
    EXPECT_EQ(grid.GridEntries()[1], five);
}

TEST_F(GridsTest, ADualTileShowsOneOrTwo) {
    auto& dual = SceneObject::Create("Dual", &canvas).AddComponent<SampleDualTile>();
    dual.m_tile1 = Make("SampleTile").Find<SampleTile>();
    dual.m_tile2 = Make("SampleTile").Find<SampleTile>();
    auto tile = [](const char* name) { return std::make_shared<SampleTileController>(name); };
    // A single controller fills the first tile and switches the second off; the pair below has to
    // switch it on again.
    dual.OnRefreshContent(tile("alone"));
    EXPECT_EQ(dual.m_tile1->name->Text(), "alone");
    EXPECT_FALSE(dual.m_tile2->Owner().IsActiveSelf());
    dual.OnRefreshContent(std::make_shared<DualGridEntryTileController<SampleTile>>(tile("upper"), tile("lower")));
    EXPECT_EQ(dual.m_tile1->name->Text() + dual.m_tile2->name->Text(), "upperlower");
    EXPECT_TRUE(dual.m_tile2->Owner().IsActiveSelf());
}

TEST_F(GridsTest, EachKindOfABoilerPlateTileHearsARefreshOnce) {
    SceneObject& object = SceneObject::Create("Entry", &canvas);
    auto& entry = object.AddComponent<UIBoilerPlateGridEntry>();
    auto& tile = object.AddComponent<UIBoilerPlateTile>();
    auto& on = SceneObject::Create("On", &object).AddComponent<FickleTile>();
    auto& off = SceneObject::CreateInactive("Off", &object).AddComponent<FickleTile>();
    Author(tile, "m_tiles", std::vector<Ref<UIElement>>{&on, &off});
    // The tile has one child that is on and one that is off. Both must be refreshed, and once
    // each, although each flips its state while it is being refreshed.
    entry.IsOnscreenCallback();
    EXPECT_EQ(std::pair(on.refreshes, off.refreshes), std::pair(1, 1));
}

class TabsTest : public ListFixture {
protected:
    TabsTest() : menu(SceneObject::Create("Tabs", &canvas).AddComponent<UIDynamicTabbedMenu>()) {
        buttons = menu.CreateButtons(3);
        AddTabs();
    }
    void AddTabs() {
        for (int index = 0; index < menu.NumberOfTabs(); ++index) {
            menu.AddTab(index, std::make_shared<TellingTab>(told, index));
        }
    }
    // Empties the list as it hands it out, so each call returns only what was told since the one
    // before.
    std::vector<std::string> Told() { return std::exchange(told, {}); }

    // The handlers keep a reference to this list, so they must not write to it after the fixture
    // is gone.
    std::vector<std::string> told;
    UIDynamicTabbedMenu& menu;
    std::vector<Ref<UITabButton>> buttons;
};

TEST_F(TabsTest, TabsHearOfAChangeInTheOrderOfTheRow) {
    // Going from 0 to 1 tells "out 0", "in 1", but going back tells "in 0", "out 1": the lower
    // index speaks first, whether it is entered or left. The repeated 1 and the indices 7 and -1,
    // which are outside the three tabs, tell nothing.
    for (int index : {0, 1, 1, 7, -1, 0}) {
        menu.SelectTab(index);
    }
    EXPECT_THAT(Told(), ElementsAre("in 0", "out 0", "in 1", "in 0", "out 1"));
    // Replacing the handlers does not close tab 0. The new handler hears no second entry, and the
    // button still looks selected.
    menu.ClearAllTabs();
    AddTabs();
    menu.ReturnToDefaultTab();
    EXPECT_THAT(Told(), ElementsAre()) << "it has stayed open";
    EXPECT_TRUE(buttons[0]->Owner().FindChild("Selected")->IsActiveInHierarchy());
}

TEST_F(TabsTest, DisablingTheOpenTabOpensTheDefaultOneWhichCannotBeDisabled) {
    menu.SelectTab(1);
    // Tab 0 is the default one, so this call has no effect. The next one closes the open tab 1 and
    // falls back to tab 0, which proves that it is still usable.
    menu.DisableTab(0);
    menu.DisableTab(1);
    EXPECT_THAT(Told(), ElementsAre("in 1", "in 0", "out 1"));
    EXPECT_TRUE(buttons[1]->Owner().FindChild("Disabled")->IsActiveSelf());
    menu.UndisableTab(1);
    menu.SelectTab(1);
    EXPECT_THAT(Told(), ElementsAre("out 0", "in 1"));
}

TEST_F(TabsTest, AClickWaitsForASecondOneWhereThatMeansSomething) {
    // After 0.1 seconds the menu still waits for a second click; after 0.2 it has settled for a
    // single one.
    menu.SelectTab(2, UITabbedMenu::By::Click);
    RunSeconds(0.1);
    EXPECT_THAT(Told(), ElementsAre());
    RunSeconds(0.1);
    EXPECT_THAT(Told(), ElementsAre("in 2"));

    menu.SelectTab(0);
    Told();
    menu.SelectTab(2, UITabbedMenu::By::Click);
    RunFrames(3);
    menu.SelectTab(2, UITabbedMenu::By::Click);
    // Runs well past the waiting time, to show that the first click is used up by the double click
    // and brings no late "in 2".
    RunSeconds(1);
    EXPECT_THAT(Told(), ElementsAre("out 0", "twice 2"));
}

TEST_F(TabsTest, FreedButtonsComeBackFromLeftToRight) {
    menu.FreeButtons(buttons);
    buttons = menu.CreateButtons(4);
    // The three freed buttons are used again and just one is new; otherwise there would be seven
    // children.
    EXPECT_EQ(menu.Owner().Children().size(), 4u);
    EXPECT_TRUE(std::ranges::is_sorted(buttons, {}, [](const auto& button) { return button->Owner().SiblingIndex(); }));
}

TEST_F(TabsTest, ATabShowsItsPanelAndFillsTheGridOnIt) {
    struct Tiles : Object, IUIGenericGridController<SampleTile> {
        TileControllers<SampleTile> tiles{std::make_shared<SampleTileController>("Coupe")};
        const TileControllers<SampleTile>& ElementControllers(TilesOf<SampleTile>) const override { return tiles; }
    } tiles;
    SceneObject& panel = Make("ListAcross");
    auto& grid = panel.FindChild("Content")->AddComponent<SampleGrid>();
    Author(grid, "m_gridEntryPrefab", Assets::Get<ObjectTemplate>("SampleTile"));
    // The panel starts switched off, as the tab is to show it.
    panel.SetActive(false);
    auto tab = std::make_shared<ToggleUIGridTabMenuBehaviour<SampleTile>>(panel, grid);
    tab->SetController(&tiles);
    // The fixture has already put a handler into this place, so it has to go first.
    menu.RemoveTab(1);
    menu.AddTab(1, tab);

    menu.SelectTab(1);
    RunFrames(2);
    ASSERT_EQ(grid.GridEntriesUsed().size(), 1u);
    EXPECT_EQ(grid.GridEntriesUsed()[0]->Owner().Find<SampleTile>()->name->Text(), "Coupe");
    menu.SelectTab(0);
    EXPECT_FALSE(panel.IsActiveSelf());
}

}  // namespace
}  // namespace gridlane
