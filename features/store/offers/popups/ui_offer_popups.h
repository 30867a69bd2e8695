// The popups that show a single offer: a box that waits to be opened, or a special offer with its prices.
#pragma once

#include <memory>
#include <string>

#include "engine/core/param.h"
#include "engine/ui/label.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/offer_texts.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/packs/ui_pack_badges.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// The base of all popups whose parameter is an OfferData. It shows the pack, its name and a countdown, and closes when
/// the offer is over, or is bought and will be paid later.
class UIOfferPopupBase : public PopupBase {
    DESCRIBE(UIOfferPopupBase, PopupBase, m_cardPack, m_nameLabel, m_descriptionLabel, m_countdownLabel,
             m_countdownLabelFormatKey, m_numClaimsRemainingLabel, m_guarantees, m_rewards)
public:
    static constexpr const char* kGenericLockedBoxPopupName = "GenericLockedBoxPopup";
    static constexpr const char* kGenericSpecialOfferPopupName = "GenericSpecialOfferPopup";
    static constexpr const char* kTutorialLockedBoxPopupName = "TutorialLockedBoxPopup";
    static constexpr const char* kTutorialSpecialOfferPopupName = "TutorialSpecialOfferPopup";

    /// Opens whichever of these four popups suits the offer.
    static void Open(const std::shared_ptr<OfferData>& offer);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    /// Called once the offer and its pack are known.
    virtual void ShowOffer() = 0;
    virtual bool ShouldClosePopup() const;
    virtual void UpdateCountdownLabel();
    void UpdateCallback() override;
    /// Starts the purchase. The popup closes when the pack has been opened.
    void Buy(CurrencyType currency, const std::string& source,
             std::function<void(const std::string&)> failed = nullptr);
    /// May be called repeatedly, and even while the popup is still coming in.
    void CloseOnce() { m_isToClose = true; }

    std::shared_ptr<OfferData> m_offerData;
    std::shared_ptr<CardPackData> m_cardPackData;
    Ref<Label> m_countdownLabel;
    OptionalRef<Label> m_descriptionLabel, m_numClaimsRemainingLabel;

private:
    void OnDeferred(std::string product);

    Ref<UICardPack> m_cardPack;
    Ref<Label> m_nameLabel;
    std::string m_countdownLabelFormatKey;
    OptionalRef<UIPackBadges> m_guarantees, m_rewards;  // when one is empty, its parent object is hidden
    OfferCountdown m_countdown;
    bool m_isToClose = false;
};

class UILockedBoxPopup : public UIOfferPopupBase {
    DESCRIBE(UILockedBoxPopup, UIOfferPopupBase, m_waitButton, m_openButton, m_playerOffers, OnOKButtonClicked)
protected:
    void ShowOffer() override;
    bool ShouldClosePopup() const override;
    void UpdateCountdownLabel() override;

private:
    void OnOKButtonClicked();

    Ref<SceneObject> m_waitButton, m_openButton;
    Use<IPlayerOfferService> m_playerOffers;
    bool m_isReadyToOpen = false;
};

class UISpecialOfferPopup : public UIOfferPopupBase {
    DESCRIBE(UISpecialOfferPopup, UIOfferPopupBase, m_purchaseButtons)
protected:
    void ShowOffer() override;

private:
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;
};

}  // namespace gridlane
