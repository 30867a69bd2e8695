/*
 * Fills the contents page and the drop rate page of a pack. Both borrow their rows from the shared
 * pool and remember them in a vector. Each Setup() gives the old rows back before it takes new
 * ones, so it can be called again for another item. Panels with nothing to say are hidden.
 */
#include "features/store/screen/details/ui_store_screen_pack_panels.h"

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/store/packs/pack_contents.h"
#include "features/store/purchase/store_item.h"
#include "features/store/screen/store_screen_prefab_pool_manager.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIStoreScreenBAPContents)
DESCRIBED(UIStoreScreenBAPDropRates)

void UIStoreScreenBAPContents::Setup(const StoreSingleItem& item, StoreScreenPrefabPoolManager& pools) {
    SetFeaturedCarPanel(item);
    // Must come before the loop, because Take() adds to the same vector. Otherwise the rows of the
    // previous item would stay.
    ResetExistingRarityRewards(pools);
    for (const PackContents::Guarantee& certain : PackContents::BestGuarantees(item.CardsPerRarity())) {
        pools.Take(*m_guaranteedRectTransform, m_rewardRarities).Setup(certain.count, certain.name, certain.colour);
    }
    // The vector now holds only this item's rows, so it is empty exactly when nothing is
    // guaranteed.
    m_guaranteedCarsPanel->SetActive(!m_rewardRarities.empty());
    m_highlightedTagsText->SetText(PackContents::Tags(*item.Pack));
    m_guaranteedTagsPanel->SetActive(!m_highlightedTagsText->Text().empty());
    m_descriptionText->SetText(item.Pack->Description());
    m_rewardsPanel->SetActive(m_rewards->ShowRewards(*item.Pack, item.Offer.get()));
}

void UIStoreScreenBAPContents::SetFeaturedCarPanel(const StoreSingleItem& item) {
    // A pack without an offer has no featured car, and neither may an offer. In both cases the
    // panel is hidden and the card left as it was.
    const CardData* car = item.Offer ? item.Offer->FeaturedCar() : nullptr;
    m_featuredCarPanel->SetActive(car != nullptr);
    if (car) {
        m_featuredCard->Setup(*car);
        m_isFeaturedCarAlreadyOwnedPanel->SetActive(Game::Find<IPlayerDeckService>()->HasKeptCardOfType(*car));
    }
}

void UIStoreScreenBAPContents::ResetExistingRarityRewards(StoreScreenPrefabPoolManager& pools) {
    pools.Free(m_rewardRarities);
}

void UIStoreScreenBAPDropRates::Setup(const CardPackData& pack, StoreScreenPrefabPoolManager& pools) {
    ClearRows(pools);
    // A Quantity() of 3 gives rows for slots 0, 1 and 2. At 0 the page stays empty.
    for (int slot = 0; slot < pack.Quantity(); ++slot) {
        pools.Take(*m_dropRateLayout, m_dropRateRows).Setup(pack, slot);
    }
}

void UIStoreScreenBAPDropRates::ClearRows(StoreScreenPrefabPoolManager& pools) {
    pools.Free(m_dropRateRows);
}

}  // namespace gridlane
