// Stock cars that can be tuned into others.
#pragma once

#include <vector>

#include "cards/dual_licence_card_data.h"
#include "contracts/cards/card_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class TunableCardRequirementData;

/// Cars are named by their own identifiers, cards by those of their records.
class IDualLicenceCardsService : public IInjectable {
public:
    /// What a stock car can become, in the order of the catalogue; null for a car that can't be tuned.
    virtual const CardDataList* GetPossibleCompletedCards(const GUID& stockCar) const = 0;
    /// Null when no tuning leads from one tier to the other.
    virtual const TunableCardRequirementData* GetTuningRequirementsForTier(int stockTier, int completedTier) const = 0;
    /// The inventory item; only blueprints differ from car to car. Invalid when the catalogue has none.
    virtual GUID GetComponentItemGUID(DualLicenceComponentType component, const GUID& completedCar) const = 0;

    /// Asks the server. The player's card is updated when it agrees, and PlayerCardTuning_ComponentFulfilled or
    /// PlayerCardTuning_StockCardTuned is routed with it.
    virtual void FulfilComponentForCard(const GUID& stockCard, const GUID& blueprintComponentId,
                                        DualLicenceComponentType component) = 0;
    virtual void TuneStockIntoTunerCard(const GUID& stockCard, const std::vector<GUID>& cardsToGiveUp) = 0;
};

}  // namespace gridlane
