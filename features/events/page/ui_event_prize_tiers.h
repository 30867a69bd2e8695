// The tiers of an event's table of prizes, the best on top. The player's own tier and the next better one are large.
#pragma once

#include "engine/assets/object_template.h"
#include "features/events/page/ui_event_match_tier_full_entry.h"

namespace gridlane {

class UIEventPrizeTiers : public UIElement {
    DESCRIBE(UIEventPrizeTiers, UIElement, m_fullPanelTemplate)
public:
    /// The default prizes are shown as one more tier, which reaches from the last listed place to the end of the
    /// leaderboard.
    void SetupEventPrizeTiers(const TieredEventPrizeData& prizes, int bucketSize,
                              const std::shared_ptr<PrizeDisplayPoolManager>& prizeDisplays);
    void SetTierEndRequirementLabel(int defaultTierEndPosition);
    void SetTierPanelTicketLockStatus(const TieredEventPrizeData& prizes, int ticketsPlayed);
    /// Marks no better tier than the number of tickets played allows.
    void HighlightPlayerTier(const TieredEventPrizeData& prizes, int playerPosition, int ticketsPlayed);
    /// Marks the tier of that index as the player's. With -1 none is marked, and the best two are large.
    void Highlight(int index);
    UIEventMatchTierFullEntry& Panel(int index) const { return *m_fullPanels.at(index); }

    void OnHasTransitionedOut() override;

private:
    void Clear();

    std::shared_ptr<ObjectTemplate> m_fullPanelTemplate;
    std::vector<Ref<UIEventMatchTierFullEntry>> m_fullPanels;  // panel i shows tier i; unused ones are hidden
    Ref<UIEventMatchTierFullEntry> m_defaultPrizeTierEntry;
};

}  // namespace gridlane
