/*
 * Places canvases on the screen or before a camera, has their contents laid out, and draws them.
 * Each frame LayOutNow places the active topmost canvases and updates their nodes; ShownBy later
 * lists what a camera shows, and Draw paints the root anew if needed before it draws its own
 * painter. Only a root keeps a node and the state of the last painting, so nested canvases reach
 * both through Root().
 */
#include "engine/ui/canvas.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <mutex>

#include "engine/program/frame.h"
#include "engine/ui/canvas_node.h"
#include "engine/ui/canvas_painter.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"
#include "engine/view/atlas.h"
#include "engine/view/camera.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(Canvas)
DESCRIBED(CanvasScaler)
DESCRIBED(CanvasInput)

namespace {

// Holds the canvases in order of creation, on which ShownBy relies for equal sorting orders. Each
// call may remove entries, so a loop over the list must not call this again.
std::vector<Ref<Canvas>>& AllCanvases() {
    static std::vector<Ref<Canvas>> canvases;
    std::erase(canvases, nullptr);
    return canvases;
}

uint32_t s_canvasChanges = 0;  // counts canvases that come or go

}  // namespace

void Canvas::JoinFrame() {
    static std::once_flag joined;
    std::call_once(joined, [] {
        Frame::Add(FrameStage::Input, &PointerInput::Run);
        Frame::Add(FrameStage::Layout, &Canvas::LayOutNow);
    });
}

Canvas::Canvas() : m_painter(std::make_unique<CanvasPainter>()) {}
Canvas::~Canvas() = default;

void Canvas::OnCreated() {
    JoinFrame();
    // GetRectTransform dereferences the rectangle without a check, so it has to exist from here
    // on.
    Owner().MakeRect();
    AllCanvases().push_back(this);
    ++s_canvasChanges;
}

void Canvas::OnDestroyed() {
    std::erase(AllCanvases(), this);
    ++s_canvasChanges;
}

Ref<Camera> Canvas::GetCamera() const {
    return camera;
}

void Canvas::SetCamera(Ref<Camera> newCamera) {
    camera = newCamera.Get();
}

void Canvas::SetOverridesSorting(bool overrides) {
    overridesSorting = overrides;
    // Paint looks at counted changes of the transform and not at this flag, so the switch must be
    // noted there.
    GetTransform().NoteChange();
}

RectTransform& Canvas::GetRectTransform() const {
    return *Owner().GetRect();
}

Ref<Canvas> Canvas::Of(const SceneObject& object) {
    return object.FindAbove<Canvas>(Inactive::Include);
}

Canvas& Canvas::Root() const {
    // The found root is kept until some object gets another parent or some canvas comes or goes,
    // anywhere. The loop goes on to the top of the hierarchy, so the last canvas found is the
    // topmost.
    std::pair now(SceneObject::ParentChanges(), s_canvasChanges);
    if (!m_root || m_rootFor != now) {
        m_rootFor = now;
        m_root = const_cast<Canvas*>(this);
        for (Ref<SceneObject> above = Owner().Parent(); above; above = above->Parent()) {
            if (Ref<Canvas> canvas = above->Find<Canvas>()) {
                m_root = canvas;
            }
        }
    }
    return *m_root;
}

Canvas::Followed Canvas::WhatToFollow() const {
    const Camera* shownBy = mode == CanvasMode::Camera ? camera.Get() : nullptr;
    Ref<SceneObject> parent = Owner().Parent();
    Followed followed;
    followed.pixels = shownBy ? shownBy->PixelSize() : Window::ScreenSize();
    // An overlay sits at the middle of the screen with one world unit per pixel: for 1920 x 1080
    // that is (960, 540, 0).
    followed.position = {followed.pixels * 0.5f, 0};
    followed.scale = 1;
    followed.parentVersion = parent ? parent->GetTransform().Version() : 0;
    if (shownBy) {
        const Transform& eye = shownBy->GetTransform();
        followed.position = eye.Position() + eye.Forward() * planeDistance;
        followed.rotation = eye.Rotation();
        // World units per pixel at the plane's distance: a view 10 units high on 1000 pixels gives
        // 0.01.
        followed.scale = shownBy->HeightAt(planeDistance) / followed.pixels.y;
    }
    return followed;
}

void Canvas::Place() {
    Followed followed = WhatToFollow();
    // A new canvas has the scale 0 in m_followed, which differs from an overlay's 1, so its first
    // call places it.
    if (followed == m_followed) {
        return;
    }
    m_followed = followed;
    Ref<CanvasScaler> scaler = Owner().Find<CanvasScaler>();
    m_scaleFactor = scaler && scaler->IsEnabled() ? scaler->ScaleFactorFor(followed.pixels) : 1;
    RectTransform& rect = GetRectTransform();
    Ref<SceneObject> parent = Owner().Parent();
    rect.SetSize(followed.pixels / m_scaleFactor);
    // Size and scale cancel out to the full screen: with a factor of 2, 3840 x 2160 pixels become
    // 1920 x 1080 units at scale 2. Dividing by the parent's scale keeps that scale from counting
    // as well.
    rect.SetLocalScale(followed.scale * m_scaleFactor / (parent ? parent->GetTransform().Scale() : glm::vec3(1)));
    rect.SetRotation(followed.rotation);
    rect.SetPosition(followed.position);
}

void Canvas::LayOutNow() {
    std::vector<Ref<Canvas>> roots;
    for (const Ref<Canvas>& canvas : AllCanvases()) {
        if (canvas->Owner().IsActiveInHierarchy() && &canvas->Root() == canvas.Get()) {
            roots.push_back(canvas);
            canvas->Place();
            if (!canvas->m_node) {
                canvas->m_node = std::make_unique<CanvasNode>(canvas->Owner());
            }
        } else {
            // A canvas that is inactive or now lies below another one gives up its node; it gets a
            // new one once it is an active root again.
            canvas->m_node = nullptr;
        }
    }
    Layout::Run([&roots] {
        for (const Ref<Canvas>& canvas : roots) {
            canvas->m_node->Update();
        }
    });
}

void Canvas::Paint() {
    // Read before painting and stored at the end, so a change noted meanwhile leads to another
    // painting next time.
    uint32_t changes = GetTransform().Changes();
    uint32_t atlas = Atlas::Shared().Version();
    if (changes == m_paintedChanges && atlas == m_paintedAtlas && m_scaleFactor == m_paintedScale) {
        return;
    }
    std::vector<CanvasPainter*> painters;
    for (const Ref<Canvas>& canvas : AllCanvases()) {
        // Nested canvases with their own sorting have their painters filled in the same pass, so
        // all of these must begin before the visit and end after it.
        if (canvas == this || (canvas->overridesSorting && &canvas->Root() == this)) {
            painters.push_back(canvas->m_painter.get());
        }
    }
    // When new letters no longer fit, the atlas starts anew, and everything drawn before is outdated and drawn again.
    // If the letters in view are too many even for the largest atlas, some stay wrong.
    constexpr int kMostRounds = 4;
    int round = 0;
    do {
        m_paintedAtlas = Atlas::Shared().Version();
        std::ranges::for_each(painters, &CanvasPainter::Begin);
        m_node->VisitGraphics([this](CanvasNode& node, const CanvasNode::Appearance& appearance) {
            if (appearance.alpha > 0) {
                appearance.drawnBy->m_painter->Add(node, appearance, m_scaleFactor);
            }
        });
    } while (Atlas::Shared().Version() != m_paintedAtlas && ++round < kMostRounds);
    // Storing the version even after the last round keeps an overfull atlas from causing a new
    // painting by itself on each call.
    m_paintedAtlas = Atlas::Shared().Version();
    std::ranges::for_each(painters, &CanvasPainter::End);
    m_paintedChanges = changes;
    m_paintedScale = m_scaleFactor;
}

std::vector<Ref<Canvas>> Canvas::ShownBy(const Camera* camera) {
    std::vector<Ref<Canvas>> shown;
    for (const Ref<Canvas>& canvas : AllCanvases()) {
        const Canvas& root = canvas->Root();
        // A root in camera mode without a camera counts as an overlay, so it is found with null.
        const Camera* shownBy = root.mode == CanvasMode::Camera ? root.camera.Get() : nullptr;
        // A nested canvas without its own sorting isn't listed.
        bool hasOwnOrder = canvas == &root || canvas->overridesSorting;
        if (shownBy == camera && hasOwnOrder && canvas->IsActiveAndEnabled() && root.IsEnabled()) {
            shown.push_back(canvas);
        }
    }
    std::ranges::stable_sort(shown, {}, [](const Ref<Canvas>& canvas) { return canvas->sortingOrder; });
    return shown;
}

void Canvas::Draw() const {
    Canvas& root = Root();
    if (!root.m_node) {
        return;  // the canvas was created after this frame's layout
    }
    // Runs for each canvas drawn, but returns early if this root is already painted in its present
    // state.
    root.Paint();
    // Nested canvases are drawn with the root's matrix and scale too, as Paint fills their
    // painters from the root's node.
    m_painter->Draw(root.GetTransform().ToWorld(), root.m_scaleFactor);
}

glm::vec3 Canvas::ScreenToWorld(glm::vec2 screen) const {
    const Canvas& root = Root();
    const Camera* shownBy = root.mode == CanvasMode::Camera ? root.camera.Get() : nullptr;
    return shownBy ? shownBy->ScreenToWorld({screen, root.planeDistance}) : glm::vec3(screen, 0);
}

glm::vec2 Canvas::WorldToScreen(glm::vec3 world) const {
    const Canvas& root = Root();
    const Camera* shownBy = root.mode == CanvasMode::Camera ? root.camera.Get() : nullptr;
    return shownBy ? glm::vec2(shownBy->WorldToScreen(world)) : glm::vec2(world);
}

glm::vec2 Canvas::ScreenToLocal(glm::vec2 screen, const RectTransform& rect) {
    Ref<Canvas> canvas = Of(rect.Owner());
    // Without a canvas above it, the rectangle is treated as if its world space were screen
    // pixels.
    return rect.PointToLocal(canvas ? canvas->ScreenToWorld(screen) : glm::vec3(screen, 0));
}

float CanvasScaler::ScaleFactorFor(glm::vec2 screen) const {
    // The smaller ratio wins, so neither side falls below the reference: 2560 x 1080 against 1920
    // x 1080 gives min(1.33, 1) = 1, and the canvas is 2560 units wide.
    return std::min(screen.x / referenceResolution.x, screen.y / referenceResolution.y);
}

}  // namespace engine
