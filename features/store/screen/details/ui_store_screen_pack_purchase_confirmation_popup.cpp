/*
 * Lets the player look through the items of one store tile and buy the focused one. The controller
 * holds the tile, the pool and the focus, and copes with items that leave the tile while the popup
 * is open. The popup gets the controller in OnRefreshContent() and draws everything from it in
 * ShowFocusedItem(). Arrows aside, focus changes come from the tier buttons and the slider, and
 * both go through ChangeFocus(). UpdateCallback() follows the slider and the countdown, and closes
 * the popup when nothing is left to show.
 */
#include "features/store/screen/details/ui_store_screen_pack_purchase_confirmation_popup.h"

#include <algorithm>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/purchase/purchase_popups.h"
#include "features/store/screen/store_screen_prefab_pool_manager.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

DESCRIBED(UIStoreScreenPackPurchaseConfirmationPopup)

// ---- The controller

StoreScreenPackPurchaseConfirmationPopupController::StoreScreenPackPurchaseConfirmationPopupController(
    std::shared_ptr<StoreTileData> tile, std::shared_ptr<StoreScreenPrefabPoolManager> pools, int focusedItemIndex)
    : m_storeTileData(std::move(tile)), m_prefabPoolManager(std::move(pools)) {
    Focus(focusedItemIndex);
    // A PackOrder of -1 is the default of an item that was given no place in the store, and such a
    // view isn't reported. The front item is reported, whichever one has the focus.
    if (NumberOfItems() > 0 && Tile().Items().front()->PackOrder != -1) {
        StorePackViewedAnalytic viewed(*Tile().Items().front());
        Game::Find<IAnalyticsService>()->SendAnalytic(viewed);
    }
}

/// The same pack stays focused when others are removed. When it is removed itself, the next one takes its place.
int StoreScreenPackPurchaseConfirmationPopupController::FocusedItemIndex() const {
    // When the item is gone, find() returns the end and the index equals the size, so the stored
    // index is used, cut to the last item. With A, B, C and the focus on B (1), removing A gives
    // 0, still B. Removing B gives 1, now C. An empty tile gives -1.
    auto index = static_cast<int>(std::ranges::find(Tile().Items(), m_focusedItem) - Tile().Items().begin());
    return index < NumberOfItems() ? index : std::min(m_focusedItemIndex, NumberOfItems() - 1);
}

const std::shared_ptr<StoreSingleItem>& StoreScreenPackPurchaseConfirmationPopupController::FocusedItem() const {
    // On an empty tile the index -1 becomes a huge size_t and at() throws, so callers check
    // NumberOfItems() first.
    return Tile().Items().at(static_cast<size_t>(FocusedItemIndex()));
}

bool StoreScreenPackPurchaseConfirmationPopupController::Focus(int index) {
    if (index < 0 || index >= NumberOfItems()) {
        return false;
    }
    m_focusedItemIndex = index;
    const std::shared_ptr<StoreSingleItem>& item = Tile().Items()[static_cast<size_t>(index)];
    // Stores the new item and compares the old one with it. The result tells whether the item
    // changed, not the index: if the same pack has only moved, it is false.
    return std::exchange(m_focusedItem, item) != item;
}

bool StoreScreenPackPurchaseConfirmationPopupController::IsInBAPMode() const {
    // One pack that isn't flexible turns the mode off for the whole tile, so the layout stays the
    // same while the player moves between its items.
    return std::ranges::all_of(Tile().Items(), [](const auto& item) { return item->Pack->IsFlexiblePack(); });
}

/// An offer from the home screen isn't on any tile of the store, so the store can't remove it when it has ended.
bool StoreScreenPackPurchaseConfirmationPopupController::HasNothingLeftToShow() const {
    if (NumberOfItems() == 0) {
        return true;
    }
    const StoreSingleItem& item = *FocusedItem();
    return item.SourceString == "HomeScreen" && item.Offer &&
           (item.Offer->ClaimsLeft(*Game::Find<IPlayerOfferService>()) <= 0 ||
            OfferTexts::TimeLeft(*item.Offer) <= TimeSpan());
}

// ---- The popup

void UIStoreScreenPackPurchaseConfirmationPopup::OnInit(const Param& parameter) {
    PopupBase::OnInit(parameter);
    m_uiTabbedMenu->AddTab(kPopupContentTabIndex, std::make_shared<ToggleUITabMenuBehaviour>(m_bapContents->Owner()));
    m_uiTabbedMenu->AddTab(kPopupDropRatesTabIndex,
                           std::make_shared<ToggleUITabMenuBehaviour>(m_bapDropRates->Owner()));
}

void UIStoreScreenPackPurchaseConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_controller = parameter.Share<StoreScreenPackPurchaseConfirmationPopupController>();
    ShowFocusedItem();
}

void UIStoreScreenPackPurchaseConfirmationPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    // These events change only how many are left, so the stock text is enough. An expired offer
    // can change the focused item, and so needs the full redraw below.
    Listen({GameEventCode::PlayerOffers_OfferClaimed, GameEventCode::Products_StorePurchaseComplete,
            GameEventCode::Products_StorePurchaseDeferred},
           &UIStoreScreenPackPurchaseConfirmationPopup::ShowStock);
    Listen({GameEventCode::PlayerOffers_OfferExpired}, &UIStoreScreenPackPurchaseConfirmationPopup::ShowFocusedItem);
    Listen({UIEventCode::Popup_Closed}, &UIStoreScreenPackPurchaseConfirmationPopup::OnPopupClosed);
}

void UIStoreScreenPackPurchaseConfirmationPopup::OnHasTransitionedOut() {
    // The rows belong to the pool and must go back while the controller that leads to it is still
    // at hand. It is null if the popup never got any content.
    if (m_controller) {
        m_controller->Pools().Free(m_sliderTierButtons);
        m_bapContents->ResetExistingRarityRewards(m_controller->Pools());
        m_bapDropRates->ClearRows(m_controller->Pools());
    }
    PopupBase::OnHasTransitionedOut();
}

/// Whoever wants no second pack isn't asked about the same one here again. Of a multipack there are others to see.
void UIStoreScreenPackPurchaseConfirmationPopup::OnPopupClosed(PopupBase& popup) {
    // Null for any other popup that closes, which is then ignored.
    const auto* rebuy = popup.As<UIPackRebuyConfirmationPopup>();
    if (rebuy && rebuy->WasPopupClosedByUser() && m_controller->NumberOfItems() == 1) {
        ClosePopup();
    }
}

void UIStoreScreenPackPurchaseConfirmationPopup::ShowFocusedItem() {
    // With an empty tile the last content stays on screen until UpdateCallback() closes the popup.
    if (!m_controller || m_controller->NumberOfItems() == 0) {
        return;
    }
    m_controller->Focus(m_controller->FocusedItemIndex());  // it may have moved, or another have taken its place
    const std::shared_ptr<StoreSingleItem>& item = m_controller->FocusedItem();
    const std::string& tileName = m_controller->Tile().Name;
    m_cardPack->Setup(item->Pack);
    m_headerNameLabel->SetText(tileName.empty() ? item->Pack->Name() : tileName);
    m_packTypeText->SetText(
        item->Tier() > 0 ? Localisation::Localise(Format("STORE_PACK_DESCRIPTION_TIER_{0}", item->Tier())) : "");
    // The countdown still follows the previous offer. The text is cleared too, because an item
    // without a countdown never writes to it.
    m_countdown = {};
    m_offerTimerText->SetText("");
    ShowStock();
    ShowContents(*item);
    ShowTierChoice();
    if (m_controller->IsPackPreview) {
        // A preview shows the pack without a way to buy it. Reset() also stops the buttons from
        // coming back after an event.
        m_purchaseButtons->Reset();
    } else {
        m_purchaseButtons->Sell(item);
    }
}

void UIStoreScreenPackPurchaseConfirmationPopup::ShowContents(const StoreSingleItem& item) {
    bool isFlexible = m_controller->IsInBAPMode();
    // Filled in both modes, since a regular pack shows its drop rates too, beside the description
    // and without the tabs.
    m_bapDropRates->Setup(*item.Pack, m_controller->Pools());
    m_uiTabbedMenu->Owner().SetActive(isFlexible);
    m_regularPackContentsDescription->Owner().SetActive(!isFlexible);
    m_regularPackContentsDescription->SetText(item.Pack->Description());
    if (!isFlexible) {
        // The menu is hidden, but its selection still decides which page is visible.
        m_uiTabbedMenu->SelectTab(kPopupDropRatesTabIndex);
        return;
    }
    m_bapContents->Setup(item, m_controller->Pools());
    m_uiTabbedMenu->ReturnToDefaultTab();
    // Without slots the drop rate page has no rows, so its tab can't be chosen. It has to be
    // enabled again explicitly, because the item before may have disabled it.
    if (item.Pack->Quantity() > 0) {
        m_uiTabbedMenu->UndisableTab(kPopupDropRatesTabIndex);
    } else {
        m_uiTabbedMenu->DisableTab(kPopupDropRatesTabIndex);
    }
}

void UIStoreScreenPackPurchaseConfirmationPopup::ShowTierChoice() {
    int count = m_controller->NumberOfItems();
    int focus = m_controller->FocusedItemIndex();
    m_leftArrow->SetActive(focus > 0);
    m_rightArrow->SetActive(focus < count - 1);
    m_tierChoice->SetActive(count > 1);
    // The buttons are exchanged only when their number is wrong. Moving the focus keeps them and
    // just sets them up again below.
    if (std::ssize(m_sliderTierButtons) != count) {
        m_controller->Pools().Free(m_sliderTierButtons);
        while (std::ssize(m_sliderTierButtons) < count) {
            m_controller->Pools().Take(*m_tierButtonLayout, m_sliderTierButtons);
        }
    }
    for (int index = 0; const std::shared_ptr<StoreSingleItem>& item : m_controller->Tile().Items()) {
        // The index is copied into the callback, because the loop variable moves on. A click
        // therefore focuses the position the button had when it was set up.
        m_sliderTierButtons[static_cast<size_t>(index)]->Setup(item->Tier(), index == focus,
                                                               WhileAlive(this, [this, index] { ChangeFocus(index); }));
        ++index;
    }
    // Puts the slider in the middle of the focused part: item 1 of 4 gives 1.5 / 4 = 0.375. After
    // a tier button was clicked this is essential, since FollowSlider() would otherwise read the
    // old value and take the focus back. During a drag the player's own position is kept.
    m_slider->SetSliderValue(m_slider->IsDragging() ? m_slider->Slider01Value() : (focus + 0.5f) / count);
}

void UIStoreScreenPackPurchaseConfirmationPopup::ShowStock() {
    // Checked here as well, because events call this directly and the tile may be empty by then.
    if (m_controller && m_controller->NumberOfItems() > 0) {
        m_offerRemainingText->SetText(OfferTexts::Stock(m_controller->FocusedItem()->Offer.get()));
    }
}

void UIStoreScreenPackPurchaseConfirmationPopup::UpdateCallback() {
    PopupBase::UpdateCallback();
    if (!m_controller || m_controller->HasNothingLeftToShow()) {
        // Closing waits until the popup has fully appeared. Until then each update returns here,
        // before the focused item is touched.
        if (HasTransitionedIn()) {
            ClosePopup();
        }
        return;
    }
    const StoreSingleItem& item = *m_controller->FocusedItem();
    // Follow() comes last, so it is asked only about offers that show a countdown. The label is
    // rewritten only when it returns true.
    if (!item.IsLockBox() && OfferTexts::IsCountedDown(item.Offer.get()) && m_countdown.Follow(*item.Offer)) {
        m_offerTimerText->SetText(Localisation::Localise("STORE_OFFER_ENDS_IN") + " " + m_countdown.Text());
    }
    FollowSlider();
}

/// Each item has an equal part of the slider. When the player lets go, the slider moves to the middle of that part.
void UIStoreScreenPackPurchaseConfirmationPopup::FollowSlider() {
    int count = m_controller->NumberOfItems();
    // With 4 items, 0.6 gives 2.4 and so item 2. At the far end 1.0 gives 4, which is cut to item
    // 3.
    ChangeFocus(std::min(static_cast<int>(m_slider->Slider01Value() * count), count - 1));
    if (!m_slider->IsDragging()) {
        m_slider->SetSliderValue((m_controller->FocusedItemIndex() + 0.5f) / count);
    }
}

void UIStoreScreenPackPurchaseConfirmationPopup::ChangeFocus(int index) {
    // FollowSlider() calls this on each update, mostly with the item already focused. Focus() then
    // returns false, which prevents a sound and a full redraw every time. An index out of range is
    // ignored the same way.
    if (m_controller->Focus(index)) {
        PlaySound(SoundClipName::ButtonForward);
        ShowFocusedItem();
    }
}

}  // namespace gridlane
