// The tile of an offer on a home screen with another look.
#pragma once

#include "features/store/offers/home/player_offer_controller.h"
#include "spare/ui/variant_b_data.h"

namespace gridlane {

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
