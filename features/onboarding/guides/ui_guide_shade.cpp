#include "features/onboarding/guides/ui_guide_shade.h"

#include <algorithm>

#include "engine/view/atlas.h"

namespace gridlane {

DESCRIBED(UIGuideShade)

void UIGuideShade::SetHoles(std::vector<Rect> holes) {
    if (holes != m_holes) {
        m_holes = std::move(holes);
        MarkChanged();
    }
}

/// The edges of all holes cut the rectangle into cells. Each cell is either part of a hole, or drawn as a whole.
void UIGuideShade::Build(QuadList& quads) {
    const Rect& whole = GetRectTransform().GetRect();
    auto cutsAlong = [&](int axis) {
        std::vector<float> cuts{whole.min[axis], whole.Max()[axis]};
        for (const Rect& hole : m_holes) {
            cuts.insert(cuts.end(), {hole.min[axis], hole.Max()[axis]});
        }
        std::ranges::sort(cuts);
        return cuts;
    };
    std::vector<float> across = cutsAlong(0);
    std::vector<float> up = cutsAlong(1);
    glm::vec2 white = Atlas::Shared().White();
    for (size_t x = 1; x < across.size(); ++x) {
        for (size_t y = 1; y < up.size(); ++y) {
            Rect cell{{across[x - 1], up[y - 1]}, {across[x] - across[x - 1], up[y] - up[y - 1]}};
            if (std::ranges::none_of(m_holes, [&](const Rect& hole) { return hole.Contains(cell.Center()); })) {
                quads.Add(cell, {white, white}, GetColor().ToBytes());
            }
        }
    }
}

}  // namespace gridlane
