// Reports what happens to cards: the player wins, upgrades, fuses and sells them.
#pragma once

#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class CardRecord;
class IPrizeBoardCard;
struct CardFuseDeliveredData;
struct CardFuseStartData;
struct CardFuseUpgradeConfirmParams;
struct CardGetData;

// The only data declared here are the three services at the end, so nothing a handler learns from
// one event is kept in this class for the next.
class CardAnalytics : public AnalyticsHandlers {
    // Names the same three services as the Use fields below, so a service added or removed there
    // has to be matched here.
    DESCRIBE(CardAnalytics, AnalyticsHandlers, m_wishlistService, m_eventModeManager, m_ladderModeManager)
public:
    // None is -1, which leaves the real choices to count up from 0: Garage is 0, Hold is 1, Sell
    // is 2. A value inserted between them would shift those after it.
    NAMED_ENUM_IN_CLASS(CardDecisionType, int, None = -1, Garage, Hold, Sell)

    static constexpr double kNewTimeMinutes = 10;
    /// Sales of cards below this tier aren't reported.
    static constexpr int kLowestReportedTier = 4;

protected:
    void OnCreated() override;

private:
    void OnCardGet(const CardGetData& got);
    void OnPrizePicked(IPrizeBoardCard& picked);
    void AddWishlistCar(AnalyticsPayload& payload, const CardData& car) const;
    // The result can be empty, so a caller has to check it before reading the text.
    std::optional<std::string> SourceOf(const IPrizeBoardCard& boardCard) const;

    void OnUpgrade(const CardFuseUpgradeConfirmParams& upgrade);
    void OnCardUpgraded(gridlane::CardRecord& upgraded);
    void OnFusionStart(const CardFuseStartData& fuse);
    void OnFusionComplete(const CardFuseUpgradeConfirmParams& fuse);
    void OnFusionDelivered(const CardFuseDeliveredData& fuse);

    void OnCardSell(const Param& view);
    void OnCardSold();

    Use<ICarWishlistService> m_wishlistService;  // may be missing
    Use<IEventModeManager> m_eventModeManager;
    Use<ILadderModeManager> m_ladderModeManager;
};

}  // namespace gridlane
