/*
 * Builds the analytics entries for claims on the ladders and for the message that there is no
 * advert. A claim's report is filled in steps: ladder, rung and prize first, then the car and the
 * upgrade, while the entries are put together only on sending. One object can therefore be sent
 * when the advert begins and again, under another event name and with corrected details, when the
 * claim ends.
 */
#include "features/ads/rewards/progressive_ads_analytics.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/card_rules.h"

namespace gridlane {

ProgressiveAdsAnalytic::ProgressiveAdsAnalytic(AdsLadderType ladderType, int rung,
                                               const std::optional<EventPrizeData>& prize)
    : m_ladderType(ladderType), m_rewardTier(rung) {
    // Without a prize the amount keeps its default of 1 and the pack stays empty, which Entries()
    // takes as "not a pack".
    if (prize) {
        m_rewardAmount = prize->IntValue();
        m_packGuid = prize->IsCardPackType() ? prize->Guid().ToString() : "";
    }
}

void ProgressiveAdsAnalytic::SetCar(const CardRecord& card) {
    m_upgradeCarGUID = card.Guid();
    m_upgradeCarModel = card.CardData().FullDisplayName();
    m_upgradeCarTier = card.CardData().Tier();
}

// The level and the part are stored as text here, so a later SetCar() alone changes the car but
// keeps both.
void ProgressiveAdsAnalytic::SetUpgrade(const CardRecord& card, CardUpgradeType part) {
    SetCar(card);
    m_upgradeLevel = NextLevelText(card, part);
    m_upgradeTypeDisplayString = part == CardUpgradeType::Gearing ? "Unsupported Type !" : ToText(part);
}

GenericAnalyticDataPackage ProgressiveAdsAnalytic::Entries() const {
    AnalyticsPayload::Entry rung{"Reward_LadderRung", std::to_string(m_rewardTier)};
    // Upgrades have no amount; the car and the part describe the reward instead.
    if (m_ladderType == AdsLadderType::Upgrades) {
        return {rung,
                {"RewardType", "Upgrade"},
                {"Reward_Amount", "None"},
                {"Car_GUID", m_upgradeCarGUID.ToString()},
                {"Car_Tier", std::to_string(m_upgradeCarTier)},
                {"Car_Model", m_upgradeCarModel},
                {"UpgradeLevel", m_upgradeLevel},
                {"UpgradeType", m_upgradeTypeDisplayString}};
    }
    // A pack on the cash ladder reports its GUID where other prizes report a number. A prize of
    // 500 cash falls through to the last line and reports "500".
    if (m_ladderType == AdsLadderType::Cash && !m_packGuid.empty()) {
        return {rung, {"RewardType", "Cash_Pack"}, {"Reward_Amount", m_packGuid}};
    }
    return {rung, {"RewardType", ToText(m_ladderType)}, {"Reward_Amount", std::to_string(m_rewardAmount)}};
}

bool ProgressiveAdsAnalytic::SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code,
                                        AnalyticsPayload& payload) {
    // The event name is read at this moment, so SetAsCompleteType() or SetAsFailedType() must come
    // before sending.
    return PlainAnalytic(m_analyticEventName, Entries()).SetPayload(collector, code, payload);
}

ProgressiveAdsNoAdsAnalytic::ProgressiveAdsNoAdsAnalytic(const std::string& reason, int errorCode,
                                                         const std::string& errorMessage)
    : PlainAnalytic("RewardedAds.NoAdsPopupTriggered", {{"Reason", reason}}) {
    constexpr size_t kLongestMessage = 20;
    // Without an error code the report holds the reason alone, and a message passed with it is
    // dropped.
    if (errorCode != kNoErrorCode) {
        size_t length = errorMessage.empty() ? 0 : std::min(errorMessage.size() - 1, kLongestMessage);
        Add({{"ErrorCode", std::to_string(errorCode)}, {"ErrorMessage", errorMessage.substr(0, length)}});
    }
}

}  // namespace gridlane
