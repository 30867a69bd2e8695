// Lets the player climb the ladders of rewards: a press on a button starts an advert, the server grants the rung, and a
// popup presents the prize.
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

/// The server stores the progress; nothing is kept on the device. Messages and popups appear only while the ladders'
/// screen is open. Cards that a claim has won or upgraded are added to the deck when their popup has closed, or at once
/// when there is no popup.
class ProgressiveAdsManager : public Object {
    DESCRIBE(ProgressiveAdsManager, Object, m_playerDeckService, m_screenManager, m_tutorialManager, m_adsManager,
             m_networkHandler, m_awardPopups, m_cardPackList, m_analyticsService, m_serverDateTimeService)
public:
    /// After a press, further presses are ignored until the first has had its outcome, but at most for this long.
    static constexpr int kClaimButtonCooldownSecondsPeriod = 15;

    /// Replaces all ladders.
    void SetLadders(AdsLadders ladders);
    const AdsLadders& Ladders() const { return m_ladders; }
    bool HasLadders() const { return m_ladders.HasAll(); }
    bool CanClaimPrizeForLadder(AdsLadderType ladderType) const;
    bool HasCarForUpgrade() const { return m_cachedUpgradeCandidate != nullptr; }
    CardUpgradeType ProgressiveAdsUpgrade() const { return m_cachedUpgradeType; }
    bool IsClaimInProgress() const { return m_claimInProgress; }

    void RegisterScreenController(const IUIProgressiveAdsScreenController& controller);
    void DeregisterScreenController(const IUIProgressiveAdsScreenController& controller);
    /// Call it each frame. While the screen is open, ladders whose period is over start again.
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

    /// Returns false when there is nothing to present. Otherwise it calls `gone` when the popup has closed.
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
