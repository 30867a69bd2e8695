// Sparks as part of a canvas, so that they can lie behind one card and before another.
#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/image.h"

namespace gridlane {

/// They start whenever their object is switched on, and fly outwards. Lengths are shares of the rectangle's height.
class UISparks : public RawImage {
    DESCRIBE(UISparks, RawImage, count, reach, size, seconds, trail, fall, start, loops)
public:
    int count = 30;
    float reach = 0.6f;  // below 0 they are drawn inwards
    float size = 0.03f;
    float seconds = 0.9f;
    float trail = 0.04f;  // seconds of its way that a spark covers
    float fall = 0.15f;
    float start = 1;  // 0: in the middle; 1: at the rectangle's edge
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
