// Reads from the catalogue of items which stock cars can be tuned, and asks the server to tune them.
#pragma once

#include <array>
#include <unordered_map>

#include "cards/tuner_cards/i_dual_licence_cards_service.h"
#include "contracts/game/game_event_code.h"
#include "engine/core/json_fwd.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class CardList;
class IInventoryService;
class IKeyedNetworkRequestHandler;
class IPlayerDeckService;
class TunableCardRequirementsList;

class DualLicenceCardsContext : public Component, public IDualLicenceCardsService {
    DESCRIBE(DualLicenceCardsContext, Component, m_cardRequirementsList, m_networkRequestHandler, m_inventoryService,
             m_playerDeckService, m_cardList)
public:
    const CardDataList* GetPossibleCompletedCards(const GUID& stockCar) const override;
    const TunableCardRequirementData* GetTuningRequirementsForTier(int stockTier, int completedTier) const override;
    GUID GetComponentItemGUID(DualLicenceComponentType component, const GUID& completedCar) const override;
    void FulfilComponentForCard(const GUID& stockCard, const GUID& blueprintComponentId,
                                DualLicenceComponentType component) override;
    void TuneStockIntoTunerCard(const GUID& stockCard, const std::vector<GUID>& cardsToGiveUp) override;

protected:
    void OnCreated() override;

private:
    void OnCatalogueReceived();
    void MapBlueprints();
    void FindComponents();
    /// When the server has answered, routes the event with the player's card.
    void Request(const std::string& endPoint, const Json& payload, GameEventCode doneEvent);

    Use<TunableCardRequirementsList> m_cardRequirementsList;
    Use<IKeyedNetworkRequestHandler> m_networkRequestHandler;
    Use<IInventoryService> m_inventoryService;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<CardList> m_cardList;
    RouterSubscription m_subscription;
    std::unordered_map<GUID, CardDataList> m_cardMappings;     // the key is the stock car
    std::unordered_map<GUID, GUID> m_blueprintInventoryItems;  // the key is the completed car
    std::array<GUID, 5> m_componentGUIDs;                      // the entry of the blueprint stays invalid
};

}  // namespace gridlane
