/*
 * Gives the boss's match its own entry in the grid of matches. OnInit loads the boss prefab, and
 * populating waits until that load has ended, because the entry and its aspect ratio are needed to
 * lay out the boss's place.
 */
#include "features/campaign/matches/ui_match_grid.h"

#include "engine/core/while_alive.h"
#include "engine/ui/layout.h"
#include "match/campaign/match_list.h"

namespace gridlane {

DESCRIBED(UIMatchGrid)
DESCRIBED(UIMatchGridEntry)

void UIMatchGrid::OnInit(const Param& parameter) {
    UIGenericGrid::OnInit(parameter);
    // The exchange comes last, so the flag is set only when a load really starts, and a repeated
    // OnInit doesn't start a second.
    if (!m_bossMatchGridEntryPrefabName.empty() && !m_bossMatchGridEntry &&
        !std::exchange(m_isBossPrefabLoading, true)) {
        m_resourceLoader->LoadResource(
            m_bossMatchGridEntryPrefabName, false,
            WhileAlive(this, [this](const std::shared_ptr<ObjectTemplate>& prefab) { OnBossPrefabLoaded(prefab); }));
    }
}

void UIMatchGrid::OnBossPrefabLoaded(const std::shared_ptr<ObjectTemplate>& prefab) {
    m_isBossPrefabLoading = false;
    m_bossMatchGridEntry = prefab ? SetupGridEntry(*prefab) : nullptr;
    if (Ref<LayoutElement> layout =
            m_bossMatchGridEntry ? m_bossMatchGridEntry->Owner().Find<LayoutElement>() : nullptr) {
        // A preferred size of 300 by 400 gives 0.75, so the entry is 600 wide at height 800.
        m_bossMatchGridEntryAspectRatio = layout->PreferredSize().x / layout->PreferredSize().y;
    }
}

bool UIMatchGrid::IsReadyToPopulate() const {
    return UIGenericGrid::IsReadyToPopulate() && !m_isBossPrefabLoading;
}

void UIMatchGrid::ConfirmGridEntrySize(int index, float& width, float& height) {
    if (IsBoss(index)) {
        width = height * m_bossMatchGridEntryAspectRatio;
    }
}

void UIMatchGrid::ConfirmGridEntry(int index, Ref<UIGridEntry>& entry) {
    if (IsBoss(index)) {
        entry = m_bossMatchGridEntry;
    }
}

const MatchData* UIMatchGridEntry::MatchData() const {
    return m_dataObject.As<gridlane::MatchData>();
}

void UIMatchGridEntry::IsOnscreenCallback() {
    // An entry that holds plain match data has no controller, so its tile isn't set up here.
    if (auto* controller = m_dataObject.As<IUIMatchController>()) {
        Tile()->Setup(*controller);
    }
}

}  // namespace gridlane
