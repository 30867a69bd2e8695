// The tall tile of the store. It shows a pack, or several packs of one kind from which the player can choose.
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

/// A tap opens the details. A box that is unlocked is opened at once.
class StoreScreenPackTileController : public IStoreScreenTileController {
public:
    StoreScreenPackTileController(std::shared_ptr<StoreTileData> tile,
                                  std::shared_ptr<StoreScreenPrefabPoolManager> pools)
        : m_storeTileData(std::move(tile)), m_prefabPoolManager(std::move(pools)) {}

    const StoreTileData& Data() const { return *m_storeTileData; }
    /// Shows that pack, or the first one when the tile doesn't have it.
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
    /// For a multipack, shows the best pack and the lowest price.
    void Show(const std::shared_ptr<StoreScreenPackTileController>& controller);
    /// Also releases the picture, since only a limited number of generated pictures can exist at once.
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
    // Each of these labels has its own background, which is hidden together with it.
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
