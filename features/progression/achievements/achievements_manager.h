// The achievements: first a week of goals for the new player, then tracks that repeat, last, or run for a while.
#pragma once

#include "contracts/network/request.h"
#include "engine/core/signal.h"
#include "features/progression/achievements/objectives_banner_notification_helper.h"
#include "features/progression/achievements/onboard_analytics.h"
#include "features/progression/achievements/tracks/achievements_data_collection.h"

namespace gridlane {

class IDependencyInjector;
class IFlexibleCardPacksManager;
class IGenericNetworkRequestHandler;
class IServerDateTimeService;

/// Keeps the tracks in step with the server and the clock, knows which of them the screen shows, and claims. The server
/// counts; its progress comes on the side of any answer, and is told here by banners and by the dot.
class AchievementsManager : public Object {
    DESCRIBE(AchievementsManager, Object, m_serverDateTimeService, m_analyticsService, m_flexibleCardPacksManager,
             m_campaignList)
public:
    static constexpr const char* kFlexibleCardPacksEndpointName = "achievements/sync";
    static constexpr const char* kOnboardingCompletePopupSeenKey = "SeenOnboardingCompletePopup";
    static constexpr const char* kBannerNotificationAnalyticsSourceOnboarding = "OnboardingAchievement";
    static constexpr const char* kBannerNotificationAnalyticsSourceDailyObjectives = "DailyObjective";

    using Action = std::function<void()>;
    using Claimed = std::function<void(const AchievementsClaimRewardResponseDto&)>;

    /// Where a banner leads after the first week. During it, that is an AchievementsGoalGroupData.
    struct DailyObjectivesNavigationData {
        AchievementsTrack TrackData;
        AchievementsGoal GoalData;
    };

    AchievementsManager(IDependencyInjector& injector, IGenericNetworkRequestHandler* requests);

    Signal<AchievementsTrack> AchievementsTrackChanged;
    Signal<AchievementsTrack> RepeatingAchievementsTrackReset;

    // ---- Requests: one of each kind at a time
    /// Dropped without a word while another runs. Until it is answered there are no tracks in play.
    void RequestSync(Action success);
    /// A claim that can't be sent fails at once. The caller presents the prizes.
    void RequestClaimSingleAchievementReward(const AchievementsGoalData& goal, Claimed success, Action failure);
    void RequestClaimAchievementTrackerReward(const AchievementsTrackData& track, int level, Claimed success,
                                              Action failure);

    // ---- News
    void UpdateData(const OptionalRecords<AchievementsTrackDto>& tracks = {},
                    const OptionalRecords<AchievementsPlayerDatumDto>& playerData = {});
    void UpdateReachRaceQuotaAchievements(int raceQuota);
    void UpdateFlexibleCardPacks(const OptionalRecords<FlexibleCardPackDto>& packs, const OptionalText& hash);
    /// Every frame: a repeating track whose time is up begins anew; any other is taken out of play.
    void TryUpdateCheckTrackDataHasEnded();

    // ---- The tracks
    DateTime Now() const;
    /// Those in play, by their end. One that has ended comes back with each update, until the next frame.
    const std::vector<AchievementsTrack>& GetLocalTrackDataList() const { return m_trackDataList; }
    bool HasAchievementTracks() const { return !m_trackDataList.empty(); }
    /// Null without a record.
    std::shared_ptr<AchievementsPlayerDatum> GetPlayerDatum(const std::string& trackId) const {
        return m_dataCollection.GetAchievementsPlayerDatum(trackId);
    }
    /// Goals only, not levels.
    int GetOverallClaimablePrizesCount() const;
    void TrySetNotificationDotUI() const;

    // ---- The end of the first week
    /// Its time is up, all is claimed, or there is none.
    bool HasOnboardingTrackFinished() const;
    static bool HasSeenOnboardingCompletePopup();
    static void SetSeenOnboardingCompletePopup();
    void RemoveOnboardingTrack();

    // ---- What the screen shows. The track and its record may be null.
    const AchievementsTrack& CurrentlyActiveTrackData() const { return m_currentlyActiveTrackData; }
    std::shared_ptr<AchievementsPlayerDatum> CurrentlyActivePlayerDatum() const;
    /// Invalid without a track.
    AchievementsTrackType CurrentTrackType() const;
    std::string GetLocalisedCurrentPointsName() const;
    std::string GetLocalisedCurrentScreenTitle() const;
    /// The first week, or else the running track that ends first.
    void SetFirstAvailableCurrentlyActiveAchievementsTrack();
    bool ChangeAchievementsTrack(const std::string& trackId);
    /// Makes the target's track the current one.
    void SetNavigationData(const Param& target);
    /// The tabs at which the screen opens: the group of the current track, and its sub-group.
    AchievementsTabIndexes CalculateFirstUncompleteGroupIndexes() const;

private:
    void OnSynced(const AchievementsSyncResponseDto& answer, const Action& success);
    template <Request R>
    void Claim(const R& request, bool& isRequesting, Claimed success, Action failure);
    AchievementsTrack OnboardingTrack() const;
    AchievementsTrack CalculateCurrentTrackData() const;
    std::optional<AchievementsTabIndexes> IndexesOfNavigationData() const;

    void SendBannerNotifications(const AchievementsPlayerDatumDto& record);
    void SendBannerNotification(const AchievementsTrack& track, const AchievementsGoal& goal, int before, int after);
    void TrySendOnboardCompleteAnalytics();
    void SendOnboardExpiredAnalytic(const AchievementsTrackData& track);

    Use<IGenericNetworkRequestHandler> m_requests;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IAnalyticsService> m_analyticsService;
    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    Use<CampaignList> m_campaignList;
    ObjectivesBannerNotificationHelper m_objectivesBannerNotificationHelper;

    AchievementsDataCollection m_dataCollection;
    std::vector<AchievementsTrack> m_trackDataList;
    AchievementsTrack m_currentlyActiveTrackData;
    Param m_navigationData;  // kept for later visits
    bool m_isRequestingSync = false;
    bool m_isRequestingSingleClaimReward = false;
    bool m_isRequestingAchievementTrackReward = false;
    ReportedCompletions m_reportedCompletions;
    std::map<std::string, DateTime> m_reportedEnds;  // by track
};

}  // namespace gridlane
