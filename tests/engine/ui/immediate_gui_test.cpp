/*
 * Checks that pages drawn with ImGui run above the interface, take touches that land on their
 * windows and stop when their owner expires or is removed. One page throws with a window and an id
 * still open, and the other must work regardless. Touches go through the canvas fixture, so the
 * button beneath counts the ones that the pages let through.
 */
#include "engine/ui/immediate_gui.h"

#include <imgui.h>

#include "engine/ui/control.h"
#include "engine/view/window.h"
#include "tests/engine/ui/canvas_fixture.h"

namespace engine {
namespace {

using ImmediateGuiTest = CanvasTest;

TEST_F(ImmediateGuiTest, APageLiesOverTheInterfaceAndEndsWithItsOwner) {
    ExpectException("a page that fails");
    Window::Get();
    SceneObject& beneath = AddImage("beneath", canvas, 0, 0, 1920, 1080);
    int touched = 0;
    beneath.AddComponent<Button>().clicked.Add(&beneath, [&] { ++touched; });
    ImmediateGui::Add(&canvas, [] {
        ImGui::Begin("Broken");
        ImGui::PushID(1);
        throw std::runtime_error("a page that fails closes nothing");
    });
    auto owner = std::make_shared<Object>();
    int pressed = 0;
    ImmediateGui::Add(owner.get(), [&] {
        ImGui::SetNextWindowPos({100, 100});
        ImGui::SetNextWindowSize({400, 300});
        ImGui::Begin("Debug");
        pressed += ImGui::Button("Press", {200, 100});
        ImmediateGui::Text("Counter: <b><color=#ff0000ff>ON</color></b>");
        ImGui::End();
    });
    RunFrames(2);
    auto touch = [&](float left, float top) {
        Point(InputKind::PointerMove, left, top);
        Touch(left, top);
        RunFrames(1);
    };
    // The point lies on the "Press" button and also on `beneath`, which fills the screen, so a
    // touch that leaked through would raise `touched`.
    touch(200, 180);
    EXPECT_EQ(pressed, 1);
    EXPECT_EQ(touched, 0);
    touch(1000, 900);
    EXPECT_EQ(touched, 1);
    Picture shown = Window::Get().Read();
    // Pictures count rows from the bottom, hence 1080 - 350.
    EXPECT_NE(shown.At(450, 1080 - 350), (Color32{255, 255, 255, 255}));
    EXPECT_TRUE(std::ranges::any_of(shown.Pixels(), [](Color32 c) { return c.r > 200 && c.g < 60 && c.b < 60; }));

    // One page ends with its expired owner, the other by an explicit call.
    owner = nullptr;
    ImmediateGui::Remove(&canvas);
    RunFrames(1);
    touch(200, 180);
    EXPECT_EQ(touched, 2);
}

}  // namespace
}  // namespace engine
