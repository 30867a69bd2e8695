// What players can do with stock cars that can be tuned into others.
#pragma once

#include <vector>

#include "cards/dual_licence_card_data.h"
#include "contracts/cards/card_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class TunableCardRequirementData;

/// `stockCar` and `completedCar` are identifiers of cars, `stockCard` is that of one of the player's cards.
class IDualLicenceCardsService : public IInjectable {
public:
    /// The cars that a stock car can become, in the order of the catalogue; null for a car that can't be tuned.
    virtual const CardDataList* GetPossibleCompletedCards(const GUID& stockCar) const = 0;
    /// Null when a car of `stockTier` can't be tuned into one of `completedTier`.
    virtual const TunableCardRequirementData* GetTuningRequirementsForTier(int stockTier, int completedTier) const = 0;
    /// The inventory item that a component costs. Only blueprints differ from car to car. Invalid when the catalogue
    /// has no such item.
    virtual GUID GetComponentItemGUID(DualLicenceComponentType component, const GUID& completedCar) const = 0;

    /// Asks the server to take the component. When it agrees, the player's card is updated, and
    /// PlayerCardTuning_ComponentFulfilled or PlayerCardTuning_StockCardTuned is routed with it.
    virtual void FulfilComponentForCard(const GUID& stockCard, const GUID& blueprintComponentId,
                                        DualLicenceComponentType component) = 0;
    virtual void TuneStockIntoTunerCard(const GUID& stockCard, const std::vector<GUID>& cardsToGiveUp) = 0;
};

}  // namespace gridlane
