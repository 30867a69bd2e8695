/*
 * Works out places only when somebody asks. Setters store local values and call MarkMoved, which
 * counts the change up through the parents and flags everything below as outdated; ToWorld then
 * recomputes a flagged object, its parents first. RectTransform joins in through two overrides:
 * WorkOutLocalPosition derives the position from the anchors, and PlaceChanged turns a wanted
 * position back into an anchored one.
 */
#include "engine/scene/transform.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/scene_object.h"

namespace engine {

DESCRIBED(Transform)
DESCRIBED(RectTransform)

namespace {

constexpr float kShortest = 1e-5f;  // shorter vectors count as having no direction

}  // namespace

glm::quat RotationFromAngles(glm::vec3 degrees) {
    glm::vec3 radians = glm::radians(degrees);
    return glm::angleAxis(radians.y, glm::vec3(0, 1, 0)) * glm::angleAxis(radians.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(radians.z, glm::vec3(0, 0, 1));
}

// Reads the angles from the matrix of the y, x, z product above. The x angle comes out between -90
// and 90 before wrapping, so (100, 0, 0) returns as about (80, 180, 180), which is the same
// rotation.
glm::vec3 AnglesFromRotation(const glm::quat& rotation) {
    glm::mat3 m(rotation);
    float cosine = std::hypot(m[0][1], m[1][1]);
    glm::vec3 angles(std::atan2(-m[2][1], cosine), 0, 0);
    if (cosine > kShortest) {
        angles.y = std::atan2(m[2][0], m[2][2]);
        angles.z = std::atan2(m[0][1], m[1][1]);
    } else {
        angles.y = std::atan2(-m[0][2], m[0][0]);  // straight up or down, turns about y and z are the same
    }
    angles = glm::degrees(angles);
    // Wraps negative angles: -30 becomes 330.
    return glm::mod(angles, 360.f);
}

glm::quat RotationTowards(glm::vec3 forward, glm::vec3 up) {
    glm::vec3 right = glm::cross(up, forward);
    if (glm::length(forward) <= kShortest) {
        return glm::quat(1, 0, 0, 0);
    }
    if (glm::length(right) <= kShortest) {
        // For a vertical view with a parallel up, this keeps right on +x: forward (0, 1, 0) gives
        // the substitute (0, 0, -1), and their cross product is (1, 0, 0).
        right = glm::cross(std::abs(forward.y) > std::abs(forward.z) ? glm::vec3(0, 0, -forward.y) : up, forward);
    }
    glm::mat3 axes;
    axes[2] = glm::normalize(forward);
    axes[0] = glm::length(right) > kShortest ? glm::normalize(right) : glm::vec3(1, 0, 0);
    axes[1] = glm::cross(axes[2], axes[0]);
    return glm::quat_cast(axes);
}

void Transform::OnAuthored() {
    // The authored angles take effect only through this conversion to m_rotation. Later turns
    // don't write them back.
    SetLocalAngles(rotation);
}

void Transform::OnFieldChanged(const FieldInfo& field) {
    if (field.name == "rotation") {
        SetLocalAngles(rotation);
    } else {
        MarkMoved();
    }
}

Transform* Transform::ParentTransform() const {
    Ref<SceneObject> parent = Owner().Parent();
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::MarkMoved() {
    NoteChange();
    ForgetPlace();
}

void Transform::ForgetPlace() {
    // A child's ToWorld brings its parents up to date first, so below an outdated object
    // everything is outdated already. Repeated moves between two reads thus walk the subtree only
    // once.
    if (m_moved) {
        return;
    }
    m_moved = true;
    for (SceneObject* child : Owner().Children()) {
        child->GetTransform().ForgetPlace();
    }
}

void Transform::NoteChange() {
    for (SceneObject* object = &Owner(); object; object = object->m_parent) {
        ++object->m_transform->m_changes;
    }
}

void Transform::CopyPlace(const Transform& other) {
    position = other.position;
    scale = other.scale;
    m_rotation = other.m_rotation;
    MarkMoved();
}

glm::vec3 Transform::LocalPosition() const {
    // Refreshes m_localPosition, which for a rectangle differs from the authored position.
    ToWorld();
    return m_localPosition;
}

void Transform::SetLocalPosition(glm::vec3 newPosition) {
    // Must come before MarkMoved: a rectangle reads its old place here, which clears the moved
    // flag. In the other order the new position would go unnoticed.
    PlaceChanged(newPosition);
    MarkMoved();
}

void Transform::SetLocalRotation(const glm::quat& newRotation) {
    m_rotation = newRotation;
    MarkMoved();
}

void Transform::SetLocalScale(glm::vec3 newScale) {
    scale = newScale;
    MarkMoved();
}

void Transform::SetPosition(glm::vec3 newPosition) {
    Transform* parent = ParentTransform();
    SetLocalPosition(parent ? parent->PointToLocal(newPosition) : newPosition);
}

glm::quat Transform::Rotation() const {
    Transform* parent = ParentTransform();
    return parent ? parent->Rotation() * m_rotation : m_rotation;
}

void Transform::SetRotation(const glm::quat& newRotation) {
    Transform* parent = ParentTransform();
    // Takes the parent's turn off: 120 degrees about y in the world, below a parent turned by 90,
    // is 30 locally.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * newRotation : newRotation);
}

glm::vec3 Transform::Scale() const {
    Transform* parent = ParentTransform();
    return parent ? parent->Scale() * scale : scale;
}

void Transform::LookAt(glm::vec3 target, glm::vec3 up) {
    SetRotation(RotationTowards(target - Position(), up));
}

const glm::mat4& Transform::ToWorld() const {
    if (m_moved) {
        Transform* parent = ParentTransform();
        m_localPosition = WorkOutLocalPosition();
        glm::mat4 local = glm::translate(glm::mat4(1), m_localPosition) * glm::mat4_cast(m_rotation);
        // A point is scaled first, then turned, then shifted: with scale 2, no turn and position x
        // = 10, local x = 1 lands at 12 in the parent's space.
        m_toWorld = (parent ? parent->ToWorld() : glm::mat4(1)) * glm::scale(local, scale);
        m_moved = false;
        // Rises once for each recomputation, so several moves between two reads count as one.
        ++m_version;
    }
    return m_toWorld;
}

uint32_t Transform::Version() const {
    // Without this, a move that nobody has read yet wouldn't show in the number.
    ToWorld();
    return m_version;
}

void RectTransform::SetAnchors(glm::vec2 min, glm::vec2 max) {
    anchorMin = min;
    anchorMax = max;
    MarkMoved();
}

void RectTransform::SetPivot(glm::vec2 newPivot) {
    pivot = newPivot;
    MarkMoved();
}

void RectTransform::SetAnchoredPosition(glm::vec2 newPosition) {
    anchoredPosition = newPosition;
    MarkMoved();
}

void RectTransform::SetSizeDelta(glm::vec2 delta) {
    sizeDelta = delta;
    MarkMoved();
}

void RectTransform::SetOffsets(glm::vec2 min, glm::vec2 max) {
    sizeDelta = max - min;
    // Depends on the present pivot. Offsets from (-10, -5) to (30, 15) with pivot 0.5 give a size
    // delta of (40, 20) and an anchored position of (10, 5).
    anchoredPosition = min + sizeDelta * pivot;
    MarkMoved();
}

void RectTransform::SetSize(glm::vec2 size) {
    // Subtracts the share that the anchors contribute: for width 300 in a parent 800 wide with
    // anchors 0.25 and 0.75, the delta is 300 - 400 = -100.
    SetSizeDelta(size - ParentRect().size * (anchorMax - anchorMin));
}

void RectTransform::Stretch() {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({0, 0}, {0, 0});
}

Rect RectTransform::ParentRect() const {
    Transform* parent = ParentTransform();
    auto* rect = parent ? parent->As<RectTransform>() : nullptr;
    // Without a parent rectangle the area is empty, so anchors have no effect and the size is just
    // the size delta.
    return rect ? rect->GetRect() : Rect();
}

const Rect& RectTransform::GetRect() const {
    // m_rect is filled in by WorkOutLocalPosition as part of this update.
    ToWorld();
    return m_rect;
}

// Along x, with a parent from -400 of width 800, anchors 0 and 1, pivot 0.25, size delta -40 and
// anchored position 10: the width is 760, the rectangle begins at -190 from its pivot, the
// reference is -200 and the local position -190.
glm::vec3 RectTransform::WorkOutLocalPosition() const {
    Rect parent = ParentRect();
    glm::vec2 size = parent.size * (anchorMax - anchorMin) + sizeDelta;
    m_rect = {-pivot * size, size};
    glm::vec2 reference = parent.min + parent.size * (anchorMin + (anchorMax - anchorMin) * pivot);
    return {reference + anchoredPosition, position.z};
}

void RectTransform::PlaceChanged(glm::vec3 newLocalPosition) {
    // Anchors stay as they are, so the difference goes into the anchored position: from local x 30
    // to 50 adds 20. Depth has no anchors and is stored directly.
    anchoredPosition += glm::vec2(newLocalPosition - LocalPosition());
    position.z = newLocalPosition.z;
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const {
    Rect rect = GetRect();
    glm::vec2 max = rect.Max();
    return {PointToWorld({rect.min, 0}), PointToWorld({rect.min.x, max.y, 0}), PointToWorld({max, 0}),
            PointToWorld({max.x, rect.min.y, 0})};
}

}  // namespace engine
