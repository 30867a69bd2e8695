// What a moving thing leaves behind it: a skid mark on the road, a glow in the air.
#pragma once

#include <deque>

#include "engine/view/renderer.h"

namespace engine {

/// A band through the places where its object was. It stays where it was laid, also when the object rests.
class Trail : public Renderer {
    DESCRIBE(Trail, Renderer, material, width, seconds, step, color, endColor, isFlat, Clear)
public:
    std::shared_ptr<Material> material;  // none: a plain band with soft edges
    float width = 0.2f;                  // metres
    float seconds = 1;                   // how long a piece of it stays; 0: for ever
    float step = 0.1f;                   // metres between two places that it remembers
    Color color;                         // the colour at the object
    Color endColor{1, 1, 1, 0};          // the colour at the other end
    bool isFlat = false;                 // it lies in the object's own plane; else it faces the camera

    /// Forgets where the object was.
    void Clear() { m_places.clear(); }

    Bounds WorldBounds() const override;
    int Queue() const override;
    void Draw(const Camera& camera) override;

protected:
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    struct Place {
        glm::vec3 position;
        glm::vec3 up;
        double time;
    };
    const Material& DrawnWith() const;

    std::deque<Place> m_places;  // the latest one, at the back, moves with the object
    std::vector<QuadVertex> m_vertices;
    QuadBuffer m_quads;
};

}  // namespace engine
