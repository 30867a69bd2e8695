/*
 * Adds a text to the maker's card that says either that the prize is claimed or how far the
 * collection is, such as "3/12". A claimed prize hides the numbers.
 */
#include "spare/features/ui_manufacturer_prize_card.h"

#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIManufacturerPrizeCard)

void UIManufacturerPrizeCard::SetManufacturerInfo(bool prizeClaimed, int numModels, int numModelsCollected) {
    // Only stored here: new values don't appear until the next Setup.
    m_prizeCardClaimed = prizeClaimed;
    m_numManufacturerModels = numModels;
    m_numManufacturerModelsCollected = numModelsCollected;
}

void UIManufacturerPrizeCard::Setup(const gridlane::CardData& cardData, bool isCollected) {
    UIManufacturerCard::Setup(cardData, isCollected);
    m_progressLabel->SetText(
        m_prizeCardClaimed ? Localisation::Localise("PRIZE_CLAIMED")
                           : LocalText::Format("{0}/{1}", m_numManufacturerModelsCollected, m_numManufacturerModels));
}

}  // namespace gridlane
