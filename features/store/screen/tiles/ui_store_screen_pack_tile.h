// The store's tall tile: a pack, or several of one kind to choose from.
#pragma once

#include <memory>
#include <string>

#include "engine/core/guid.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "features/store/offers/offer_texts.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/purchase/store_item.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "features/store/screen/tiles/ui_store_screen_grid.h"

namespace gridlane {

class StoreScreenPrefabPoolManager;

/// A tap shows the details; a box that is unlocked opens at once.
class StoreScreenPackTileController : public IStoreScreenTileController {
public:
    StoreScreenPackTileController(std::shared_ptr<StoreTileData> tile,
                                  std::shared_ptr<StoreScreenPrefabPoolManager> pools)
        : m_storeTileData(std::move(tile)), m_prefabPoolManager(std::move(pools)) {}

    const StoreTileData& Data() const { return *m_storeTileData; }
    /// On that pack, or else on the first.
    void OpenPackPurchaseConfirmationPopup(const GUID& packToFocus) const;
    void SetPackAsSeen();

    float GetTileAspectRatio(const UIStoreScreenGrid& grid) const override;
    using IStoreScreenTileController::RefreshUI;
    void RefreshUI(UIStoreScreenSubcategoryDividerTile& tile) override;
    void RefreshUI(UIStoreScreenPackTile& tile) override;

private:
    std::shared_ptr<StoreTileData> m_storeTileData;
    std::shared_ptr<StoreScreenPrefabPoolManager> m_prefabPoolManager;
};

class UIStoreScreenPackTile : public UIElement {
    DESCRIBE(UIStoreScreenPackTile, UIElement, m_cardPack, m_headerNewPanel, m_packTileOutline, m_promoLabelText,
             m_multiPackQuantityLabelText, m_infoPanelTitle, m_infoPanelDescription, m_claimsRemainingText,
             m_headerTimerText, m_multipackPriceLabel, m_purchaseButtons, OnButtonClick)
public:
    /// A multipack shows its best pack, and the least that one of them costs.
    void Show(const std::shared_ptr<StoreScreenPackTileController>& controller);
    /// Also lets its picture go: only few generated ones can be shown at once.
    void Hide();
    void OnRefreshContent(const Param& parameter) override;

protected:
    void UpdateCallback() override;

private:
    void ShowPrices(const StoreTileData& tile);
    void OnButtonClick() { m_controller->OpenPackPurchaseConfirmationPopup({}); }

    Ref<UICardPack> m_cardPack;
    Ref<SceneObject> m_headerNewPanel, m_packTileOutline;
    Ref<Label> m_infoPanelTitle, m_infoPanelDescription, m_claimsRemainingText;
    // These lie on a plate of their own, which is hidden with them.
    Ref<Label> m_promoLabelText, m_multiPackQuantityLabelText, m_headerTimerText, m_multipackPriceLabel;
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;

    std::shared_ptr<StoreScreenPackTileController> m_controller;
    std::shared_ptr<OfferData> m_countedDown;
    OfferCountdown m_countdown;
};

class UIStoreScreenGridEntry : public UIBoilerPlateGridEntry {
    DESCRIBE(UIStoreScreenGridEntry, UIBoilerPlateGridEntry, m_packTile)
public:
    void IsOffscreenCallback() override { m_packTile->Hide(); }

private:
    Ref<UIStoreScreenPackTile> m_packTile;
};

}  // namespace gridlane
