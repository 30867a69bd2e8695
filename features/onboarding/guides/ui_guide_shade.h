// The shadow with which a guide dims everything except its targets.
#pragma once

#include <vector>

#include "engine/ui/graphic.h"

namespace gridlane {

class UIGuideShade : public Graphic {
    DESCRIBE(UIGuideShade, Graphic)
public:
    /// The holes are in the shade's own coordinates, and may overlap.
    void SetHoles(std::vector<Rect> holes);

protected:
    void Build(QuadList& quads) override;

private:
    std::vector<Rect> m_holes;
};

}  // namespace gridlane
