/*
 * Checks where layout groups put their children and how large they make them. The tests build
 * objects inside a box of 400 by 300, run one frame so that the layout is applied, and compare
 * places counted from the parent's upper left corner. A change to a size, a text or the order of
 * siblings needs another frame before its effect can be read, whereas measuring gives an answer at
 * once.
 */
#include "engine/ui/layout.h"

#include "engine/ui/label.h"
#include "tests/engine/ui/canvas_fixture.h"

namespace engine {
namespace {

struct LayoutTest : CanvasTest {
    LayoutTest() : box(Add("box", canvas, 100, 100, 400, 300)) {}

    // The sizes default to -1 for flexible, which stands for "not set" as elsewhere in these
    // tests. The starting size of 10 by 10 differs from the sizes expected later, so a layout that
    // did nothing would be noticed.
    SceneObject& AddElement(SceneObject& parent, glm::vec2 min, glm::vec2 preferred, glm::vec2 flexible = {-1, -1}) {
        SceneObject& object = Add("element", parent, 0, 0, 10, 10);
        LayoutElement& element = object.AddComponent<LayoutElement>();
        element.SetMinSize(min);
        element.SetPreferredSize(preferred);
        element.SetFlexibleSize(flexible);
        return object;
    }
    /// The object's left, top, width and height within its parent.
    static glm::vec4 PlaceOf(SceneObject& object) {
        const RectTransform& rect = *object.GetRect();
        Rect parent = object.Parent()->GetRect()->GetRect();
        // Rects count upwards from their lower left corner. The distance from the top is therefore
        // the parent's upper edge minus the object's lower edge minus its height.
        glm::vec2 min = glm::vec2(rect.LocalPosition()) + rect.GetRect().min;
        return {min.x - parent.min.x, parent.Max().y - min.y - rect.Size().y, rect.Size()};
    }

    SceneObject& box;
};

TEST_F(LayoutTest, ALineGivesEachChildWhatItWantsAndSharesTheRest) {
    VerticalLayout& line = box.AddComponent<VerticalLayout>();
    // The order is left, right, top, bottom, as the expected places show.
    line.SetPadding({10, 20, 30, 40});
    line.SetSpacing(10);
    SceneObject& fixed = AddElement(box, {0, 20}, {100, 50});
    SceneObject& growing = AddElement(box, {0, 20}, {-1, 50}, {1, 1});
    RunFrames(1);
    EXPECT_EQ(PlaceOf(fixed), glm::vec4(10, 30, 100, 50));
    // The height left is 300 - 30 - 40 - 10 = 220. Both want 50, and the remaining 120 go to the
    // flexible child, which gets 170 and starts at 30 + 50 + 10 = 90. Its width is 400 - 10 - 20 =
    // 370.
    EXPECT_EQ(PlaceOf(growing), glm::vec4(10, 90, 370, 170));

    box.GetRect()->SetSizeDelta({400, 150});  // leaves 70 for the two, which want 100 and need 40
    RunFrames(1);
    // The 70 cover both minimums of 20 and leave 30 of the 60 still wanted, so each gets 20 + 15 =
    // 35.
    EXPECT_EQ(PlaceOf(fixed), glm::vec4(10, 30, 100, 35));
    EXPECT_EQ(PlaceOf(growing), glm::vec4(10, 75, 370, 35));

    growing.SetActive(false);
    line.SetAlign(Align::LowerRight);
    RunFrames(1);
    // The inactive child takes neither room nor spacing. The other gets its full size again and
    // ends at the padding: 400 - 20 - 100 = 280 and 150 - 40 - 50 = 60.
    EXPECT_EQ(PlaceOf(fixed), glm::vec4(280, 60, 100, 50));
}

TEST_F(LayoutTest, ChildrenThatKeepTheirSizeAreMovedWhenItChanges) {
    HorizontalLayout& line = box.AddComponent<HorizontalLayout>();
    line.SetControls(false, false);
    SceneObject& first = Add("first", box, 0, 0, 50, 50);
    SceneObject& second = Add("second", box, 0, 0, 50, 50);
    RunFrames(1);
    EXPECT_EQ(PlaceOf(second), glm::vec4(50, 0, 50, 50));
    first.GetRect()->SetSizeDelta({120, 50});
    RunFrames(1);
    EXPECT_EQ(PlaceOf(second), glm::vec4(120, 0, 50, 50));
    second.SetSiblingIndex(0);
    RunFrames(1);
    EXPECT_EQ(PlaceOf(first), glm::vec4(50, 0, 120, 50));
}

TEST_F(LayoutTest, ATextInAListMakesRoomForItselfThroughAllGroupsAbove) {
    SceneObject& list = Add("list", box, 0, 0, 400, 0);
    list.AddComponent<VerticalLayout>().SetExpands(true, false);
    ContentFitter& fitter = list.AddComponent<ContentFitter>();
    // The list starts with no height, so its final height can come only from what its children
    // prefer.
    fitter.SetFit(ContentFitter::Fit::Keep, ContentFitter::Fit::Preferred);
    SceneObject& row = Add("row", list, 0, 0, 10, 10);
    row.AddComponent<HorizontalLayout>().SetExpands(true, false);
    Label& label = Add("text", row, 0, 0, 10, 10).AddComponent<Label>();
    SceneObject& below = AddElement(list, {0, 0}, {100, 30});
    label.SetText("short");
    RunFrames(1);
    float line = PlaceOf(row).w;
    EXPECT_GT(line, 20);
    EXPECT_EQ(PlaceOf(below).y, line);
    label.SetText("a text that is so long that it surely takes more than the one line that four hundred units offer");
    RunFrames(1);
    EXPECT_GT(PlaceOf(row).w, 1.5f * line);
    EXPECT_EQ(PlaceOf(below).y, PlaceOf(row).w);
    EXPECT_EQ(list.GetRect()->Size().y, PlaceOf(row).w + 30);
}

TEST_F(LayoutTest, AGridFillsRowsFromTheUpperLeftCorner) {
    GridLayout& grid = box.AddComponent<GridLayout>();
    grid.SetCellSize({100, 50});
    grid.SetSpacing({10, 20});
    std::vector<SceneObject*> cells;
    for (int i = 0; i < 5; ++i) {
        cells.push_back(&Add("cell", box, 0, 0, 10, 10));
    }
    RunFrames(1);
    // Three cells take 3 * 100 + 2 * 10 = 320, while a fourth would need 430.
    EXPECT_EQ(PlaceOf(*cells[2]), glm::vec4(220, 0, 100, 50));  // three cells fit into a row of 400
    EXPECT_EQ(PlaceOf(*cells[4]), glm::vec4(110, 70, 100, 50));
    grid.SetFixed(2, 0);
    RunFrames(1);
    // With two columns the fifth cell opens the third row, at 2 * (50 + 20) = 140. Three rows
    // measure 3 * 50 + 2 * 20 = 190.
    EXPECT_EQ(PlaceOf(*cells[4]), glm::vec4(0, 140, 100, 50));
    EXPECT_EQ(grid.Measure(Axis::Vertical).preferred, 190);
}

TEST_F(LayoutTest, AnElementOverridesWhatItsNeighboursSay) {
    // A size of -1 leaves the question to the other components, so the width comes from the
    // element and the height from the label.
    SceneObject& object = AddElement(box, {-1, -1}, {200, -1});
    Label& label = object.AddComponent<Label>();
    label.SetText("wide enough to want more than a few units");
    EXPECT_EQ(Layout::Measure(object, Axis::Horizontal).preferred, 200);
    EXPECT_EQ(Layout::Measure(object, Axis::Vertical).preferred, std::ceil(label.PreferredHeight()));
}

}  // namespace
}  // namespace engine
