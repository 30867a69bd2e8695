// Fills the tile of an offer. A tap on it opens the right popup, or starts the purchase.
#pragma once

#include <memory>
#include <utility>

#include "features/store/offers/home/ui_offer.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/offer_texts.h"

namespace gridlane {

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

}  // namespace gridlane
