// What the game does until the store exists: there are no offers, and none is waited for.
#include "contracts/game/module_table.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/store/i_webshop_popup_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/routine.h"

namespace gridlane {
namespace {

// Answers each question at once and without state: null for single objects, an empty list for the
// offers.
class QuietPlayerOffers final : public Object, public IPlayerOfferService {
public:
    bool CanOfferBeClaimed(const OfferData&) const override { return false; }
    // The co_return makes this a coroutine that ends without showing anything, so a caller can
    // wait for it as usual.
    Routine DisplayHomeScreenPopups(Ref<IScreenManager>) override { co_return; }
    std::shared_ptr<ReceiptData> GetOfferReceipt(const OfferData&) const override { return nullptr; }
    std::shared_ptr<ReceiptData> GetOfferReceipt(const GUID&) const override { return nullptr; }
    std::shared_ptr<OfferData> GetAvailableOfferForCardPack(const CardPackData&) const override { return nullptr; }
    // True although no receipts exist, so code that waits for them can go on.
    bool NetworkReceiptsReceived() const override { return true; }
    bool CanOffersBeDisplayed() const override { return true; }
    bool CanStarterOfferBeDisplayed() const override { return false; }
    bool HasStarterOfferTriggers() const override { return false; }
    std::optional<std::vector<std::shared_ptr<OfferData>>> AvailableOffers() const override {
        // The optional holds an empty list and isn't itself empty. A caller that tests it finds a
        // value with no offers in it.
        return std::vector<std::shared_ptr<OfferData>>();
    }
    Param FindAvailableOffer(std::string_view) const override { return {}; }
    std::shared_ptr<StoreConfig> GetStoreConfig() const override { return nullptr; }
};

class QuietWebshop final : public Object, public IWebshopPopupService {
public:
    // Drops the data it is given, so DisplayPopups() has nothing to show.
    void RefreshData(const std::vector<std::shared_ptr<WebshopPackDto>>&, Ref<IPlayerDeckService>) override {}
    Routine DisplayPopups(Ref<IScreenManager>) override { co_return; }
};

// The constant exists for its initialiser, which registers both classes during static
// initialisation. Because of the &&, the second is registered only if the first call returns true.
const bool s_registered = ModuleTable::StandIn<QuietPlayerOffers>() && ModuleTable::StandIn<QuietWebshop>();

}  // namespace
}  // namespace gridlane
