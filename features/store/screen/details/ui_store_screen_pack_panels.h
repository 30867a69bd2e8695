// The two pages of a pack's details: which cards are guaranteed, and how likely the others are.
#pragma once

#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "features/store/packs/ui_card_drop_rate_row.h"
#include "features/store/packs/ui_pack_badges.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/small/info_lines.h"

namespace gridlane {

class StoreScreenPrefabPoolManager;
class StoreSingleItem;
class UICard;

// Needs no cleaning between two items, since Setup() replaces the rows itself. Only when the page
// is put away must its owner call ResetExistingRarityRewards().
class UIStoreScreenBAPContents : public UIElement {
    DESCRIBE(UIStoreScreenBAPContents, UIElement, m_featuredCarPanel, m_featuredCard, m_isFeaturedCarAlreadyOwnedPanel,
             m_guaranteedCarsPanel, m_guaranteedRectTransform, m_guaranteedTagsPanel, m_highlightedTagsText,
             m_descriptionText, m_rewardsPanel, m_rewards)
public:
    void Setup(const StoreSingleItem& item, StoreScreenPrefabPoolManager& pools);
    // Pass the pool from which Setup() took the rows. Calling it with no rows taken is part of
    // normal use: the first Setup() does so.
    void ResetExistingRarityRewards(StoreScreenPrefabPoolManager& pools);

private:
    void SetFeaturedCarPanel(const StoreSingleItem& item);

    // Setup() switches the panels on or off for each item, so none keeps the state of the one
    // before.
    Ref<SceneObject> m_featuredCarPanel, m_isFeaturedCarAlreadyOwnedPanel;
    Ref<UICard> m_featuredCard;
    Ref<SceneObject> m_guaranteedCarsPanel, m_guaranteedRectTransform, m_guaranteedTagsPanel, m_rewardsPanel;
    Ref<Label> m_highlightedTagsText, m_descriptionText;
    Ref<UIPackBadges> m_rewards;
    // On loan from the pool. Its being empty also hides the panel of guaranteed cards.
    std::vector<Ref<UIRewardRarity>> m_rewardRarities;
};

// Works from the pack alone, so an offer doesn't change what it shows.
class UIStoreScreenBAPDropRates : public UIElement {
    DESCRIBE(UIStoreScreenBAPDropRates, UIElement, m_dropRateLayout)
public:
    /// Shows a row for each slot of the pack.
    void Setup(const CardPackData& pack, StoreScreenPrefabPoolManager& pools);
    // Gives the rows back to the pool. Setup() calls it first, and the popup calls it when it has
    // closed.
    void ClearRows(StoreScreenPrefabPoolManager& pools);

private:
    Ref<SceneObject> m_dropRateLayout;
    // On loan from the pool, one for each slot in slot order.
    std::vector<Ref<UICardDropRateRow>> m_dropRateRows;
};

}  // namespace gridlane
