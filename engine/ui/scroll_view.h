// A window onto content that is larger than it.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"
#include "engine/ui/slider.h"

namespace engine {

NAMED_ENUM(ScrollMovement, int, Free, Elastic, Clamped)

/// Positions go from (0, 0), left and bottom, to (1, 1), right and top. Listeners hear every change of the position,
/// also those made by code or by layout.
class ScrollView : public Component,
                   public IDragPrepared,
                   public IBeginDrag,
                   public IDrag,
                   public IEndDrag,
                   public IPointerScroll {
    DESCRIBE(ScrollView, Component, content, viewport, horizontal, vertical, movement, elasticity, hasInertia, slowdown,
             wheelStep, centresShort, horizontalBar, verticalBar, changed)
public:
    Signal<glm::vec2> changed;

    Ref<RectTransform> Content() const { return content; }
    void SetContent(Ref<RectTransform> newContent) { content = newContent; }
    /// The rectangle through which the content is seen: the object's own unless another is named.
    RectTransform& Viewport() const;
    bool IsHorizontal() const { return horizontal; }
    bool IsVertical() const { return vertical; }
    void SetMovement(ScrollMovement newMovement) { movement = newMovement; }

    glm::vec2 NormalizedPosition() const;
    void SetNormalizedPosition(glm::vec2 position);
    void SetHorizontalPosition(float position) { SetPosition(0, position); }
    void SetVerticalPosition(float position) { SetPosition(1, position); }
    /// The speed of the content, in canvas units per second.
    glm::vec2 Velocity() const { return m_velocity; }
    void SetVelocity(glm::vec2 velocity) { m_velocity = velocity; }
    float WheelStep() const { return wheelStep; }
    void StopMovement() { m_velocity = glm::vec2(0); }
    /// Sets the scroll bars; either may be empty.
    void SetBars(Ref<Scrollbar> newHorizontal, Ref<Scrollbar> newVertical);
    Ref<Scrollbar> HorizontalBar() const { return horizontalBar; }
    Ref<Scrollbar> VerticalBar() const { return verticalBar; }

    void OnDragPrepared(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnPointerScroll(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    void ListenToBars();
    void LeaveBars();
    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    /// ContentRect is the content's rectangle in the viewport's space, Excess how far it lies beyond its limits.
    Rect ContentRect() const;
    glm::vec2 Excess(const Rect& contentRect) const;
    void MoveContent(glm::vec2 by);
    void SetPosition(int axis, float position);
    void OnHorizontalBar(float position) { SetPosition(0, position); }
    void OnVerticalBar(float position) { SetPosition(1, position); }
    void Glide(float seconds);
    void ShowPosition();

    Ref<RectTransform> content;
    OptionalRef<RectTransform> viewport;
    bool horizontal = false;
    bool vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;  // seconds that content takes to spring back from beyond its end
    bool hasInertia = true;
    float slowdown = 0.135f;  // the share of the speed that is left after a second
    float wheelStep = 96;     // canvas units for each step of the wheel
    bool centresShort = false;
    OptionalRef<Scrollbar> horizontalBar;
    OptionalRef<Scrollbar> verticalBar;

    glm::vec2 m_velocity{0};
    bool m_isDragged = false;
    glm::vec2 m_dragStart{0};      // where the drag began, in the viewport's space
    glm::vec2 m_contentStart{0};   // the content's anchored position when the drag began
    glm::vec2 m_contentBefore{0};  // the content's anchored position in the last frame
    glm::vec2 m_shown{-1};         // the position that the listeners heard last
    glm::vec2 m_shownSize{0};
};

}  // namespace engine
