// The dusk that a guide lays over all but its targets.
#pragma once

#include <vector>

#include "engine/ui/graphic.h"

namespace gridlane {

class UIGuideShade : public Graphic {
    DESCRIBE(UIGuideShade, Graphic)
public:
    /// In its own space. They may overlap.
    void SetHoles(std::vector<Rect> holes);

protected:
    void Build(QuadList& quads) override;

private:
    std::vector<Rect> m_holes;
};

}  // namespace gridlane
