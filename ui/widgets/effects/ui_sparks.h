// Sparks that are part of a canvas, so that they can be behind one card and in front of another.
#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/image.h"

namespace gridlane {

/// They start whenever their object is switched on, and fly outwards. Lengths are fractions of the rectangle's height.
class UISparks : public RawImage {
    DESCRIBE(UISparks, RawImage, count, reach, size, seconds, trail, fall, start, loops)
public:
    int count = 30;
    float reach = 0.6f;  // if negative, the sparks fly inwards
    float size = 0.03f;
    float seconds = 0.9f;
    float trail = 0.04f;  // how many seconds of its path a spark covers
    float fall = 0.15f;
    float start = 1;  // where they start: 0 is the centre, 1 the edge of the rectangle
    bool loops = false;

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void Build(QuadList& quads) override;

private:
    void AddSpark(QuadList& quads, int number) const;

    float m_age = 0;
};

}  // namespace gridlane
