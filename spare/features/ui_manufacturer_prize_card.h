// Shows a maker's prize as a card, in place of the gallery's bar.
#pragma once

#include "features/garage/gallery/ui_manufacturer_card_grid.h"

namespace gridlane {

/// The prize for collecting all cars of the maker, and how many the player has already.
class UIManufacturerPrizeCard : public UIManufacturerCard {
    DESCRIBE(UIManufacturerPrizeCard, UIManufacturerCard, m_progressLabel)

public:
    /// Call it before Setup, which shows these values.
    void SetManufacturerInfo(bool prizeClaimed, int numModels, int numModelsCollected);
    void Setup(const gridlane::CardData& cardData, bool isCollected) override;

private:
    Ref<Label> m_progressLabel;
    bool m_prizeCardClaimed = false;
    int m_numManufacturerModels = 0;
    int m_numManufacturerModelsCollected = 0;
};

}  // namespace gridlane
