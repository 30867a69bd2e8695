/*
 * Draws frames camera by camera. DrawAll takes the enabled cameras in turn and then puts the
 * overlay canvases over the screen; Draw makes one camera's picture by setting up the target,
 * drawing the sorted renderers and canvases, and sending the result through the picture passes.
 * The order matters, because target and matrices are state shared through Graphics. The
 * conversions between world, viewport and screen use the same View and Projection as the drawing,
 * so they fit the picture.
 */
#include "engine/view/camera.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/view/draws_camera.h"
#include "engine/view/graphics.h"
#include "engine/view/renderer.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(Camera)

namespace {

constexpr int kFirstSeeThroughQueue = 2500;

std::vector<Ref<Camera>>& Enabled() {
    static std::vector<Ref<Camera>> cameras;
    return cameras;
}

/// Whether a box may be in view: not when all its corners lie beyond one side of it.
bool MayBeSeen(const Bounds& bounds, const glm::mat4& viewProjection) {
    glm::vec3 beyond(0);
    glm::vec3 before(0);
    for (int corner = 0; corner < 8; ++corner) {
        glm::vec4 place = viewProjection * glm::vec4(corner & 1 ? bounds.max.x : bounds.min.x,
                                                     corner & 2 ? bounds.max.y : bounds.min.y,
                                                     corner & 4 ? bounds.max.z : bounds.min.z, 1);
        for (int axis = 0; axis < 3; ++axis) {
            // Compares with w instead of dividing by it, so corners behind the eye, where w is
            // negative, need no case of their own.
            beyond[axis] += place[axis] > place.w;
            before[axis] += place[axis] < -place.w;
        }
    }
    // A count of 8 means that all corners lie beyond the same side. A box whose corners lie beyond
    // different sides is kept even if none of it is in view, which costs a draw but loses nothing
    // visible.
    return std::max({beyond.x, beyond.y, beyond.z, before.x, before.y, before.z}) < 8;
}

template <class F>
void DrawGuarded(const SceneObject& object, F&& draw) {
    try {
        draw();
    } catch (...) {
        Log::Exception("Drawing " + object.Path());
    }
}

void TellSeen(const SceneObject& object, const Camera& camera) {
    for (const Ref<ISeenByCamera>& hears : object.FindAll<ISeenByCamera>()) {
        try {
            hears->OnSeen(camera);
        } catch (...) {
            Log::Exception("Seeing " + object.Path());
        }
    }
}

/// One thing to draw, and what decides when.
struct Item {
    bool isSeeThrough;
    int sortingOrder;
    int queue;
    float distance;
    Renderer* renderer;
    const Canvas* canvas;

    // Solid things come first, by queue and then from near to far, so that near ones hide pixels
    // of those behind. See-through ones need what lies behind them drawn before, so the two
    // distances are swapped: with equal order and queue, 9 m comes before 5 m.
    bool operator<(const Item& other) const {
        if (isSeeThrough != other.isSeeThrough) {
            return other.isSeeThrough;
        }
        if (!isSeeThrough) {
            return std::tie(queue, distance) < std::tie(other.queue, other.distance);
        }
        return std::tie(sortingOrder, queue, other.distance) < std::tie(other.sortingOrder, other.queue, distance);
    }
};

std::vector<Item> RenderersSeenBy(const Camera& camera) {
    glm::mat4 viewProjection = camera.Projection() * camera.View();
    glm::vec3 eye = camera.GetTransform().Position();
    std::vector<Item> items;
    for (Renderer* renderer : Renderer::All()) {
        int layer = renderer->Owner().Layer();
        if (!(camera.layers >> layer & 1)) {
            continue;
        }
        Bounds bounds = renderer->WorldBounds();
        float reach = camera.layerDistances[layer];
        // A reach of 0 or less sets no limit.
        if ((reach <= 0 || bounds.DistanceTo(eye) <= reach) && MayBeSeen(bounds, viewProjection)) {
            int queue = renderer->Queue();
            items.push_back({queue >= kFirstSeeThroughQueue, renderer->sortingOrder, queue,
                             glm::distance(eye, bounds.Center()), renderer, nullptr});
        }
    }
    return items;
}

}  // namespace

void Camera::OnEnabled() {
    Enabled().emplace_back(this);
}

void Camera::OnDisabled() {
    std::erase(Enabled(), this);
}

Ref<Camera> Camera::Main() {
    std::vector<Ref<Camera>> all = All();
    auto main = std::ranges::find_if(all, [](const auto& camera) { return camera->Owner().Tag() == "MainCamera"; });
    return main != all.end() ? *main : all.empty() ? nullptr : all.front();
}

std::vector<Ref<Camera>> Camera::All() {
    std::vector<Ref<Camera>> cameras = Enabled();
    std::erase(cameras, nullptr);
    // The sort is stable, so cameras of equal order draw in the order in which they were enabled.
    std::ranges::stable_sort(cameras, {}, [](const auto& camera) { return camera->order; });
    return cameras;
}

float Camera::HorizontalFieldOfView() const {
    // Converts through the tangent, since the visible width grows with that and not with the
    // angle: 90 degrees at an aspect of 2 give about 127, not 180.
    return glm::degrees(2 * std::atan(std::tan(glm::radians(fieldOfView) / 2) * Aspect()));
}

void Camera::SetHorizontalFieldOfView(float degrees) {
    fieldOfView = glm::degrees(2 * std::atan(std::tan(glm::radians(degrees) / 2) / Aspect()));
}

glm::ivec2 Camera::PixelSize() const {
    return m_target ? m_target->Size() : Window::ScreenSize();
}

float Camera::Aspect() const {
    glm::vec2 size = PixelSize();
    return size.x / size.y;
}

float Camera::HeightAt(float distance) const {
    return isFlat ? flatHeight : 2 * distance * std::tan(glm::radians(fieldOfView) / 2);
}

glm::mat4 Camera::View() const {
    if (m_view) {
        return *m_view;
    }
    const Transform& place = GetTransform();
    // Undoes the position first and the rotation second. The object's scale is left out, so it
    // doesn't stretch the picture.
    return glm::mat4_cast(glm::inverse(place.Rotation())) * glm::translate(glm::mat4(1), -place.Position());
}

glm::mat4 Camera::Projection() const {
    if (m_projection) {
        return *m_projection;
    }
    if (isFlat) {
        float height = flatHeight / 2;
        float width = height * Aspect();
        return glm::ortho(-width, width, -height, height, nearPlane, farPlane);
    }
    return glm::perspective(glm::radians(fieldOfView), Aspect(), nearPlane, farPlane);
}

void Camera::CopyFrom(const Camera& other) {
    order = other.order;
    layers = other.layers;
    clear = other.clear;
    background = other.background;
    fieldOfView = other.fieldOfView;
    nearPlane = other.nearPlane;
    farPlane = other.farPlane;
    isFlat = other.isFlat;
    flatHeight = other.flatHeight;
    layerDistances = other.layerDistances;
    m_view = other.m_view;
    m_projection = other.m_projection;
}

glm::vec3 Camera::WorldToViewport(glm::vec3 world) const {
    glm::vec4 seen = View() * glm::vec4(world, 1);
    glm::vec4 drawn = Projection() * seen;
    // The division by w gives -1 to 1, which becomes 0 to 1. z is taken before the projection: it
    // is the depth along the view direction, not the straight distance to the point.
    return {drawn.x / drawn.w / 2 + 0.5f, drawn.y / drawn.w / 2 + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(glm::vec3 viewport) const {
    glm::mat4 projection = Projection();
    // Projects a point straight ahead at the wanted distance to learn the w that belongs to it. x
    // and y are then multiplied by this w, as the inverse matrix expects: a viewport x of 0.75
    // becomes 0.5 * w.
    glm::vec4 drawn = projection * glm::vec4(0, 0, viewport.z, 1);  // only its depth and w are used
    drawn.x = (viewport.x * 2 - 1) * drawn.w;
    drawn.y = (viewport.y * 2 - 1) * drawn.w;
    glm::vec4 world = glm::inverse(projection * View()) * drawn;
    return glm::vec3(world) / world.w;
}

glm::vec3 Camera::WorldToScreen(glm::vec3 world) const {
    return WorldToViewport(world) * glm::vec3(PixelSize(), 1);
}

glm::vec3 Camera::ScreenToWorld(glm::vec3 screen) const {
    return ViewportToWorld(screen / glm::vec3(PixelSize(), 1));
}

void Camera::Draw() {
    Ref<Camera> self = this;
    BeforeSearch().Raise(self);
    BeforeDrawing().Raise(self);
    // Comes after both signals, because a listener that draws another camera leaves that one's
    // target and matrices behind.
    BeginPicture();
    DrawWhatItSees();
    PassPictureOn();
    AfterDrawing().Raise(self);
}

void Camera::DrawShapes(const Material& material) {
    BeginPicture();
    for (const Item& item : RenderersSeenBy(*this)) {
        if (!item.isSeeThrough) {
            item.renderer->DrawShape(material);
        }
    }
}

void Camera::BeginPicture() const {
    Graphics::SetTarget(m_target);
    if (clear == Clear::Color) {
        Graphics::Clear(background);
    } else if (clear == Clear::Depth) {
        Graphics::ClearDepth();
    }
    Graphics::SetCamera(View(), Projection());
}

void Camera::DrawWhatItSees() const {
    std::vector<Item> items = RenderersSeenBy(*this);
    for (const Item& item : items) {
        TellSeen(item.renderer->Owner(), *this);
    }
    // Canvases sort as see-through things. Since the sorting order counts first, a canvas of order
    // 1 covers see-through renderers of order 0 even if its plane is farther away.
    constexpr int kCanvasQueue = 3000;
    for (const Ref<Canvas>& canvas : Canvas::ShownBy(this)) {
        if (layers >> canvas->Owner().Layer() & 1) {
            items.push_back(
                {true, canvas->SortingOrder(), kCanvasQueue, canvas->Root().PlaneDistance(), nullptr, canvas.Get()});
        }
    }
    std::ranges::stable_sort(items, std::less());
    for (const Item& item : items) {
        if (item.renderer) {
            DrawGuarded(item.renderer->Owner(), [&] { item.renderer->Draw(*this); });
        } else {
            DrawGuarded(item.canvas->Owner(), [&] { item.canvas->Draw(); });
        }
    }
}

void Camera::PassPictureOn() const {
    std::vector<Ref<IPicturePass>> passes = Owner().FindAll<IPicturePass>();
    // Disabled passes are dropped before the loop, so that the last one left is the one that
    // writes to the real target.
    std::erase_if(passes, [](const auto& pass) { return !pass.template As<Component>()->IsEnabled(); });
    if (passes.empty()) {
        return;
    }
    const std::shared_ptr<RenderTexture>& finished = m_target ? m_target : Window::Get().Screen();
    std::shared_ptr<RenderTexture> source = Graphics::BorrowTarget(finished->Size());
    // The first pass reads a copy, since the last one writes into the finished picture itself.
    // With passes A and B, A goes from the copy to a borrowed texture, and B from there to the
    // target.
    Graphics::Blit(finished, source);
    for (const Ref<IPicturePass>& pass : passes) {
        bool isLast = pass == passes.back();
        std::shared_ptr<RenderTexture> target = isLast ? m_target : Graphics::BorrowTarget(finished->Size());
        pass->OnPicture(source, target);
        source = target;
    }
}

void Camera::DrawAll() {
    // Drawing one camera may switch on another, which then belongs to this frame, too.
    std::vector<Ref<Camera>> drawn;
    auto next = [&]() -> Ref<Camera> {
        std::vector<Ref<Camera>> all = All();
        auto waiting = std::ranges::find_if(all, [&](const auto& one) { return !std::ranges::count(drawn, one); });
        return waiting == all.end() ? nullptr : *waiting;
    };
    while (Ref<Camera> camera = next()) {
        // Noted before it draws, so that a camera that throws isn't picked again and again.
        drawn.push_back(camera);
        try {
            Ref<IDrawsCamera> drawer = camera->Owner().Find<IDrawsCamera>();
            bool drawsItself = drawer && drawer.As<Component>()->IsEnabled();
            // An enabled drawer takes the place of Draw as a whole, so signals and passes run only
            // if it sees to them.
            drawsItself ? drawer->DrawCamera() : camera->Draw();
        } catch (...) {
            Log::Exception("Drawing a camera's picture");
        }
    }
    Graphics::SetTarget(nullptr);
    // Without cameras nothing has cleared the screen, and old pixels could stay visible between
    // the overlays.
    if (All().empty()) {
        Graphics::Clear(Color(0, 0, 0));
    }
    glm::vec2 screen = Window::ScreenSize();
    // One unit is one pixel here, with the origin in the lower left corner.
    Graphics::SetCamera(glm::mat4(1), glm::ortho(0.f, screen.x, 0.f, screen.y, -1000.f, 1000.f));
    for (const Ref<Canvas>& canvas : Canvas::ShownBy(nullptr)) {
        DrawGuarded(canvas->Owner(), [&] { canvas->Draw(); });
    }
}

Signal<Ref<Camera>>& Camera::BeforeSearch() {
    static Signal<Ref<Camera>> signal;
    return signal;
}
Signal<Ref<Camera>>& Camera::BeforeDrawing() {
    static Signal<Ref<Camera>> signal;
    return signal;
}
Signal<Ref<Camera>>& Camera::AfterDrawing() {
    static Signal<Ref<Camera>> signal;
    return signal;
}

}  // namespace engine
