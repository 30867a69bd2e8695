/*
 * Collects the light of lamps and the shade of objects in a grid over the map, then reads it out
 * as a lightmap and as light probes. AddPool and AddGloom may come in any order, as one adds and
 * the other multiplies, but both must be done before the results are read.
 */
#include "features/race_view/scenery/lamplight.h"

#include <glm/gtx/norm.hpp>

namespace gridlane {

namespace {

constexpr float kMargin = 90;
constexpr float kPixels = 700000;

// Chooses squares so large that the grid has about kPixels of them for any road. A road of 1000 by
// 1000 metres gets 1180 by 1180 with its margins, and squares of 1.41 metres.
float PixelSizeFor(const Bounds& road) {
    return std::sqrt((road.Size().x + 2 * kMargin) * (road.Size().z + 2 * kMargin) / kPixels);
}

}  // namespace

Lamplight::Lamplight(const Course& course, const Color& lampColor)
    : m_course(course),
      m_lampColor(lampColor),
      m_pixelSize(PixelSizeFor(course.GetBounds())),
      m_light(course.GetBounds(), kMargin, m_pixelSize) {}

void Lamplight::AddPool(glm::vec2 place, float reach) {
    m_light.ForEach(place - reach, place + reach, [&](Light& light, glm::vec2 at) {
        // Uses the squared distance, which needs no root. Halfway out it is 0.25, and the lamp
        // adds 0.41; at `reach` and in the corners beyond it, nothing.
        float out = std::min(glm::distance2(at, place) / (reach * reach), 1.f);
        light.lamps += (1 - out) * (1 - out) / (1 + 1.5f * out);
    });
}

void Lamplight::AddGloom(glm::vec2 middle, glm::vec2 right, glm::vec2 halfSize, float strength) {
    float blur = std::clamp(std::min(halfSize.x, halfSize.y) * 1.2f, 1.2f, 4.f);
    float reach = glm::length(halfSize) + blur;
    m_light.ForEach(middle - reach, middle + reach, [&](Light& light, glm::vec2 at) {
        glm::vec2 way = at - middle;
        // Turns the way into the axes of the rectangle, for which `right` must have length 1. Both
        // parts are negative inside.
        glm::vec2 beyond = glm::abs(glm::vec2(glm::dot(way, right), way.y * right.x - way.x * right.y)) - halfSize;
        float within = std::max(1 - glm::length(glm::max(beyond, 0.f)) / blur, 0.f);
        // Shades multiply, so two of strength 0.5 leave a quarter of the sky's light.
        light.sky *= 1 - strength * within * within;
    });
}

Picture Lamplight::Lightmap() const {
    Picture picture(m_light.Size(), {0, 0, 0, 255});
    // The pixels at the edge stay neutral, because they are also used for everything outside the map.
    for (int y = 1; y < picture.Size().y - 1; ++y) {
        for (int x = 1; x < picture.Size().x - 1; ++x) {
            const Light& light = m_light.Squares()[static_cast<size_t>(y) * picture.Size().x + x];
            if (light.lamps > 0 || light.sky < 1) {
                // Twice the square of the stored colour is the light that Probes computes, which
                // is why the lamp colour appears there squared.
                float root = std::sqrt(light.Lamps() / 2);
                picture.At(x, y) =
                    (m_lampColor * Color(root, root, root)).WithAlpha(std::max(light.sky, 0.35f)).ToBytes();
            }
        }
    }
    return picture;
}

glm::vec4 Lamplight::ScaleOffset() const {
    // Divides by the size of the whole grid, which is rounded up to full squares, and not by that
    // of the box.
    glm::vec2 scale = 1.f / (glm::vec2(m_light.Size()) * m_pixelSize);
    return {scale, -m_light.Corner() * scale};
}

std::shared_ptr<LightProbes> Lamplight::Probes(const TrackData::LightProbesSettings& settings) const {
    auto probes = std::make_shared<LightProbes>();
    // At least 1, as the loop would never end with a step of 0.
    auto step = static_cast<float>(std::max(settings.m_spawnEveryNSplinePoint, 1));
    for (float along = m_course.Begin(); along <= m_course.End(); along += step) {
        for (float across : {-settings.m_widthOffset, settings.m_widthOffset}) {
            glm::vec3 place = m_course.At(along, across) + glm::vec3(0, settings.m_upOffsetFromRoad, 0);
            float lamps = m_light.Find(OnMap(place))->Lamps();
            probes->probes.push_back({place, m_lampColor * m_lampColor * Color(lamps, lamps, lamps)});
        }
    }
    return probes;
}

}  // namespace gridlane
