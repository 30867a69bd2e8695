// Fills the tile of an offer. A tap on it opens the right popup, or starts the purchase.
#pragma once

#include <memory>
#include <utility>

#include "features/store/offers/home/ui_offer.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/offer_texts.h"

namespace gridlane {

class VariantBData;

class PlayerOfferController : public IUIOfferController {
public:
    explicit PlayerOfferController(std::shared_ptr<OfferData> offer) : m_offerData(std::move(offer)) {}

    void SetupUI(UIOffer& tile) override;
    void OnUpdate(UIOffer& tile) override;
    void HandleOnOfferClaimed(UIOffer& tile) override;
    void HandleOnButtonClicked() override;

protected:
    std::shared_ptr<OfferData> m_offerData;

private:
    bool IsBox() const { return m_offerData->OfferType == OfferData::Type::LockBox; }
    void SelectBox() const;

    bool m_isTimed = false;
    bool m_lockedBoxReadyToOpen = false;
    OfferCountdown m_countdown;
};

/// For a home screen that defines the look of the tile itself, and needs only the offer's name.
class PlayerOfferControllerHomeScreenVariantB : public PlayerOfferController {
public:
    PlayerOfferControllerHomeScreenVariantB(std::shared_ptr<OfferData> offer, std::shared_ptr<VariantBData> variant)
        : PlayerOfferController(std::move(offer)), m_variantBData(std::move(variant)) {}
    void SetupUI(UIOffer& tile) override;

private:
    std::shared_ptr<VariantBData> m_variantBData;
};

}  // namespace gridlane
