// The details of a tile in the store: the pack, what it contains, and its prices.
#pragma once

#include <memory>
#include <vector>

#include "engine/core/param.h"
#include "engine/ui/label.h"
#include "features/store/offers/offer_texts.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/purchase/store_item.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "features/store/screen/details/ui_store_screen_pack_panels.h"
#include "features/store/screen/details/ui_store_slider.h"
#include "ui/framework/popup_base.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"

namespace gridlane {

class StoreScreenPrefabPoolManager;

/// The items of the tile, and which of them is shown. The store may remove items while the popup is open.
class StoreScreenPackPurchaseConfirmationPopupController : public Object {
public:
    StoreScreenPackPurchaseConfirmationPopupController(std::shared_ptr<StoreTileData> tile,
                                                       std::shared_ptr<StoreScreenPrefabPoolManager> pools,
                                                       int focusedItemIndex);

    bool IsPackPreview = false;  // true when nothing can be bought here

    const StoreTileData& Tile() const { return *m_storeTileData; }
    StoreScreenPrefabPoolManager& Pools() const { return *m_prefabPoolManager; }
    int NumberOfItems() const { return static_cast<int>(Tile().Items().size()); }
    int FocusedItemIndex() const;
    const std::shared_ptr<StoreSingleItem>& FocusedItem() const;
    /// Returns false when nothing has changed.
    bool Focus(int index);
    /// True when all items of the tile are flexible packs.
    bool IsInBAPMode() const;
    bool HasNothingLeftToShow() const;

private:
    std::shared_ptr<StoreTileData> m_storeTileData;
    std::shared_ptr<StoreScreenPrefabPoolManager> m_prefabPoolManager;
    std::shared_ptr<StoreSingleItem> m_focusedItem;
    int m_focusedItemIndex = 0;  // its place when that was last looked at
};

/// The parameter is a controller of the class above. With arrows, tier buttons and a slider, the player can switch
/// between the packs of a multipack.
class UIStoreScreenPackPurchaseConfirmationPopup : public PopupBase {
    DESCRIBE(UIStoreScreenPackPurchaseConfirmationPopup, PopupBase, m_cardPack, m_headerNameLabel, m_packTypeText,
             m_offerTimerText, m_offerRemainingText, m_leftArrow, m_rightArrow, m_tierChoice, m_slider,
             m_tierButtonLayout, m_uiTabbedMenu, m_bapContents, m_bapDropRates, m_regularPackContentsDescription,
             m_purchaseButtons, OnLeftArrowClicked, OnRightArrowClicked)
public:
    static constexpr int kPopupContentTabIndex = 0;
    static constexpr int kPopupDropRatesTabIndex = 1;

    void OnInit(const Param& parameter) override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void UpdateCallback() override;

private:
    void OnPopupClosed(PopupBase& popup);
    void ShowFocusedItem();
    void ShowContents(const StoreSingleItem& item);
    void ShowTierChoice();
    void ShowStock();
    void FollowSlider();
    void ChangeFocus(int index);
    void OnLeftArrowClicked() { ChangeFocus(m_controller->FocusedItemIndex() - 1); }
    void OnRightArrowClicked() { ChangeFocus(m_controller->FocusedItemIndex() + 1); }

    Ref<UICardPack> m_cardPack;
    Ref<Label> m_headerNameLabel, m_packTypeText, m_offerTimerText, m_offerRemainingText;
    Ref<SceneObject> m_leftArrow, m_rightArrow, m_tierChoice, m_tierButtonLayout;
    Ref<UIStoreSlider> m_slider;
    Ref<UITabbedMenu> m_uiTabbedMenu;
    Ref<UIStoreScreenBAPContents> m_bapContents;
    Ref<UIStoreScreenBAPDropRates> m_bapDropRates;
    Ref<Label> m_regularPackContentsDescription;  // replaces the tabs, and is shown above the drop rates
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;

    std::shared_ptr<StoreScreenPackPurchaseConfirmationPopupController> m_controller;
    std::vector<Ref<UIStoreScreenTierButton>> m_sliderTierButtons;
    OfferCountdown m_countdown;
};

}  // namespace gridlane
