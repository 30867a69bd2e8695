// For events whose prizes depend on the share of the leaderboard that a driver has reached: it labels and locks the
// prize tiers on the event's page.
#pragma once

#include "features/events/page/ui_event_match_screen.h"

namespace gridlane {

/// The places of each tier follow from the size of the leaderboard. Tiers above the player's own are locked.
class PercentagePrizeTierEventMatchScreenController : public IUIScreenController<UIEventMatchScreen> {
public:
    PercentagePrizeTierEventMatchScreenController(const EventGL& event, const TieredEventPrizeData& prizes)
        : m_eventGl(event), m_tieredEventPrizeData(prizes) {}

    void RefreshUI(UIEventMatchScreen& screen) override;

private:
    const EventGL& m_eventGl;
    const TieredEventPrizeData& m_tieredEventPrizeData;
};

}  // namespace gridlane
