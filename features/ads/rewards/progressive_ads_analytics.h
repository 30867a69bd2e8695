// What is reported to the analytics about the ladders of rewards.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "features/ads/rewards/ads_ladders.h"

namespace gridlane {

/// One claim of a rung. It is sent when the advert begins, and under another name when the claim has ended.
class ProgressiveAdsAnalytic : public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    static constexpr const char* kRewardedAdTriggeredAnalyticName = "RewardedAds.Triggered";
    static constexpr const char* kRewardedAdCompleteAnalyticName = "RewardedAd.Claimed";
    static constexpr const char* kRewardedAdFailedAnalyticName = "RewardedAd.Failed";

    ProgressiveAdsAnalytic() = default;
    /// Rungs count from 1. On the ladder of upgrades there is no prize.
    ProgressiveAdsAnalytic(AdsLadderType ladderType, int rung, const std::optional<EventPrizeData>& prize);

    void SetCar(const CardRecord& card);
    /// Names the upgrade that the card is about to get.
    void SetUpgrade(const CardRecord& card, CardUpgradeType part);
    void SetAsCompleteType() { m_analyticEventName = kRewardedAdCompleteAnalyticName; }
    void SetAsFailedType() { m_analyticEventName = kRewardedAdFailedAnalyticName; }

    std::string AnalyticsEventName() const override { return m_analyticEventName; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;
    GenericAnalyticDataPackage Entries() const;

private:
    std::string m_analyticEventName = kRewardedAdTriggeredAnalyticName;
    AdsLadderType m_ladderType{};
    int m_rewardTier = 0;
    int m_rewardAmount = 1;
    std::string m_packGuid;
    GUID m_upgradeCarGUID;
    int m_upgradeCarTier = -1;
    std::string m_upgradeCarModel = "None";
    std::string m_upgradeLevel = "None";
    std::string m_upgradeTypeDisplayString;
};

/// Reports that the player was told that there is no advert.
class ProgressiveAdsNoAdsAnalytic : public PlainAnalytic {
public:
    static constexpr int kNoErrorCode = -1;

    explicit ProgressiveAdsNoAdsAnalytic(const std::string& reason, int errorCode = kNoErrorCode,
                                         const std::string& errorMessage = "");
};

}  // namespace gridlane
