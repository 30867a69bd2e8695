// The achievements: a week of goals for a new player, then tracks that repeat, run for a while, or never end.
#pragma once

#include "contracts/network/reply.h"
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

/// Keeps the tracks in step with the server and the clock, knows which of them the screen shows, and claims prizes. The
/// server does the counting. Its progress can come with the answer to any request, and is shown to the player by
/// banners and by the dot on the button.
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

    /// Where a banner leads after the first week. During that week the target is an AchievementsGoalGroupData instead.
    struct DailyObjectivesNavigationData {
        AchievementsTrack TrackData;
        AchievementsGoal GoalData;
    };

    AchievementsManager(IDependencyInjector& injector, IGenericNetworkRequestHandler* requests);

    Signal<AchievementsTrack> AchievementsTrackChanged;
    Signal<AchievementsTrack> RepeatingAchievementsTrackReset;

    // ---- Requests: one of each kind at a time
    /// Does nothing while another sync is running. Until the server has answered there are no tracks.
    void RequestSync(Action success);
    /// The same without a word to the player. The present tracks stay until the server has sent others.
    void RefreshQuietly(Action answered);
    /// Fails at once when the claim can't be sent. The caller shows the prizes to the player.
    void RequestClaimSingleAchievementReward(const AchievementsGoalData& goal, Claimed success, Action failure);
    void RequestClaimAchievementTrackerReward(const AchievementsTrackData& track, int level, Claimed success,
                                              Action failure);

    // ---- News
    void UpdateData(const OptionalRecords<AchievementsTrackDto>& tracks = {},
                    const OptionalRecords<AchievementsPlayerDatumDto>& playerData = {});
    /// Announces the step itself if the level is news: by the time the server's record comes, it isn't any more.
    void UpdateReachRaceQuotaAchievements(int raceQuota, bool isNews);
    void UpdateFlexibleCardPacks(const OptionalRecords<FlexibleCardPackDto>& packs, const OptionalText& hash);
    /// Call it in every frame. A repeating track whose time is up starts anew; any other is removed from the list. The
    /// dot follows, also when a day of goals begins.
    void TryUpdateCheckTrackDataHasEnded();

    // ---- The tracks
    DateTime Now() const;
    /// The tracks that are running, sorted by their end. After an update the list has ended tracks again, until the
    /// next frame removes them.
    const std::vector<AchievementsTrack>& GetLocalTrackDataList() const { return m_trackDataList; }
    bool HasAchievementTracks() const { return !m_trackDataList.empty(); }
    /// Null when the server has sent no record for that track.
    std::shared_ptr<AchievementsPlayerDatum> GetPlayerDatum(const std::string& trackId) const {
        return m_dataCollection.GetAchievementsPlayerDatum(trackId);
    }
    /// Counts only the prizes of goals, not those of levels.
    int GetOverallClaimablePrizesCount() const;

    // ---- The end of the first week
    /// True when the week is over, when all its prizes have been claimed, or when there is no such week.
    bool HasOnboardingTrackFinished() const;
    static bool HasSeenOnboardingCompletePopup();
    static void SetSeenOnboardingCompletePopup();
    void RemoveOnboardingTrack();

    // ---- What the screen shows. The current track and the player's record of it may be null.
    const AchievementsTrack& CurrentlyActiveTrackData() const { return m_currentlyActiveTrackData; }
    std::shared_ptr<AchievementsPlayerDatum> CurrentlyActivePlayerDatum() const;
    /// Returns the type Invalid when there is no current track.
    AchievementsTrackType CurrentTrackType() const;
    std::string GetLocalisedCurrentPointsName() const;
    std::string GetLocalisedCurrentScreenTitle() const;
    /// Shows the first week or, after it, the running track that ends first.
    void SetFirstAvailableCurrentlyActiveAchievementsTrack();
    bool ChangeAchievementsTrack(const std::string& trackId);
    /// Also makes the track of the target the current one.
    void SetNavigationData(const Param& target);
    /// The tabs with which the screen opens: a group of the current track, and a sub-group within it.
    AchievementsTabIndexes CalculateFirstUncompleteGroupIndexes() const;

private:
    void RemoveEndedTracks();
    void TrySetNotificationDotUI();
    void OnSynced(const AchievementsSyncResponseDto& answer, const Action& success);
    template <Request R>
    void Claim(const R& request, bool& isRequesting, Claimed success, Action failure);
    AchievementsTrack OnboardingTrack() const;
    AchievementsTrack CalculateCurrentTrackData() const;
    std::optional<AchievementsTabIndexes> IndexesOfNavigationData() const;

    void AnnounceStep(const AchievementsTrack& track, const std::string& goalId, int progress);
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
    Param m_navigationData;  // stays for later visits to the screen
    std::optional<int> m_notificationDot;
    Reply<AchievementsSyncResponseDto> m_sync;
    bool m_isRequestingSingleClaimReward = false;
    bool m_isRequestingAchievementTrackReward = false;
    ReportedCompletions m_reportedCompletions;
    std::map<std::string, DateTime> m_reportedEnds;  // by the id of the track
};

}  // namespace gridlane
