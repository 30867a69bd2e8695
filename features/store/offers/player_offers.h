// Fetches the server's offers, and with them the flexible packs.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "features/store/offers/offer_data.h"
#include "foundation/events/router_subscription.h"
#include "player/player_component.h"

namespace gridlane {

struct ActiveOffersResponseDto;

/// It asks on Network_RequestOffers and then every hour, and tells of each answer by Network_RefreshedOffers.
class PlayerOffers : public PlayerComponent {
    DESCRIBE(PlayerOffers, PlayerComponent, m_refreshInterval, m_requests, m_flexibleCardPacksManager)
public:
    const std::map<GUID, std::shared_ptr<OfferData>>& Offers() const { return m_offers; }

protected:
    void OnCreated() override;

private:
    void OnRequestRefreshOffers();
    Routine KeepRefreshing();
    void Receive(const ActiveOffersResponseDto& answer);
    void OnReceivedIAPCards(const Param& answer);

    int m_refreshInterval = 3600;  // seconds
    Use<IGenericNetworkRequestHandler> m_requests;
    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    std::map<GUID, std::shared_ptr<OfferData>> m_offers;
    std::string m_offersHash = "null";
    std::vector<RouterSubscription> m_subscriptions;
    Started m_refreshing;
};

}  // namespace gridlane
