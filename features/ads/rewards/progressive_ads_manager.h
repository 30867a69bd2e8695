// Climbs the ladders of rewards: from the press over the advert and the server to the popup that presents the rung.
#pragma once

#include "engine/core/describe.h"
#include "features/ads/rewards/progressive_ads_analytics.h"

namespace gridlane {

class CardPackList;
class IAdsManager;
class ICardAwardPopups;
class IGenericNetworkRequestHandler;
class IPlayerDeckService;
class IScreenManager;
class IServerDateTimeService;
class ITutorialManager;
class IUIProgressiveAdsScreenController;
struct RewardedAdListResponseDto;

/// The server keeps the rungs; nothing is stored on the device. The player is told things only while the screen is
/// there. Cards that a claim has won or upgraded reach the deck when their popup has gone, or at once when none comes.
class ProgressiveAdsManager : public Object {
    DESCRIBE(ProgressiveAdsManager, Object, m_playerDeckService, m_screenManager, m_tutorialManager, m_adsManager,
             m_networkHandler, m_awardPopups, m_cardPackList, m_analyticsService, m_serverDateTimeService)
public:
    /// While a press has had no outcome yet, further ones count for nothing; but no longer than this.
    static constexpr int kClaimButtonCooldownSecondsPeriod = 15;

    /// Replaces the ladders that there were.
    void SetLadders(AdsLadders ladders);
    const AdsLadders& Ladders() const { return m_ladders; }
    bool HasLadders() const { return m_ladders.HasAll(); }
    bool CanClaimPrizeForLadder(AdsLadderType ladderType) const;
    bool HasCarForUpgrade() const { return m_cachedUpgradeCandidate != nullptr; }
    CardUpgradeType ProgressiveAdsUpgrade() const { return m_cachedUpgradeType; }
    bool IsClaimInProgress() const { return m_claimInProgress; }

    void RegisterScreenController(const IUIProgressiveAdsScreenController& controller);
    void DeregisterScreenController(const IUIProgressiveAdsScreenController& controller);
    /// Each frame: on the screen, a ladder whose period is over begins again.
    void Update();
    void OnClaimButtonPressed(AdsLadderType ladderType);

private:
    void FindUpgradeCandidate();
    void RefreshScreen() const;
    void ResetClaim();
    bool TakesPress();
    ProgressiveAdsAnalytic DescribeNextRung(AdsLadderType ladderType) const;
    void TellNoAds(ProgressiveAdsNoAdsAnalytic why);

    void OnAdEnded(bool isRewarded);
    void OnAdErrorCallback(int code, const std::string& message);
    void ClaimFromServer();
    void OnServerClaimFail(int code, const std::string& reason);
    void OnServerClaimSuccess(const std::shared_ptr<RewardedAdListResponseDto>& answer);
    void FollowAnswer(const RewardedAdListResponseDto& answer, bool bringsCards);

    /// False when there is nothing to show. Otherwise `gone` runs once the popup has gone.
    bool Present(const CardRecordList& cards, const std::function<void()>& gone);
    bool PresentPack(const CardRecordList& cards, const std::function<void()>& gone);

    Use<IPlayerDeckService> m_playerDeckService;
    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IAdsManager> m_adsManager;
    Use<IGenericNetworkRequestHandler> m_networkHandler;
    Use<ICardAwardPopups> m_awardPopups;
    Use<CardPackList> m_cardPackList;
    Use<IAnalyticsService> m_analyticsService;
    Use<IServerDateTimeService> m_serverDateTimeService;

    AdsLadders m_ladders;
    std::shared_ptr<CardRecord> m_cachedUpgradeCandidate;
    CardUpgradeType m_cachedUpgradeType = CardUpgradeType::Engine;
    const IUIProgressiveAdsScreenController* m_screenController = nullptr;  // only compared, never called
    std::optional<DateTime> m_lastClaimButtonHitTime;

    bool m_claimInProgress = false;
    AdsLadderType m_ladderTypeBeingClaimed{};
    std::optional<EventPrizeData> m_prizeBeingClaimed;
    ProgressiveAdsAnalytic m_progressiveAdsAnalytic;
};

}  // namespace gridlane
