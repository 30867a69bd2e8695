/*
 * Supplies the texts, prices and end times of the two waits, reading the end times from the card
 * at each call.
 */
#include "features/card_care/information/speed_up_popup_types.h"

#include "cards/card_record.h"
#include "contracts/player/currency_type.h"
#include "platform/languages/localisation.h"

namespace gridlane {

std::string FuseSpeedUpPopupType::GetFinishNowText() const {
    return Localisation::Localise("SPEED_UP_FINISH_NOW");
}

// The price is always in gold and is worked out for the time passed in, so a caller that stays
// open has to ask again to get the current one.
CurrencyAmount FuseSpeedUpPopupType::GetCurrencyCost(DateTime now) const {
    return {CurrencyType::Gold, m_cardRecord->GetCurrentFuseSkipCost(now)};
}

DateTime FuseSpeedUpPopupType::GetCompletionTime() const {
    return m_cardRecord->FuseCompletesAtDateTime();
}

std::string ServiceSpeedUpPopupType::GetHeaderText() const {
    return Localisation::Localise("NEXT_RACE_IN");
}

std::string ServiceSpeedUpPopupType::GetFinishNowText() const {
    return Localisation::Localise("SPEED_UP_FINISH_ALL_NOW");
}

DateTime ServiceSpeedUpPopupType::GetCompletionTime() const {
    return m_cardRecord->ServiceCompletesAtDateTime();
}

}  // namespace gridlane
