// Reports what happens to cards: the player wins, upgrades, fuses and sells them.
#pragma once

#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class IPrizeBoardCard;

class CardAnalytics : public AnalyticsHandlers {
    DESCRIBE(CardAnalytics, AnalyticsHandlers, m_wishlistService, m_eventModeManager, m_ladderModeManager)
public:
    NAMED_ENUM_IN_CLASS(CardDecisionType, int, None = -1, Garage, Hold, Sell)

    static constexpr double kNewTimeMinutes = 10;
    /// Sales of cards below this tier aren't reported.
    static constexpr int kLowestReportedTier = 4;

protected:
    void OnCreated() override;

private:
    void OnCardGet(const Param& received);
    void OnPrizePicked(const Param& boardCard);
    void AddWishlistCar(AnalyticsPayload& payload, const CardData& car) const;
    std::optional<std::string> SourceOf(const IPrizeBoardCard& boardCard) const;

    void OnUpgrade(const Param& confirmed);
    void OnCardUpgraded(const Param& card);
    void OnFusionStart(const Param& started);
    void OnFusionComplete(const Param& confirmed);
    void OnFusionDelivered(const Param& delivered);

    void OnCardSell(const Param& view);
    void OnCardSold();

    Use<ICarWishlistService> m_wishlistService;  // may be missing
    Use<IEventModeManager> m_eventModeManager;
    Use<ILadderModeManager> m_ladderModeManager;
};

}  // namespace gridlane
