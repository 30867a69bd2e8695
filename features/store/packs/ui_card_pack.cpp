/*
 * Fills the tile of a pack and keeps it in step with the offer that sells it. Setup shows what the
 * pack itself says and ends with SetOffer, which adds the offer's widget and the price buttons and
 * can also be called alone later. While a lock box offer can't be claimed yet, UpdateCallback
 * keeps asking and then applies the offer anew. SetOffer reads the stored pack, so a Setup with a
 * pack has to come first.
 */
#include "features/store/packs/ui_card_pack.h"

#include <string>

#include "cards/packs/i_pack_offer.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/store/offers/home/player_offer_controller.h"
#include "features/store/offers/offer_data.h"
#include "features/store/opening/ui_foil_pack.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/store_item.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardPack)

void UICardPack::StartCallback() {
    // Without such a material, or on a low-power device, the picture keeps the material that it
    // has.
    if (m_expensivePackMaterial && !Game::IsLowPowerDevice()) {
        m_image->SetMaterial(m_expensivePackMaterial);
    }
}

void UICardPack::Setup(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer) {
    if (!pack) {
        m_image->SetColour({1, 0, 1});  // a colour that developers can't overlook
        return;
    }
    m_cardPackData = pack;
    ShowPackArt(*m_image, *pack);
    UIUtils::SetText(m_nameLabel, pack->Name());
    // A quantity of 2 with a multiplier of 5 is shown as "x10".
    UIUtils::SetText(m_quantityLabel, Format("x{0}", pack->Quantity() * pack->Multiplier()));
    UIUtils::SetText(m_descriptionLabel, pack->Description());
    UIUtils::SetText(m_featuredCarText, pack->FeaturedCar());
    SetOffer(offer);
}

void UICardPack::SetOffer(const std::shared_ptr<OfferData>& offer) {
    // Stored before anything else, because ShowOfferWidget takes the offer from here.
    m_offerData = offer;
    m_waitsForLockBox = offer && offer->OfferType == OfferData::Type::LockBox;
    bool isPermanent = CardPackUtils::IsPermanentFlexibleOffer(*m_cardPackData, offer.get());
    if (isPermanent) {
        // Replaces the pack's name that Setup has just written, so Setup must fill the label
        // before it calls SetOffer.
        UIUtils::SetText(m_nameLabel, offer->Name());
    }
    if (m_offer) {
        ShowOfferWidget(offer && !offer->IsPermanentOffer());
    }
    if (m_priceButtons) {
        m_priceButtons->Sell(std::make_shared<StoreSingleItem>(m_cardPackData, offer, "Store"),
                             {.pressed = [this] { OnBuyButtonClicked(); }});
    }
}

void UICardPack::ShowOfferWidget(bool isShown) {
    m_offer->Owner().SetActive(isShown);
    if (isShown) {
        m_offer->Setup(std::make_shared<PlayerOfferController>(m_offerData));
    } else {
        m_offer->Clear();
    }
    RectTransform& picture = *m_image->Owner().GetRect();
    // Remembered once, before the first shift. If it were measured on each call, the offset would
    // add up: with y at 100 and an offset of 20 the picture belongs at 80 with an offer and at 100
    // without.
    m_defaultPicturePosition = m_defaultPicturePosition.value_or(picture.AnchoredPosition());
    float scale = isShown ? m_offerCardPackScaleMultiplier : 1;
    picture.SetLocalScale({scale, scale, 1});
    picture.SetAnchoredPosition(*m_defaultPicturePosition - glm::vec2(0, isShown ? m_offerCardPackPositionOffset : 0));
}

void UICardPack::UpdateCallback() {
    if (m_waitsForLockBox && Game::Find<IPlayerOfferService>()->CanOfferBeClaimed(*m_offerData)) {
        SetOffer(m_offerData);
        // Must follow SetOffer, which sets the flag again for a lock box. The other way round, the
        // tile would be set up anew on each update.
        m_waitsForLockBox = false;
    }
}

void UICardPack::Clear() {
    // The check also keeps a tile that never got a pack away from SetOffer, which needs one.
    if (m_offerData) {
        SetOffer(nullptr);
    }
    m_image->UnRegister();
}

void UICardPack::OnClickPreviewPack() {
    if (!m_cardPackData || Game::Find<IScreenManager>()->IsScreenOrPopupTransitioning()) {
        return;
    }
    // The updated store takes requests for any pack. Otherwise only flexible packs have a preview,
    // and a click on another pack does nothing.
    if (FeatureSetManager::UpdatedStore()) {
        Route(GameEventCode::Store_RequestOfferOrUpsellPopup, m_cardPackData);
    } else if (m_cardPackData->IsFlexiblePack()) {
        CardPackPopupPurchaseControllerFactory::OpenPreview(m_cardPackData);
    }
}

void UICardPack::OnInfoButtonClicked() {
    Route(UIEventCode::CardPack_Info, this);
}

void UICardPack::OnBuyButtonClicked() {
    Route(UIEventCode::CardPack_Selected, this);
}

}  // namespace gridlane
