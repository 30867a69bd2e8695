/*
 * Knows which tuned cars a stock car can become and what that takes, and sends the requests that
 * carry it out. Whenever the item catalogue arrives, MapBlueprints links stock cars to completed
 * cars and completed cars to their blueprints, and FindComponents notes the items of the other
 * components. The getters only look things up, so they find no cars or blueprints before the first
 * catalogue. Both actions go through Request, which asks for the inventory again and passes the
 * changed card to the deck.
 */
#include "player/tuner_cards/dual_licence_cards_context.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/json.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/card_records.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

DESCRIBED(DualLicenceCardsContext)

namespace {
const bool s_registered = ModuleTable::Register<DualLicenceCardsContext>();
}

void DualLicenceCardsContext::OnCreated() {
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::Inventory_ItemCatalogueReceived},
                                                     &DualLicenceCardsContext::OnCatalogueReceived);
}

void DualLicenceCardsContext::OnCatalogueReceived() {
    MapBlueprints();
    FindComponents();
}

void DualLicenceCardsContext::MapBlueprints() {
    std::vector<GUID> blueprints = m_inventoryService->GetAllInventoryItemGuidsOfType(kBlueprintTypeName);
    // An equal number is taken to mean that all blueprints are mapped. If some were left out
    // below, the numbers differ and the loop runs again, which does no harm because known cars are
    // skipped.
    if (blueprints.size() == m_blueprintInventoryItems.size()) {
        return;
    }
    for (const GUID& item : blueprints) {
        auto blueprint = m_inventoryService->GetItemDefinition<BlueprintInventoryItem>(item);
        // try_emplace both stores the blueprint and tells whether its completed car is new.
        // Without the skip, a later catalogue would add the same car to the list twice. If two
        // blueprints lead to one car, the first is kept.
        if (!blueprint ||
            !m_blueprintInventoryItems.try_emplace(blueprint->CompletedDualLicenceCardGUID(), item).second) {
            continue;
        }
        // The list is created even if the card list doesn't know the completed car, so a stock car
        // can have an empty list.
        CardDataList& completedCars = m_cardMappings[blueprint->StockDualLicenceCardGUID()];
        if (const CardData* car = m_cardList->GetEntryByGuid(blueprint->CompletedDualLicenceCardGUID())) {
            completedCars.push_back(car);
        }
    }
}

void DualLicenceCardsContext::FindComponents() {
    for (const GUID& item : m_inventoryService->GetAllInventoryItemGuidsOfType(kComponentTypeName)) {
        auto component = m_inventoryService->GetItemDefinition<ComponentInventoryItem>(item);
        // Blueprints are left out because each belongs to one completed car, while any other
        // component has a single item for all cars.
        if (component && component->ComponentType() != DualLicenceComponentType::Blueprint) {
            GUID& known = m_componentGUIDs.at(static_cast<size_t>(component->ComponentType()));
            // The first item found for a component stays, also when the catalogue arrives again.
            known = known.IsValid() ? known : item;
        }
    }
}

const CardDataList* DualLicenceCardsContext::GetPossibleCompletedCards(const GUID& stockCar) const {
    auto cars = m_cardMappings.find(stockCar);
    // Null means that no blueprint starts from this car, but the list can also be empty, so
    // callers have to allow for both. The pointer leads into m_cardMappings and isn't a copy, so
    // the list can grow with a later catalogue.
    return cars == m_cardMappings.end() ? nullptr : &cars->second;
}

const TunableCardRequirementData* DualLicenceCardsContext::GetTuningRequirementsForTier(int stockTier,
                                                                                        int completedTier) const {
    return m_cardRequirementsList->Find(stockTier, completedTier);
}

GUID DualLicenceCardsContext::GetComponentItemGUID(DualLicenceComponentType component, const GUID& completedCar) const {
    if (component != DualLicenceComponentType::Blueprint) {
        // The completed car plays no part here; it matters only for blueprints.
        return m_componentGUIDs.at(static_cast<size_t>(component));
    }
    auto blueprint = m_blueprintInventoryItems.find(completedCar);
    return blueprint == m_blueprintInventoryItems.end() ? GUID::Invalid : blueprint->second;
}

void DualLicenceCardsContext::FulfilComponentForCard(const GUID& stockCard, const GUID& blueprintComponentId,
                                                     DualLicenceComponentType component) {
    // The card is sent as the id of a card record, whereas the getters above look cars up by the
    // ids that the blueprints name.
    Request("/api/game/completetunercomponent",
            {{"cardRecordId", stockCard.ToString()},
             {"blueprintId", blueprintComponentId.ToString()},
             {"componentType", ToText(component)}},
            GameEventCode::PlayerCardTuning_ComponentFulfilled);
}

void DualLicenceCardsContext::TuneStockIntoTunerCard(const GUID& stockCard, const std::vector<GUID>& cardsToGiveUp) {
    // Starting with an array makes an empty list go out as [] and not as null.
    Json cards = Json::array();
    std::ranges::transform(cardsToGiveUp, std::back_inserter(cards), &GUID::ToString);
    Request("/api/game/completetune", {{"cardRecordId", stockCard.ToString()}, {"cards", cards}},
            GameEventCode::PlayerCardTuning_StockCardTuned);
}

void DualLicenceCardsContext::Request(const std::string& endPoint, const Json& payload, GameEventCode doneEvent) {
    // The callback has its own copies of the deck service and the event and doesn't capture
    // `this`, so it needs nothing from this object when the answer comes.
    auto onAnswer = [deck = m_playerDeckService, doneEvent](const Json& answer) {
        Route(GameEventCode::Network_RequestPlayerInventory);  // because components were used up
        auto card = answer.find("tunedCard");
        // A tunedCard that is present but null, or anything else but an object, is treated like a
        // missing one. The deck then gets neither card nor event, though the inventory has already
        // been asked for.
        if (card == answer.end() || !card->is_object()) {
            DebugUtils::LogErrorFromStatic("Did not receive the response key: tunedCard", "TuneRequest");
        } else {
            deck->NetworkUpdateKeptCardWithEvent(*card, doneEvent);
        }
    };
    m_networkRequestHandler->NetworkRequest(endPoint, payload, onAnswer, nullptr, false, false);
}

}  // namespace gridlane
