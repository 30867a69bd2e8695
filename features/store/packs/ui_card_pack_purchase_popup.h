// The popups that show a single pack, and open it when its cards are known.
#pragma once

#include <memory>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardPackPopupPurchaseController;
class OfferData;
class UICardPack;
class UIPackOpeningRoom;
class UIStoreItemPurchaseButtons;
struct OfferTriggeredData;

/// The parameter is a controller from CardPackPopupPurchaseControllerFactory, which decides what happens.
class UICardPackPurchasePopupBase : public PopupBase {
    DESCRIBE(UICardPackPurchasePopupBase, PopupBase, m_confirmation, m_cardPack, m_purchaseButtons, m_countdownLabel,
             m_room)
public:
    virtual void SetupConfirmation(bool show, const std::shared_ptr<CardPackData>& pack,
                                   const std::shared_ptr<OfferData>& offer);
    UIStoreItemPurchaseButtons& PurchaseButtons() const;
    /// The popup closes after the last card.
    void OpenPack(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards);

    bool MayBeLeft() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    Routine OpenPackIfNeeded();
    /// While the last card leaves, the player has seen all, and the top bar comes back.
    void OnCardPackConsumed();
    void OnPackEnded();
    void OnOfferExpired(OfferData& offer);
    void OnOfferTriggered(const OfferTriggeredData& triggered);

    Ref<SceneObject> m_confirmation;
    Ref<UICardPack> m_cardPack;
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;
    Ref<Label> m_countdownLabel;  // also shows how many claims are left
    Ref<UIPackOpeningRoom> m_room;
    std::shared_ptr<CardPackPopupPurchaseController> m_controller;
    std::shared_ptr<OfferData> m_runningOffer;  // the one that the countdown is for
};

class UICardPackPurchasePopup : public UICardPackPurchasePopupBase {
    DESCRIBE(UICardPackPurchasePopup, UICardPackPurchasePopupBase)
};

/// Asks the player for confirmation before the pack store sells a regular pack, which is the parameter.
class UICardPackConfirmationPopup : public PopupBase {
    DESCRIBE(UICardPackConfirmationPopup, PopupBase, m_cardPack, m_purchaseButtons)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UICardPack> m_cardPack;
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;
};

}  // namespace gridlane
