// The tiers of an event's prize table side by side, the best first, with the player's own marked.
#pragma once

#include "engine/assets/object_template.h"
#include "features/events/page/ui_event_match_tier_full_entry.h"

namespace gridlane {

/// Stands on the content of a scroll view.
class UIEventPrizeTiers : public UIElement {
    DESCRIBE(UIEventPrizeTiers, UIElement, m_fullPanelTemplate)
public:
    /// The default prizes are one more tier, from the last listed place to the end of the bucket.
    void SetupEventPrizeTiers(const TieredEventPrizeData& prizes, int bucketSize,
                              const std::shared_ptr<PrizeDisplayPoolManager>& prizeDisplays);
    void SetTierEndRequirementLabel(int defaultTierEndPosition);
    void SetTierPanelTicketLockStatus(const TieredEventPrizeData& prizes, int ticketsPlayed);
    /// Never a better one than the tickets played allow.
    void HighlightPlayerTier(const TieredEventPrizeData& prizes, int playerPosition, int ticketsPlayed);
    /// Marks the tier of that index as the player's, and brings it into view; -1 marks none.
    void Highlight(int index);
    UIEventMatchTierFullEntry& Panel(int index) const { return *m_fullPanels.at(index); }

    void OnHasTransitionedOut() override;

private:
    void Clear();

    std::shared_ptr<ObjectTemplate> m_fullPanelTemplate;
    std::vector<Ref<UIEventMatchTierFullEntry>> m_fullPanels;  // panel i shows tier i; spare ones are switched off
    Ref<UIEventMatchTierFullEntry> m_defaultPrizeTierEntry;
};

}  // namespace gridlane
