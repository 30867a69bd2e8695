// Widgets that no layout of the game has: they get the layout that is built from their description.
#include <memory>

#include "contracts/player/i_products_service.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "foundation/text/letter_case.h"
#include "spare/features/player_offer_controller_variant_b.h"
#include "spare/features/ui_periodic_iap_offer.h"
#include "spare/features/ui_store_product_grid.h"
#include "spare/ui/variant_b_data.h"
#include "tests/features/store/offers_test.h"

namespace gridlane {

namespace {

class SpareStoreWidgetsTest : public OffersJourneyTest {
protected:
    // Builds the layout with that name and returns the widget in it, which lives among the objects
    // of the running game.
    template <class Widget>
    static Ref<Widget> Make(const std::string& name) {
        return Assets::Get<ObjectTemplate>(name)->Instantiate().Find<Widget>();
    }
    // Reaches a field by its name, whatever its access. Field has to be the type it is declared
    // with, since the reference is taken as that type.
    template <class Field>
    static Field& FieldOf(Object& object, const char* name) {
        return object.Class().FindField(name)->In<Field>(object);
    }
};

// Stands in for a store page: when the grid refreshes, it hands over a single product, so exactly
// one entry is expected.
struct OneProduct : Object, IUIElementController<UIStoreProductGrid> {
    void RefreshUI(UIStoreProductGrid& grid) override {
        grid.SetProductDataList({Game::Find<IProductsService>()->GetProductForID("gold_2")});
    }
};

TEST_F(SpareStoreWidgetsTest, ShowWhatTheyAreGiven) {
    ReachOffers();
    auto grid = Make<UIStoreProductGrid>("UIStoreProductGrid");
    // The grid makes its entries from this template, so it has to be there before the content is
    // refreshed.
    FieldOf<std::shared_ptr<ObjectTemplate>>(*grid, "m_gridEntryPrefab") = Assets::Get<ObjectTemplate>("UIGridEntry");
    grid->OnRefreshContent(std::make_shared<OneProduct>());
    EXPECT_EQ(grid->GridEntries().size(), 1u);

    auto button = Make<UIStoreSlotButtonBehaviour>("UIStoreSlotButtonBehaviour");
    // No slot has the index -1, so a callback that never came can't pass for one.
    int told = -1;
    button->SetIndexValue(2);
    button->SetButtonCallback([&](int index) { told = index; });
    button->OnButtonClick();
    EXPECT_EQ(told, 2);

    auto gift = Make<UIPeriodicIAPOffer>("UIPeriodicIAPOffer");
    PeriodicIapDto record;
    record.productId = "gold_2";
    PeriodicIapData product(record);
    gift->Setup(product);
    EXPECT_EQ(FieldOf<Ref<Label>>(*gift, "m_offerCostLabel")->Text(), "$4.99");
    // The label shows the price as text, while this is the same price in cents: $4.99 is 499.
    EXPECT_EQ(product.IAPPrice(), 499);

    auto colours = std::make_shared<ColourScheme>();
    // There is a first offer only because ReachOffers has waited until the offers settled.
    std::shared_ptr<OfferData> offer = Offers().AvailableOffers()->front();
    auto tile = Make<UIOffer>("OfferTile");
    tile->Setup(
        std::make_shared<PlayerOfferControllerHomeScreenVariantB>(offer, std::make_shared<VariantBData>(colours)));
    EXPECT_EQ(FieldOf<OptionalRef<Label>>(*tile, "m_offerNameLabel")->Text(), ToUpper(offer->Name()));
}

}  // namespace

}  // namespace gridlane
