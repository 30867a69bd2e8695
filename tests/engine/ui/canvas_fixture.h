// For tests of the interface: an empty canvas on a screen of 1920 x 1080 pixels, where units are pixels.
#pragma once

#include "engine/program/input.h"
#include "engine/program/test_frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {

class CanvasTest : public testing::Test, protected TestFrame {
protected:
    CanvasTest() : canvas(SceneObject::Create("Canvas")) {
        canvas.AddComponent<CanvasScaler>();
        canvas.AddComponent<CanvasInput>();
        canvas.AddComponent<Canvas>();
    }

    /// `left` and `top` are distances from the parent's upper left corner.
    SceneObject& Add(std::string name, SceneObject& parent, float left, float top, float width, float height) {
        SceneObject& object = SceneObject::Create(std::move(name), &parent);
        RectTransform& rect = *object.GetRect();
        rect.SetAnchors({0, 1}, {0, 1});
        rect.SetPivot({0, 1});
        rect.SetAnchoredPosition({left, -top});
        rect.SetSizeDelta({width, height});
        return object;
    }
    /// An object that can be seen and touched.
    SceneObject& AddImage(std::string name, SceneObject& parent, float left, float top, float width, float height) {
        SceneObject& object = Add(std::move(name), parent, left, top, width, height);
        object.AddComponent<Image>();
        return object;
    }

    /// Sends a pointer event. The place is measured from the upper left corner, like the sizes above. Each call runs a
    /// frame.
    void Point(InputKind kind, float left, float top, int pointer = 0) {
        Input::Push({.kind = kind, .pointer = pointer, .position = {left, 1080 - top}});
        RunFrames(1);
    }
    void Touch(float left, float top) {
        Point(InputKind::PointerDown, left, top);
        Point(InputKind::PointerUp, left, top);
    }

    static Rect BoundsOnScreen(const SceneObject& object) {
        std::array<glm::vec3, 4> corners = object.GetRect()->WorldCorners();
        return {corners[0], corners[2] - corners[0]};
    }

    SceneObject& canvas;
};

}  // namespace engine
