// Where an object is: metres and degrees; x right, y up, z forward (left-handed).
#pragma once

#include <array>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace engine {

/// The rotation that turns about z, then x, then y, by angles in degrees.
glm::quat RotationFromAngles(glm::vec3 degrees);
/// The angles of a rotation in degrees, each from 0 to 360.
glm::vec3 AnglesFromRotation(const glm::quat& rotation);
/// The rotation that looks along `forward`; no turn for a direction without length.
glm::quat RotationTowards(glm::vec3 forward, glm::vec3 up = {0, 1, 0});

/// Every object has exactly one Transform. Local values are relative to the parent.
class Transform : public Component {
    DESCRIBE(Transform, Component, position, rotation, scale)
public:
    glm::vec3 LocalPosition() const;
    void SetLocalPosition(glm::vec3 position);
    const glm::quat& LocalRotation() const { return m_rotation; }
    void SetLocalRotation(const glm::quat& rotation);
    glm::vec3 LocalAngles() const { return AnglesFromRotation(m_rotation); }
    void SetLocalAngles(glm::vec3 degrees) { SetLocalRotation(RotationFromAngles(degrees)); }
    glm::vec3 LocalScale() const { return scale; }
    void SetLocalScale(glm::vec3 newScale);
    void SetLocalScale(float all) { SetLocalScale(glm::vec3(all)); }

    glm::vec3 Position() const { return glm::vec3(ToWorld()[3]); }
    void SetPosition(glm::vec3 position);
    glm::quat Rotation() const;
    void SetRotation(const glm::quat& rotation);
    glm::vec3 Angles() const { return AnglesFromRotation(Rotation()); }
    void SetAngles(glm::vec3 degrees) { SetRotation(RotationFromAngles(degrees)); }
    /// The scale in the world. It is exact only if no parent is both turned and scaled unevenly.
    glm::vec3 Scale() const;

    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    void LookAt(glm::vec3 target, glm::vec3 up = {0, 1, 0});

    /// The matrix from local to world space.
    const glm::mat4& ToWorld() const;
    glm::mat4 ToLocal() const { return glm::inverse(ToWorld()); }
    glm::vec3 PointToWorld(glm::vec3 point) const { return glm::vec3(ToWorld() * glm::vec4(point, 1)); }
    glm::vec3 PointToLocal(glm::vec3 point) const { return glm::vec3(ToLocal() * glm::vec4(point, 1)); }

    /// A number that changes whenever the object's place in the world changes. Code that remembers something about the
    /// place compares it.
    uint32_t Version() const;

    /// A number that changes whenever this object or anything below it is moved, switched on or off, reordered or (see
    /// NoteChange) drawn differently. Code that shows a whole tree looks only at the parts where it has changed.
    uint32_t Changes() const { return m_changes; }
    void NoteChange();

    /// Takes over another object's position, rotation and scale relative to the parent.
    void CopyPlace(const Transform& other);

protected:
    friend class SceneObject;
    void OnAuthored() override;
    void OnFieldChanged(const FieldInfo& field) override;
    Transform* ParentTransform() const;
    /// Call it when the object has moved: what was worked out for it and everything below it no longer holds.
    void MarkMoved();
    virtual void PlaceChanged(glm::vec3 newLocalPosition) { position = newLocalPosition; }
    virtual glm::vec3 WorkOutLocalPosition() const { return position; }

    glm::vec3 position{0};  // as authored; a rectangle's follows from its anchors
    glm::vec3 rotation{0};  // as authored, in degrees
    glm::vec3 scale{1};
    glm::quat m_rotation{1, 0, 0, 0};

private:
    void ForgetPlace();

    mutable glm::vec3 m_localPosition{0};
    mutable glm::mat4 m_toWorld{1};
    mutable uint32_t m_version = 1;
    mutable bool m_moved = true;
    uint32_t m_changes = 1;
};

/// A flat area in its parent's area; y grows upwards.
struct Rect {
    glm::vec2 min{0};
    glm::vec2 size{0};

    glm::vec2 Max() const { return min + size; }
    glm::vec2 Center() const { return min + size * 0.5f; }
    bool Contains(glm::vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x < min.x + size.x && point.y < min.y + size.y;
    }
    friend bool operator==(const Rect&, const Rect&) = default;
    MEMBERS(Rect, min, size)
};

/// Placed by its parent's rectangle: the anchors are shares (0..1) of it, everything else is in canvas units.
class RectTransform : public Transform {
    DESCRIBE(RectTransform, Transform, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)
public:
    glm::vec2 AnchorMin() const { return anchorMin; }
    glm::vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    glm::vec2 Pivot() const { return pivot; }
    void SetPivot(glm::vec2 newPivot);
    /// The way from the anchors' reference point to the pivot.
    glm::vec2 AnchoredPosition() const { return anchoredPosition; }
    void SetAnchoredPosition(glm::vec2 newPosition);
    /// How much larger the rectangle is than the area between its anchors.
    glm::vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(glm::vec2 delta);

    /// OffsetMin leads from the lower left anchor to the lower left corner, OffsetMax from the upper right anchor to
    /// the upper right corner.
    glm::vec2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    glm::vec2 OffsetMax() const { return anchoredPosition + sizeDelta * (glm::vec2(1) - pivot); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);

    glm::vec2 Size() const { return GetRect().size; }
    /// Gives the rectangle this size, whatever its anchors are.
    void SetSize(glm::vec2 size);
    /// The rectangle in its own space, where the pivot is (0, 0).
    const Rect& GetRect() const;
    /// The corners in the world: lower left, upper left, upper right, lower right.
    std::array<glm::vec3, 4> WorldCorners() const;
    /// Makes the rectangle fill its parent's.
    void Stretch();

private:
    void PlaceChanged(glm::vec3 newLocalPosition) override;
    glm::vec3 WorkOutLocalPosition() const override;
    Rect ParentRect() const;

    glm::vec2 anchorMin{0.5f};
    glm::vec2 anchorMax{0.5f};
    glm::vec2 pivot{0.5f};
    glm::vec2 anchoredPosition{0};
    glm::vec2 sizeDelta{100};
    mutable Rect m_rect;
};

}  // namespace engine
