// Labels and locks the tiers on the page of an event whose prizes go by shares of the leaderboard.
#pragma once

#include "features/events/page/ui_event_match_screen.h"

namespace gridlane {

/// The tiers' places follow from the leaderboard's size, and those above the player's own are locked.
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
