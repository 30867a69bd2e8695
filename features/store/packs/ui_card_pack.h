// The tile of a pack: its picture, its name, what it contains and what it costs.
#pragma once

#include <memory>
#include <optional>

#include "cards/packs/card_pack_data.h"
#include "contracts/store/i_card_pack_view.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "engine/view/material.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class OfferData;
class UILoadedImage;
class UIOffer;
class UIStoreItemPurchaseButtons;

/// A layout may leave out everything except the picture. The buttons only route the events CardPack_Selected and
/// CardPack_Info, with this tile as the parameter.
class UICardPack : public UIElement, public ICardPackView {
    DESCRIBE(UICardPack, UIElement, m_image, m_nameLabel, m_quantityLabel, m_descriptionLabel, m_featuredCarText,
             m_priceButtons, m_offer, m_offerCardPackScaleMultiplier, m_offerCardPackPositionOffset,
             m_expensivePackMaterial, OnClickPreviewPack, OnInfoButtonClicked, OnBuyButtonClicked)
public:
    void Setup(const std::shared_ptr<CardPackData>& pack) override { Setup(pack, nullptr); }
    void Setup(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer);
    void SetOffer(const std::shared_ptr<OfferData>& offer);
    void Clear() override;

    const std::shared_ptr<CardPackData>& Pack() const { return m_cardPackData; }
    const std::shared_ptr<OfferData>& Offer() const { return m_offerData; }

protected:
    void StartCallback() override;
    void UpdateCallback() override;

private:
    void ShowOfferWidget(bool isShown);
    void OnClickPreviewPack();
    void OnInfoButtonClicked();
    void OnBuyButtonClicked();

    Ref<UILoadedImage> m_image;
    OptionalRef<Label> m_nameLabel, m_quantityLabel, m_descriptionLabel, m_featuredCarText;
    OptionalRef<UIStoreItemPurchaseButtons> m_priceButtons;
    OptionalRef<UIOffer> m_offer;
    // How the picture makes room for the offer's tile.
    float m_offerCardPackScaleMultiplier = 1;
    float m_offerCardPackPositionOffset = 0;
    std::optional<glm::vec2> m_defaultPicturePosition;
    std::shared_ptr<Material> m_expensivePackMaterial;
    std::shared_ptr<CardPackData> m_cardPackData;
    std::shared_ptr<OfferData> m_offerData;
    bool m_waitsForLockBox = false;
};

}  // namespace gridlane
