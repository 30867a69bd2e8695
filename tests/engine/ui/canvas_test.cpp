/*
 * Draws small canvases into the real window and compares single pixels with the colours expected
 * there. A test builds elements on the fixture's canvas, changes them and calls Shown, which first
 * runs a frame and then reads the window back, so a check sees the changes made before it. Places
 * count in pixels from the upper left corner, as in the fixture's Add. The window is shared, so a
 * test that resizes it has to restore the size.
 */
#include "engine/ui/canvas.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/line_graph.h"
#include "engine/ui/mask.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "tests/engine/ui/canvas_fixture.h"

namespace engine {
namespace {

constexpr Color32 kBlack{0, 0, 0, 255};
constexpr Color32 kRed{255, 0, 0, 255};
constexpr Color32 kGreen{0, 255, 0, 255};
constexpr Color32 kBlue{0, 0, 255, 255};

struct CanvasDrawingTest : CanvasTest {
    CanvasDrawingTest() { Window::Get(); }

    SceneObject& AddColor(SceneObject& parent, Color32 color, float left, float top, float width, float height) {
        SceneObject& object = AddImage("color", parent, left, top, width, height);
        object.Find<Image>()->SetColor(color);
        return object;
    }
    /// The colour of a pixel; the place is measured from the upper left corner.
    Color32 Shown(int left, int top) {
        RunFrames(1);
        // Rows of the picture count from the bottom: the top row, 0, is row 1079.
        return Window::Get().Read().At(left, 1079 - top);
    }
};

TEST_F(CanvasDrawingTest, ALineGraphRunsThroughItsPointsAndHasGapsWhereTheyAreNoNumbers) {
    LineGraph& graph = Add("graph", canvas, 100, 100, 400, 200).AddComponent<LineGraph>();
    graph.SetColor(kRed);
    graph.SetPoints({{0, 0}, {0.25f, 0.5f}, {0.5f, 0.5f}, {0.75f, std::nanf("")}, {1, 0.5f}});
    // The graph covers x 100 to 500 and y 100 to 300. Its first segment climbs from (100, 300) to
    // (200, 200), so at x 150 it is halfway, at 250.
    EXPECT_EQ(Shown(150, 249), kRed);
    EXPECT_EQ(Shown(250, 200), kRed);
    EXPECT_EQ(Shown(250, 204), kBlack);
    // The point without a number would be at x 400. Both segments that touch it are left out,
    // though the points on either side have the same height.
    EXPECT_EQ(Shown(400, 200), kBlack);
    graph.SetPoints({});
    EXPECT_EQ(Shown(250, 200), kBlack);
}

TEST_F(CanvasDrawingTest, LaterElementsCoverEarlierOnesWhateverChangesBetweenThem) {
    SceneObject& red = AddColor(canvas, kRed, 0, 0, 100, 100);
    SceneObject& green = AddColor(canvas, kGreen, 0, 0, 50, 50);
    SceneObject& blue = AddColor(canvas, kBlue, 50, 50, 50, 50);
    EXPECT_EQ(Shown(25, 25), kGreen);
    EXPECT_EQ(Shown(75, 75), kBlue);
    EXPECT_EQ(Shown(75, 25), kRed);
    green.SetActive(false);  // the image behind it moves up to its place among the vertices
    EXPECT_EQ(Shown(25, 25), kRed);
    EXPECT_EQ(Shown(75, 75), kBlue);
    green.SetActive(true);
    EXPECT_EQ(Shown(25, 25), kGreen);
    EXPECT_EQ(Shown(75, 75), kBlue);
    red.SetSiblingIndex(2);
    EXPECT_EQ(Shown(25, 25), kRed);
    blue.GetRect()->SetAnchoredPosition({100, 0});
    EXPECT_EQ(Shown(125, 25), kBlue);
    red.Destroy();
    RunFrames(1);
    EXPECT_EQ(Shown(75, 75), kBlack);
}

TEST_F(CanvasDrawingTest, GroupsFadeAndMasksCut) {
    SceneObject& window = Add("window", canvas, 0, 0, 100, 100);
    window.AddComponent<Mask>().SetCornerRadius(40);
    SceneObject& inner = Add("inner", window, 50, 0, 100, 100);
    inner.AddComponent<Mask>();
    // Far larger than both masks, so that whatever is black below was cut and not merely left
    // uncovered.
    AddColor(inner, kGreen, -200, -200, 1000, 1000);
    EXPECT_EQ(Shown(75, 50), kGreen);
    EXPECT_EQ(Shown(25, 50), kBlack);   // cut by the inner mask
    EXPECT_EQ(Shown(125, 50), kBlack);  // cut by the outer one
    inner.Find<Mask>()->SetEnabled(false);
    EXPECT_EQ(Shown(25, 50), kGreen);
    EXPECT_EQ(Shown(2, 2), kBlack);  // the round corner
    CanvasGroup& group = window.AddComponent<CanvasGroup>();
    group.SetAlpha(0.5f);
    EXPECT_NEAR(Shown(50, 50).g, 128, 1);
    group.SetAlpha(0);
    EXPECT_EQ(Shown(50, 50), kBlack);
    canvas.Find<Canvas>()->SetEnabled(false);
    // Full alpha again, so only the disabled canvas can explain the black pixel.
    group.SetAlpha(1);
    EXPECT_EQ(Shown(50, 50), kBlack);
}

TEST_F(CanvasDrawingTest, ARoundFaceStaysRoundWhereAListCutsIt) {
    SceneObject& list = Add("list", canvas, 0, 0, 300, 150);
    list.AddComponent<Mask>();
    SceneObject& face = Add("face", list, 100, 100, 100, 100);
    face.AddComponent<Mask>().SetCornerRadius(50);
    AddColor(face, kGreen, 0, 0, 100, 100);
    EXPECT_EQ(Shown(104, 104), kBlack);  // cut by its own round corner
    // 46 pixels left of the circle's centre at (150, 150) and so inside its radius of 50. Rounding
    // the cut rectangle, which ends at y 150, would lose this pixel.
    EXPECT_EQ(Shown(104, 147), kGreen);  // cut by the list, which gives it no new round corner
    EXPECT_EQ(Shown(150, 153), kBlack);
}

TEST_F(CanvasDrawingTest, ACanvasInFrontOfACameraFillsItsViewExactly) {
    SceneObject& eye = SceneObject::Create("eye");
    Camera& camera = eye.AddComponent<Camera>();
    camera.clear = Camera::Clear::Color;
    camera.background = kBlue;
    // An odd place and angle, so that the canvas must really be laid out from the camera's pose.
    eye.GetTransform().SetPosition({3, 4, 5});
    eye.GetTransform().SetAngles({20, 130, 0});
    Canvas& own = *canvas.Find<Canvas>();
    own.SetMode(CanvasMode::Camera);
    own.SetCamera(camera);
    SceneObject& element = AddColor(canvas, kRed, 100, 200, 50, 60);
    EXPECT_EQ(Shown(101, 201), kRed);
    EXPECT_EQ(Shown(148, 258), kRed);
    EXPECT_EQ(Shown(98, 201), kBlue);
    EXPECT_EQ(Shown(152, 201), kBlue);
    glm::vec2 corner = own.WorldToScreen(element.GetRect()->WorldCorners()[0]);
    EXPECT_NEAR(corner.x, 100, 0.1f);
    EXPECT_NEAR(corner.y, 1080 - 260, 0.1f);
    // The pivot is the upper left corner, so the lower left one is 60 below it.
    glm::vec2 back = Canvas::ScreenToLocal(corner, *element.GetRect());
    EXPECT_NEAR(back.y, -60, 0.1f);

    element.GetTransform().SetLocalAngles({0, 180, 0});  // turns it over about its left edge
    EXPECT_EQ(Shown(75, 230), kRed);
    EXPECT_EQ(Shown(125, 230), kBlue);
}

TEST_F(CanvasDrawingTest, WhatCantBeDrawnHidesNothingElse) {
    ExpectException("Building Canvas");
    ExpectException("Drawing Canvas");
    auto torn = std::make_shared<Sprite>(std::make_shared<Texture>(Picture({2, 2}, kGreen)));
    torn->size = {50, 50};
    AddImage("torn", canvas, 0, 0, 100, 100).Find<Image>()->SetSprite(torn);
    AddImage("empty", canvas, 0, 0, 100, 100).Find<Image>()->SetSprite(std::make_shared<Sprite>());
    auto broken = std::make_shared<Material>(std::make_shared<Shader>("broken", "no shader at all"));
    AddImage("broken", canvas, 0, 0, 100, 100).Find<Image>()->SetMaterial(broken);
    // Lies over the other three, so it shows only if their failures don't end the drawing.
    AddColor(canvas, kRed, 0, 0, 100, 100).Find<Image>()->SetMaterial(std::make_shared<Material>());  // no shader
    RunFrames(1);
    EXPECT_EQ(Shown(50, 50), kRed);
}

TEST_F(CanvasDrawingTest, SortingOrderDecidesBetweenCanvases) {
    AddColor(canvas, kRed, 0, 0, 100, 100);
    SceneObject& other = SceneObject::Create("other");
    Canvas& above = other.AddComponent<Canvas>();
    AddColor(other, kGreen, 0, 0, 100, 100);
    EXPECT_EQ(Shown(50, 50), kGreen);
    above.SetSortingOrder(-1);
    EXPECT_EQ(Shown(50, 50), kRed);
}

TEST_F(CanvasDrawingTest, UnitsFollowTheScreenSoThatTheReferenceSizeAlwaysFits) {
    Window::Get().Resize({960, 1080});
    RunFrames(1);
    Canvas& own = *canvas.Find<Canvas>();
    // The width allows 960 / 1920 = 0.5 and the height 1080 / 1080 = 1; the smaller wins. The
    // canvas is then 960 / 0.5 = 1920 by 1080 / 0.5 = 2160 units.
    EXPECT_EQ(own.ScaleFactor(), 0.5f);
    EXPECT_EQ(own.GetRectTransform().Size(), glm::vec2(1920, 2160));
    Window::Get().Resize({1920, 1080});
}

TEST_F(CanvasDrawingTest, TextThatOutgrowsTheAtlasIsStillDrawnWhole) {
    SceneObject& object = Add("text", canvas, 0, 0, 1900, 1000);
    Label& label = object.AddComponent<Label>();
    label.SetAlignment(TextAlignment::UpperLeft);
    for (int size = 100; size < 200; size += 4) {
        label.SetFontSize(static_cast<float>(size));
        label.SetText("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz");
        RunFrames(1);
    }
    label.SetText("I");
    label.SetFontSize(100);
    const PlacedGlyph& glyph = label.LaidOut().glyphs.at(0);
    // Half the advance across and 20 pixels above the baseline is inside the stem of the I.
    EXPECT_EQ(Shown(static_cast<int>(glyph.advance / 2), static_cast<int>(-glyph.position.y) - 20).r, 255);
}

TEST_F(CanvasDrawingTest, MoreLettersThanTheAtlasHoldsAreNoReasonToStop) {
    Label& label = Add("text", canvas, 0, 0, 1900, 1000).AddComponent<Label>();
    std::string text;
    // 20 sizes of 31 characters make 620 different glyphs in a single text. Nothing is expected of
    // the picture; the frame only has to finish.
    for (int size = 180; size < 200; ++size) {
        text += "<size=" + std::to_string(size) + ">ABCDEFGHIJKLMNOPQRSTUVWXYZ&%@#?</size>";
    }
    label.SetText(text);
    RunFrames(1);
}

}  // namespace
}  // namespace engine
