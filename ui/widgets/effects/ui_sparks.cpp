/*
 * Computes each spark anew from its number and the common age whenever the quads are built.
 * OnEnabled sets the age to zero, OnFrame advances it and asks for a new build, and Build adds one
 * quad for each spark that is still alive.
 */
#include "ui/widgets/effects/ui_sparks.h"

#include <cmath>
#include <numbers>

#include "engine/program/clock.h"
#include "engine/view/color.h"

namespace gridlane {

DESCRIBED(UISparks)

namespace {

/// A number from 0 to 1 that is always the same for a spark. So nothing has to be stored, and the game's random
/// generator isn't used.
float Scatter(int spark, int trait) {
    return glm::fract(std::sin(static_cast<float>(spark) * 12.9898f + static_cast<float>(trait) * 78.233f) *
                      43758.547f);
}

}  // namespace

void UISparks::OnEnabled() {
    RawImage::OnEnabled();
    m_age = 0;
    MarkChanged();
}

void UISparks::OnFrame() {
    // No spark lives longer than `seconds`. The frame that passes this limit still asks for a
    // build, which removes the last sparks.
    if (loops || m_age <= seconds) {
        m_age += Clock::UnscaledFrameTime();
        MarkChanged();
    }
}

void UISparks::Build(QuadList& quads) {
    for (int number = 0; number < count; ++number) {
        AddSpark(quads, number);
    }
}

void UISparks::AddSpark(QuadList& quads, int number) const {
    // Between half of `seconds` and all of it, so 0.45 to 0.9 s by default.
    float lifetime = seconds * (0.5f + 0.5f * Scatter(number, 0));
    // In a loop each spark begins at its own point of its life, so they don't all start together.
    float life = loops ? glm::fract(m_age / lifetime + Scatter(number, 1)) : m_age / lifetime;
    if (life >= 1) {
        return;
    }
    const Rect& rect = GetRectTransform().GetRect();
    float angle = Scatter(number, 2) * 2 * std::numbers::pi_v<float>;
    glm::vec2 outwards{std::cos(angle), std::sin(angle)};
    // Dividing by the larger part stretches the direction to the edge of a square: (0.6, 0.8)
    // becomes (0.75, 1). Half the size then turns it into a point on the rectangle's edge.
    glm::vec2 origin =
        rect.Center() + outwards / std::max(std::abs(outwards.x), std::abs(outwards.y)) * rect.size * 0.5f * start;
    float way = reach * (0.25f + 0.75f * Scatter(number, 3));
    auto placeAt = [&](float t) {
        // Fast at first, then slower: about 97 % of the way is covered at the end of the life. The
        // fall grows with the square of the time.
        return origin + (outwards * way * (1 - std::exp(-3.5f * t)) - glm::vec2(0, fall * t * t)) * rect.size.y;
    };

    glm::vec2 head = placeAt(life);
    glm::vec2 tail = placeAt(std::max(0.f, life - trail / lifetime));
    float radius = size * rect.size.y * (0.4f + 0.6f * Scatter(number, 4));
    // Head and tail can coincide, and a zero vector has no direction to normalise.
    glm::vec2 along = (glm::distance(head, tail) > 0.01f ? glm::normalize(head - tail) : outwards) * radius;
    glm::vec2 across{-along.y, along.x};
    const glm::vec2 corners[] = {tail - along - across, tail - along + across, head + along + across,
                                 head + along - across};
    Color colour = Mix(Color(), GetColor(), std::min(1.f, 0.4f + life * 3));  // white while the spark is hot
    quads.Add({}, {0, 0, 1, 1},
              colour.WithAlpha(GetColor().a * std::min(1.f, life * 12) * (1 - life * life)).ToBytes());
    // The quad is turned, so its four vertices are placed one by one.
    for (size_t i = 0; i < 4; ++i) {
        auto& position = quads.vertices[quads.vertices.size() - 4 + i].position;
        position.x = corners[i].x;
        position.y = corners[i].y;
    }
}

}  // namespace gridlane
