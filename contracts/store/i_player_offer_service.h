// The offers that the server makes the player.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/guid.h"
#include "engine/core/object.h"
#include "engine/core/param.h"
#include "foundation/injectable.h"

namespace engine {
class Routine;
}  // namespace engine

namespace gridlane {

class CardPackData;
class IScreenManager;
class OfferData;
class ReceiptData;
class StoreConfig;

class IPlayerOfferService : public IInjectable {
public:
    virtual bool CanOfferBeClaimed(const OfferData& offer) const = 0;
    virtual Routine DisplayHomeScreenPopups(Ref<IScreenManager> screenManager) = 0;
    /// What the server has stored about this player and an offer; null for an offer that wasn't triggered for the
    /// player.
    virtual std::shared_ptr<ReceiptData> GetOfferReceipt(const OfferData& offer) const = 0;
    virtual std::shared_ptr<ReceiptData> GetOfferReceipt(const GUID& offer) const = 0;
    virtual std::shared_ptr<OfferData> GetAvailableOfferForCardPack(const CardPackData& cardPack) const = 0;
    virtual bool NetworkReceiptsReceived() const = 0;
    virtual bool CanOffersBeDisplayed() const = 0;
    virtual bool CanStarterOfferBeDisplayed() const = 0;
    virtual bool HasStarterOfferTriggers() const = 0;
    /// The offers that the player can take now, highest priority first. No result until they have been checked for the
    /// first time.
    virtual std::optional<std::vector<std::shared_ptr<OfferData>>> AvailableOffers() const = 0;
    /// The first of these offers with that description, as the parameter of a popup; empty when there is none.
    virtual Param FindAvailableOffer(std::string_view description) const = 0;
    virtual std::shared_ptr<StoreConfig> GetStoreConfig() const = 0;
};

}  // namespace gridlane
