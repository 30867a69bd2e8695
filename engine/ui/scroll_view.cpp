/*
 * Moves content behind a window by dragging, wheel, scroll bars or code, and tells listeners where
 * it stands. Each way works out a shift from ContentRect and the window and applies it with
 * MoveContent; ShowPosition then sets the bars and raises changed. Excess is the shared measure of
 * how far the content lies past its limits, by which drag, wheel and Glide hold it or bring it
 * back. During a drag OnLateFrame measures the speed that Glide uses up afterwards.
 */
#include "engine/ui/scroll_view.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/exponential.hpp>

#include "engine/program/clock.h"
#include "engine/ui/canvas.h"

namespace engine {

DESCRIBED(ScrollView)

namespace {

constexpr float kSmallest = 1e-4f;

/// How far content follows a pointer that drags it beyond its end: less and less, never a whole window.
float Yielding(float beyond, float window) {
    // Small ways beyond the end are followed at about 0.55 of their length, larger ones less and
    // less: in a window of 100, 100 beyond gives 100 * (1 - 1 / 1.55), about 35. copysign restores
    // the side that abs dropped.
    return std::copysign(window * (1 - 1 / (std::abs(beyond) * 0.55f / window + 1)), beyond);
}

}  // namespace

RectTransform& ScrollView::Viewport() const {
    return viewport ? *viewport : *Owner().GetRect();
}

void ScrollView::OnEnabled() {
    ListenToBars();
}

void ScrollView::SetBars(Ref<Scrollbar> newHorizontal, Ref<Scrollbar> newVertical) {
    // The old bars must be left before the fields change, as LeaveBars finds them through these
    // fields.
    LeaveBars();
    horizontalBar = newHorizontal.Get();
    verticalBar = newVertical.Get();
    if (IsActiveAndEnabled()) {
        ListenToBars();
    }
}

void ScrollView::ListenToBars() {
    if (horizontalBar) {
        horizontalBar->changed.Add(this, &ScrollView::OnHorizontalBar);
    }
    if (verticalBar) {
        verticalBar->changed.Add(this, &ScrollView::OnVerticalBar);
    }
}

void ScrollView::OnDisabled() {
    // With the flag cleared, OnDrag ignores the rest of an interrupted drag until OnBeginDrag runs
    // again.
    m_isDragged = false;
    m_velocity = glm::vec2(0);
    LeaveBars();
}

void ScrollView::LeaveBars() {
    for (const OptionalRef<Scrollbar>& bar : {horizontalBar, verticalBar}) {
        if (bar) {
            bar->changed.Remove(this);
        }
    }
}

// Callers check content first. The position counts in the parent's space, so it fits the window's
// rectangle when the content sits directly below the viewport. Rotation is left out.
Rect ScrollView::ContentRect() const {
    glm::vec2 scale(content->LocalScale());
    Rect rect = content->GetRect();
    return {glm::vec2(content->LocalPosition()) + rect.min * scale, rect.size * scale};
}

// Subtracting the result from the content's position puts it back within its limits. It is zero on
// an axis that doesn't scroll.
glm::vec2 ScrollView::Excess(const Rect& contentRect) const {
    Rect window = Viewport().GetRect();
    glm::vec2 low = contentRect.min - window.min;
    glm::vec2 high = contentRect.Max() - window.Max();
    glm::vec2 excess(0);
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis)) {
            continue;
        }
        if (contentRect.size[axis] <= window.size[axis]) {
            // Short content stays at the left and the top, or in the middle.
            excess[axis] = centresShort ? (low[axis] + high[axis]) / 2 : axis == 0 ? low.x : high.y;
        } else {
            // Long content may not bare a gap at either end. In a window from 0 to 100, content
            // from 10 to 310 gives 10, from -250 to 50 gives -50, and from -100 to 200 gives 0.
            excess[axis] = low[axis] > 0 ? low[axis] : std::min(high[axis], 0.f);
        }
    }
    return excess;
}

glm::vec2 ScrollView::NormalizedPosition() const {
    // An axis with nothing hidden keeps this value, which also avoids dividing by nearly zero.
    glm::vec2 position(0, 1);
    if (!content) {
        return position;
    }
    Rect rect = ContentRect();
    Rect window = Viewport().GetRect();
    for (int axis = 0; axis < 2; ++axis) {
        float hidden = rect.size[axis] - window.size[axis];
        if (hidden > kSmallest) {
            position[axis] = (window.min[axis] - rect.min[axis]) / hidden;
        }
    }
    return position;
}

void ScrollView::SetNormalizedPosition(glm::vec2 position) {
    SetPosition(0, position.x);
    SetPosition(1, position.y);
}

void ScrollView::SetPosition(int axis, float position) {
    if (!content) {
        return;
    }
    Rect rect = ContentRect();
    Rect window = Viewport().GetRect();
    float hidden = rect.size[axis] - window.size[axis];
    if (hidden > kSmallest) {
        // Solves NormalizedPosition for the content's lower edge: with a window of 100 starting at
        // 0 and content of 300, position 0.25 puts that edge at -50. The position isn't clamped
        // here.
        glm::vec2 by(0);
        by[axis] = window.min[axis] - position * hidden - rect.min[axis];
        MoveContent(by);
        m_velocity[axis] = 0;
        ShowPosition();
    }
}

void ScrollView::MoveContent(glm::vec2 by) {
    if (by != glm::vec2(0)) {
        content->SetAnchoredPosition(content->AnchoredPosition() + by);
    }
}

void ScrollView::ShowPosition() {
    glm::vec2 position = NormalizedPosition();
    Rect rect = ContentRect();
    // The inner max avoids dividing by an empty size. A window of 200 over content of 800 gives
    // 0.25.
    glm::vec2 shares = glm::min(Viewport().GetRect().size / glm::max(rect.size, glm::vec2(1)), glm::vec2(1));
    const OptionalRef<Scrollbar>* bars[] = {&horizontalBar, &verticalBar};
    for (int axis = 0; axis < 2; ++axis) {
        if (const OptionalRef<Scrollbar>& bar = *bars[axis]) {
            if (bar->Size() != shares[axis]) {
                bar->SetSize(shares[axis]);
            }
            // Silent, because a bar that raised changed here would call SetPosition, which stops
            // the glide and comes back to this method.
            bar->SetValueSilently(position[axis]);
        }
    }
    glm::vec2 moved = glm::abs(position - m_shown);
    if (std::max(moved.x, moved.y) > 1e-6f || rect.size != m_shownSize) {
        // Stored before the raise, so that a listener that moves the content again is compared
        // with the new state.
        m_shown = position;
        m_shownSize = rect.size;
        changed.Raise(position);
    }
}

void ScrollView::OnDragPrepared(PointerEvent&) {
    m_velocity = glm::vec2(0);
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (content) {
        m_isDragged = true;
        m_dragStart = Canvas::ScreenToLocal(event.position, Viewport());
        // Without a fresh m_contentBefore, the first speed measured would include all movement
        // since the last drag.
        m_contentStart = m_contentBefore = content->AnchoredPosition();
    }
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!m_isDragged || !content) {
        return;
    }
    // Counts from the start of the drag, not from the last event, so that yielding applies once to
    // the whole way and doesn't add up.
    glm::vec2 by = Canvas::ScreenToLocal(event.position, Viewport()) - m_dragStart;
    by = m_contentStart + by * glm::vec2(horizontal, vertical) - content->AnchoredPosition();
    // The excess is taken where the content would lie without limits. Clamped removes it; Elastic
    // puts the smaller Yielding in its place.
    Rect moved = ContentRect();
    moved.min += by;
    glm::vec2 excess = Excess(moved);
    glm::vec2 window = Viewport().GetRect().size;
    for (int axis = 0; axis < 2; ++axis) {
        if (movement != ScrollMovement::Free && excess[axis] != 0) {
            by[axis] -= excess[axis];
            by[axis] += movement == ScrollMovement::Elastic ? Yielding(excess[axis], window[axis]) : 0;
        }
    }
    MoveContent(by);
    ShowPosition();
}

void ScrollView::OnEndDrag(PointerEvent&) {
    m_isDragged = false;
}

void ScrollView::OnPointerScroll(PointerEvent& event) {
    if (!content || PointerInput::Pinch() != 0) {
        return;
    }
    m_velocity = glm::vec2(0);
    // Without vertical scrolling, the wheel's vertical steps move the content sideways. At a
    // wheelStep of 96, a scroll.y of -1 moves it 96 up in a vertical view, or 96 left in a
    // horizontal one.
    glm::vec2 by(vertical ? -event.scroll.x : event.scroll.y - event.scroll.x, vertical ? -event.scroll.y : 0);
    by *= wheelStep * glm::vec2(horizontal, vertical);
    Rect moved = ContentRect();
    moved.min += by;
    // Unlike a drag, the wheel stops at the end for Elastic too.
    MoveContent(by - (movement == ScrollMovement::Free ? glm::vec2(0) : Excess(moved)));
    ShowPosition();
}

void ScrollView::OnLateFrame() {
    if (!content) {
        return;
    }
    float seconds = Clock::UnscaledFrameTime();
    if (seconds > 0 && m_isDragged) {
        // The speed with which the content goes on when it is let go, evened out over some frames.
        glm::vec2 speed = (content->AnchoredPosition() - m_contentBefore) / seconds;
        // The weight grows with the frame time: a frame of 0.02 s takes in 0.2 of the new speed,
        // one of 0.1 s or more takes it whole.
        m_velocity = glm::mix(m_velocity, speed, std::min(seconds * 10, 1.f));
        m_contentBefore = content->AnchoredPosition();
    } else if (seconds > 0) {
        Glide(seconds);
    }
    // Runs even when the content rests, which is how changes made by layout reach the bars and the
    // listeners.
    ShowPosition();
}

void ScrollView::Glide(float seconds) {
    constexpr float kSlowest = 1;  // canvas units a second
    glm::vec2 excess = movement == ScrollMovement::Free ? glm::vec2(0) : Excess(ContentRect());
    glm::vec2 by(0);
    for (int axis = 0; axis < 2; ++axis) {
        if (excess[axis] != 0 && movement == ScrollMovement::Clamped) {
            by[axis] = -excess[axis];
            m_velocity[axis] = 0;
        } else if (excess[axis] != 0) {
            // At an elasticity of 0.1, a frame of 0.02 s leaves exp(-0.6), about 0.55, so an
            // excess of 100 shrinks by 45. As this only nears zero, an excess below half a unit is
            // removed at once.
            float left = std::exp(-3 * seconds / elasticity);  // 5% is left after `elasticity` seconds
            m_velocity[axis] *= left;
            by[axis] =
                m_velocity[axis] * seconds - (std::abs(excess[axis]) < 0.5f ? excess[axis] : excess[axis] * (1 - left));
        } else if (m_velocity[axis] != 0) {
            // The power scales the loss to the frame's length: 0.135 a second leaves about 0.37
            // after half a second. The cut at kSlowest lets the glide come to an end.
            m_velocity[axis] *= hasInertia ? std::pow(slowdown, seconds) : 0;
            m_velocity[axis] = std::abs(m_velocity[axis]) < kSlowest ? 0 : m_velocity[axis];
            by[axis] = m_velocity[axis] * seconds;
        }
    }
    MoveContent(by);
}

}  // namespace engine
