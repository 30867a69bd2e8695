/*
 * Steps through a fixed table of panel arrangements. Setup takes the next one by a counter that
 * all entries share, shows as many panels of each size as it says, and uses the rank objects and
 * their scale only for the one marked isPlayers.
 */
#include "spare/features/ui_event_match_tier_entry.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace gridlane {

DESCRIBED(UIEventMatchTierEntry)
DESCRIBED(UIEventMatchTierHalfEntry)

namespace {

/// How many panels of each size are shown.
struct TierLayout {
    size_t doubles = 0, singles = 0, quarters = 0;
    bool isPlayers = false;
};
constexpr TierLayout kLayouts[] = {
    {.singles = 1, .quarters = 1}, {.singles = 2, .isPlayers = true}, {.doubles = 1}, {.quarters = 2}};

// Hides the rest as well, so nothing of the previous layout remains.
void ShowFirst(size_t count, const std::vector<Ref<SceneObject>>& objects) {
    for (size_t i = 0; i < objects.size(); ++i) {
        objects[i]->SetActive(i < count);
    }
}

}  // namespace

void UIEventMatchTierEntry::Setup() {
    // The remainder wraps around: the fifth call has 4 % 4 = 0 and shows the first layout again.
    const TierLayout& layout = kLayouts[testNum++ % std::size(kLayouts)];
    ShowFirst(layout.doubles, m_doublePanels);
    ShowFirst(layout.singles, m_singlePanels);
    ShowFirst(layout.quarters, m_quarterPanels);
    ShowFirst(layout.isPlayers ? m_yourRankObjects.size() : 0, m_yourRankObjects);
    Owner().Find<Transform>()->SetLocalScale(layout.isPlayers ? m_yourRankPanelScale : 1);
}

}  // namespace gridlane
