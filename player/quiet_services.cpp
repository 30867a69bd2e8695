// What the game does until there are products, pictures of friends and a popup for packs: it goes without.
#include "cards/card_record_utils.h"
#include "contracts/game/module_table.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/player/i_products_service.h"
#include "engine/program/main_thread.h"

namespace gridlane {
namespace {

/// The cards of a pack reach the deck without being shown.
class QuietPackPopups final : public Object, public ICardPackPopups {
public:
    void ShowCardPack(const std::shared_ptr<CardPackData>&, const std::string&, const CardRecordList& cards,
                      std::function<void()> onClosed) override {
        CardRecordUtils::AddCarsToHoldingPool(cards);
        if (onClosed) {
            MainThread::Answer(std::move(onClosed));
        }
    }
};

class QuietProducts final : public Object, public IProductsService {
public:
    std::shared_ptr<ProductData> GetProductForID(const std::string&) const override { return nullptr; }
    bool IsStoreSetup() const override { return false; }
    const std::vector<std::shared_ptr<ProductData>>& AllProducts() const override { return m_noProducts; }

private:
    std::vector<std::shared_ptr<ProductData>> m_noProducts;
};

class QuietProfilePictures final : public Object, public IFacebookSocialService {
public:
    void FetchFacebookProfilePicture(const std::string&, std::function<void(std::shared_ptr<Texture>)> completedAction,
                                     bool) override {
        MainThread::Post([completedAction] { completedAction(nullptr); });
    }
    void ClearFacebookProfilePicCache() override {}
};

const bool s_registered = ModuleTable::StandIn<QuietPackPopups>() && ModuleTable::StandIn<QuietProducts>() &&
                          ModuleTable::StandIn<QuietProfilePictures>();

}  // namespace
}  // namespace gridlane
