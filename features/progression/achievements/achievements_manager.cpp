/*
 * Takes in the tracks and progress that the server sends, works out what they change for the
 * player, and passes that on through signals, routed events, banners and analytics. State lives in
 * two places: m_dataCollection keeps the tracks with the player's records, and m_trackDataList is
 * a copy of its track list from which ended tracks are dropped. UpdateData refills that copy, and
 * TryUpdateCheckTrackDataHasEnded trims it before it recounts the dot. A step of progress is
 * announced before it is stored, because the banner needs the old value. Whether the first week
 * has finished decides which tracks are counted, ended and shown.
 */
#include "features/progression/achievements/achievements_manager.h"

#include <algorithm>
#include <ranges>

#include "contracts/accounts/i_login_service.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/progression/achievements/achievements_utils.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "match/campaign/campaign_list.h"
#include "network/records/saved_records.h"
#include "network/requests/achievements_requests.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/prefs_of_player.h"

namespace gridlane {

DESCRIBED(AchievementsManager)

namespace {

/// This goal needs no banner: the lesson about the achievements follows it, and leads to its prize.
bool IsDragAndTwistyObjective(const AchievementsGoalData& goal) {
    return goal.Type == ObjectiveType::CompleteFtueFlag &&
           goal.ObjectiveParam == IFtueManager::kLessonIdUnlockingAchievementsOnboarding;
}

/// The index of the first entry for which `isIt` is true; none when there is no such entry.
std::optional<int> IndexWhere(const auto& list, auto isIt) {
    auto found = std::ranges::find_if(list, isIt);
    return found == list.end() ? std::nullopt : std::optional(static_cast<int>(found - list.begin()));
}

}  // namespace

AchievementsManager::AchievementsManager(IDependencyInjector& injector, IGenericNetworkRequestHandler* requests)
    : m_requests(requests), m_reportedCompletions(injector.GetInstance<ILoginService>()->UserId()) {
    // The helper is a plain member with services of its own, so it needs a separate injection.
    // m_requests isn't named in DESCRIBE, which is why the constructor sets it.
    injector.Inject(*this);
    injector.Inject(m_objectivesBannerNotificationHelper);
    // The popup may have been seen in an earlier session. The collection is told before any answer
    // arrives, so that the first sync doesn't bring the first week back.
    if (HasSeenOnboardingCompletePopup()) {
        m_dataCollection.SetRemoveOnboardingTrackOnDeserialisation();
    }
}

DateTime AchievementsManager::Now() const {
    return m_serverDateTimeService->GetServerDateTime();
}

// ---- Requests

void AchievementsManager::RequestSync(Action success) {
    // The second caller is dropped, not queued: its `success` is never called.
    if (m_sync.IsPending()) {
        return;
    }
    // Clears the copy but not the collection, so records and tracks can still be looked up by id
    // while the sync runs. If the sync fails, or its answer has no tracks, the list stays empty
    // until a later UpdateData fills it.
    m_trackDataList.clear();
    auto received = [this, success](const Reply<AchievementsSyncResponseDto>& sync) {
        if (sync) {
            OnSynced(*sync.Answer(), success);
        }
    };
    m_sync = m_requests->Ask(AchievementsSyncRequest{}, WhileAlive(this, received));
}

// Unlike RequestSync, this has no guard against a second call and leaves m_sync alone. `answered`
// must not be empty. It is called even when the answer had no tracks, but not when the request
// fails.
void AchievementsManager::RefreshQuietly(Action answered) {
    m_requests->Send(AchievementsSyncRequest{},
                     WhileAlive(this,
                                [this, answered](const std::shared_ptr<AchievementsSyncResponseDto>& answer) {
                                    OnSynced(*answer, nullptr);
                                    answered();
                                }),
                     nullptr, {.quiet = true});
}

// An answer without tracks is ignored as a whole, its card packs included, and `success` isn't
// called. `success` may be empty.
void AchievementsManager::OnSynced(const AchievementsSyncResponseDto& answer, const Action& success) {
    if (!answer.achievementTracks || answer.achievementTracks->empty()) {
        return;
    }
    UpdateFlexibleCardPacks(answer.flexibleCardPacks, answer.flexibleCardPacksChecksum);
    // No player data is passed on, so a sync by itself announces no steps. The analytics and
    // `success` come afterwards because they read the new tracks.
    UpdateData(answer.achievementTracks);
    TrySendOnboardCompleteAnalytics();
    if (success) {
        success();
    }
}

// Shared by both kinds of claim. `isRequesting` must be a member of this manager: the callbacks
// keep a reference to it long after this call has returned. Neither `success` nor `failure` may be
// empty, as calling an empty std::function throws. A refused claim calls `failure` before this
// method returns.
template <Request R>
void AchievementsManager::Claim(const R& request, bool& isRequesting, Claimed success, Action failure) {
    if (isRequesting) {
        return failure();
    }
    auto end = [this, &isRequesting] {
        isRequesting = false;
        m_analyticsService->EndRequestContext();
    };
    auto succeed = [=](const std::shared_ptr<AchievementsClaimRewardResponseDto>& answer) {
        // The caller goes first and the clean-up second, so whatever it does still falls within
        // the analytics context. The flag is still set at that point: another claim of the same
        // kind made from inside `success` fails at once.
        success(*answer);
        end();
    };
    auto fail = [=] {
        failure();
        end();
    };
    m_analyticsService->StartRequestContext(RequestAnalyticsContext::Onboarding, "", "");
    // Set before sending. If the answer came during Send, setting the flag afterwards would leave
    // it true for good and block later claims of this kind.
    isRequesting = true;
    m_requests->Send(request, WhileAlive(this, succeed), WhileAlive(this, fail));
}

void AchievementsManager::RequestClaimSingleAchievementReward(const AchievementsGoalData& goal, Claimed success,
                                                              Action failure) {
    Claim(ClaimGoalRewardsRequest{goal.AchievementsTrackId(), goal.Id}, m_isRequestingSingleClaimReward,
          std::move(success), std::move(failure));
}

void AchievementsManager::RequestClaimAchievementTrackerReward(const AchievementsTrackData& track, int level,
                                                               Claimed success, Action failure) {
    Claim(ClaimTrackRewardRequest{track.Id(), level}, m_isRequestingAchievementTrackReward, std::move(success),
          std::move(failure));
}

// ---- News

void AchievementsManager::UpdateData(const OptionalRecords<AchievementsTrackDto>& tracks,
                                     const OptionalRecords<AchievementsPlayerDatumDto>& playerData) {
    // Must run before the collection is updated below, since AnnounceStep reads the old progress
    // from it. With 2 stored and 3 in the record, the banner gets 2 and 3; after the update it
    // would get 3 twice. A track that first arrives with this same call isn't found yet, so its
    // goals aren't announced.
    for (const auto& record : PresentRecords(playerData)) {
        AchievementsTrack track = m_dataCollection.GetAchievementsTrackData(record->achievementTrackId.value_or(""));
        for (const auto& goal : PresentRecords(record->goalProgress)) {
            AnnounceStep(track, goal->id.value_or(""), goal->progression.value_or(0));
        }
    }
    if (tracks) {
        m_dataCollection.UpdateAchievementsData(*tracks, Now());
    }
    if (playerData) {
        m_dataCollection.UpdatePlayerData(*playerData);
    }
    // Takes over the whole list again. RemoveEndedTracks erases from the copy alone, so tracks it
    // had dropped return here if the collection still has them.
    m_trackDataList = m_dataCollection.Tracks();
}

void AchievementsManager::UpdateReachRaceQuotaAchievements(int raceQuota, bool isNews) {
    for (const AchievementsTrack& track : m_trackDataList) {
        std::shared_ptr<AchievementsPlayerDatum> datum = GetPlayerDatum(track->Id());
        for (const AchievementsGoal& goal : track->Goals()) {
            if (datum && goal->Type == ObjectiveType::ReachRaceQuota) {
                if (isNews) {
                    // Capped so that the banner doesn't run past its target: with a quota of 12
                    // and a target of 10 it announces 10. SetProgress is given the full 12, and
                    // has to come second because AnnounceStep reads the stored value.
                    AnnounceStep(track, goal->Id, std::min(raceQuota, goal->TargetAmount));
                }
                datum->SetProgress(*goal, raceQuota);
            }
        }
    }
}

void AchievementsManager::UpdateFlexibleCardPacks(const OptionalRecords<FlexibleCardPackDto>& packs,
                                                  const OptionalText& hash) {
    // Without packs in the answer, the card pack manager keeps what it has. A list that is present
    // but empty is still handed over.
    if (packs) {
        auto data = std::make_shared<FlexiblePackData>();
        data->Endpoint = kFlexibleCardPacksEndpointName;
        data->PackHash = hash;
        data->PackDatas = packs;
        m_flexibleCardPacksManager->AddPacksData(data);
    }
}

void AchievementsManager::TryUpdateCheckTrackDataHasEnded() {
    // Goes before the dot, because it changes both the list and the records from which the dot is
    // counted.
    RemoveEndedTracks();
    TrySetNotificationDotUI();
}

void AchievementsManager::RemoveEndedTracks() {
    // The time is taken once, so every track in this pass is judged by the same moment.
    auto hasEnded = [now = Now()](const AchievementsTrack& track) { return track->HasEnded(now); };
    if (std::ranges::none_of(m_trackDataList, hasEnded)) {
        return;
    }
    // Read before the loop, so that a listener that reacts to one ended track can't change the
    // rule for the next.
    bool isFirstWeekOver = HasOnboardingTrackFinished();
    std::vector<AchievementsTrack> tracks = m_trackDataList;  // a copy, because listeners may change the list
    for (const AchievementsTrack& track : tracks | std::views::reverse) {
        // During the first week, other tracks that have ended are left waiting, neither reset nor
        // removed. A daily track that ends on the third day is handled by the first call after the
        // week has finished.
        if (!hasEnded(track) || !(isFirstWeekOver || track->IsOnboarding())) {
            continue;
        }
        // Comes before the reset below, which would wipe the progress that tells finished goals
        // from unfinished ones.
        SendOnboardExpiredAnalytic(*track);
        if (track->CalculateRepeatingEndDateTime(Now())) {
            if (std::shared_ptr<AchievementsPlayerDatum> datum = GetPlayerDatum(track->Id())) {
                datum->Reset(*track);
            }
            RepeatingAchievementsTrackReset.Raise(track);
        } else {
            // Erases by pointer. `track` refers to the local copy, so it stays valid for the event
            // that follows.
            std::erase(m_trackDataList, track);
            Route(GameEventCode::Achievements_TrackEnded, track);
        }
    }
}

// ---- The dot and the banners

int AchievementsManager::GetOverallClaimablePrizesCount() const {
    int count = 0;
    for (const AchievementsTrack& track :
         HasOnboardingTrackFinished() ? m_trackDataList : std::vector{OnboardingTrack()}) {
        count += track->GetOverallClaimablePrizeGoalsCount(Now(), GetPlayerDatum(track->Id()).get());
    }
    return count;
}

void AchievementsManager::TrySetNotificationDotUI() {
    int count = GetOverallClaimablePrizesCount();
    // Starts out without a value, so the first call sends the event even for 0. After that it is
    // sent on a change: the counts 2, 2, 3 give two events.
    if (std::exchange(m_notificationDot, count) != count) {
        Route(UIEventCode::Achievements_SetNotificationDot, count);
    }
}

/// Compares with the progress that is stored, so store the new one afterwards.
void AchievementsManager::AnnounceStep(const AchievementsTrack& track, const std::string& goalId, int progress) {
    std::shared_ptr<AchievementsPlayerDatum> datum = track ? GetPlayerDatum(track->Id()) : nullptr;
    // Goals of the first week pass at once; those of other tracks wait until the player has seen
    // the popup that ends the week. SendBannerNotification relies on this when it picks the
    // navigation target.
    if (!datum || !(track->IsOnboarding() || HasSeenOnboardingCompletePopup())) {
        return;
    }
    AchievementsGoals shown = track->GetOverallClaimablePrizeGoals(Now(), datum.get());
    auto goal = std::ranges::find(shown, goalId, &AchievementsGoalData::Id);
    const AchievementsGoalProgressData* before = datum->GetGoalProgress(goalId);
    // A goal without stored progress gets no banner, as there is no old value to start from. Equal
    // values aren't filtered out here; the helper receives both.
    if (goal != shown.end() && before && !IsDragAndTwistyObjective(**goal)) {
        SendBannerNotification(track, *goal, before->Progression, progress);
    }
}

void AchievementsManager::SendBannerNotification(const AchievementsTrack& track, const AchievementsGoal& goal,
                                                 int before, int after) {
    // Looks the record up anew at each call instead of keeping a pointer, so a waiting banner sees
    // the latest progress, and gets null once the manager or the record is gone.
    auto progress = [manager = Ref(this), goal]() -> const AchievementsGoalProgressData* {
        auto datum = manager ? manager->GetPlayerDatum(goal->AchievementsTrackId()) : nullptr;
        return datum ? datum->GetGoalProgress(goal->Id) : nullptr;
    };
    m_objectivesBannerNotificationHelper.SendBannerNotification(
        {.analyticsSource = track->IsOnboarding() ? kBannerNotificationAnalyticsSourceOnboarding
                                                  : kBannerNotificationAnalyticsSourceDailyObjectives,
         .objectiveType = goal->Type,
         .oldProgress = before,
         .newProgress = after,
         .target = goal->TargetAmount,
         .title = track->IsOnboarding() ? Localisation::Localise("ONBOARDING_ACHIEVEMENTS_TITLE") : track->Name(),
         .message = goal->GetDescription(m_campaignList.Get()),
         .navigationData = HasSeenOnboardingCompletePopup() ? Param::Of(DailyObjectivesNavigationData{track, goal})
                                                            : Param(track->GetGoalGroupData(goal->GroupData.Id)),
         .claimablePrizes = static_cast<int>(goal->Rewards.size()),
         .latestProgress = [progress] { return progress() ? progress()->Progression : 0; },
         .isPrizeGone = [manager = Ref(this), goal,
                         progress] { return !progress() || !goal->CanClaimPrizes(progress(), manager->Now()); }});
}

// ---- The end of the first week

AchievementsTrack AchievementsManager::OnboardingTrack() const {
    return m_dataCollection.GetAchievementsTrackData(AchievementsTrackType::Onboarding);
}

bool AchievementsManager::HasOnboardingTrackFinished() const {
    AchievementsTrack week = OnboardingTrack();
    if (!week) {
        return true;
    }
    std::shared_ptr<AchievementsPlayerDatum> datum = GetPlayerDatum(week->Id());
    // Without a record of the player the week counts as unfinished, even when its time is up.
    return datum && (week->HasEnded(Now()) || datum->HasClaimedAllPrizes(*week));
}

bool AchievementsManager::HasSeenOnboardingCompletePopup() {
    return PrefsOfPlayer::GetBool(kOnboardingCompletePopupSeenKey, false);
}

void AchievementsManager::SetSeenOnboardingCompletePopup() {
    PrefsOfPlayer::SetBool(kOnboardingCompletePopupSeenKey, true);
}

void AchievementsManager::RemoveOnboardingTrack() {
    // Leaves m_trackDataList and the current track as they are; the list follows at the next
    // UpdateData. The second call keeps later answers from adding the week again.
    m_dataCollection.RemoveAchievementTrack(AchievementsTrackType::Onboarding);
    m_dataCollection.SetRemoveOnboardingTrackOnDeserialisation();
}

// ---- What the screen shows

std::shared_ptr<AchievementsPlayerDatum> AchievementsManager::CurrentlyActivePlayerDatum() const {
    return m_currentlyActiveTrackData ? GetPlayerDatum(m_currentlyActiveTrackData->Id()) : nullptr;
}

AchievementsTrackType AchievementsManager::CurrentTrackType() const {
    return m_currentlyActiveTrackData ? m_currentlyActiveTrackData->Type() : AchievementsTrackType::Invalid;
}

std::string AchievementsManager::GetLocalisedCurrentPointsName() const {
    return AchievementsLocalisationProvider::GetPointsName(CurrentTrackType());
}

std::string AchievementsManager::GetLocalisedCurrentScreenTitle() const {
    return AchievementsLocalisationProvider::GetScreenTitle(CurrentTrackType());
}

AchievementsTrack AchievementsManager::CalculateCurrentTrackData() const {
    if (!HasOnboardingTrackFinished()) {
        return OnboardingTrack();
    }
    // Reads the collection, not m_trackDataList, so a track can be found even while a sync has
    // emptied the list.
    const std::vector<AchievementsTrack>& tracks = m_dataCollection.Tracks();
    for (const AchievementsTrack& track : tracks) {
        // Daily and weekly tracks count as running even after their end, because they begin anew.
        bool isRunning = track->IsDaily() || track->IsWeekly() || !track->HasEnded(Now());
        if (FeatureSetManager::DailyObjectivesAchievements() && !track->IsOnboarding() && isRunning) {
            return track;
        }
    }
    // The fallback may be a track that has ended, or the first week itself. It is also the result
    // whenever the feature set has no daily objectives.
    return tracks.empty() ? nullptr : tracks.back();
}

void AchievementsManager::SetFirstAvailableCurrentlyActiveAchievementsTrack() {
    // Compares objects, not ids: if an update has put a new object in place of the current track,
    // that counts as a change and is signalled.
    if (AchievementsTrack track = CalculateCurrentTrackData(); track && track != m_currentlyActiveTrackData) {
        ChangeAchievementsTrack(track->Id());
    }
}

// An unknown id leaves the current track as it was and returns false. A known one raises the
// signal even if that track is already current.
bool AchievementsManager::ChangeAchievementsTrack(const std::string& trackId) {
    AchievementsTrack track = m_dataCollection.GetAchievementsTrackData(trackId);
    if (track) {
        m_currentlyActiveTrackData = track;
        AchievementsTrackChanged.Raise(track);
    }
    return track != nullptr;
}

void AchievementsManager::SetNavigationData(const Param& target) {
    const auto* daily = target.As<DailyObjectivesNavigationData>();
    const auto* group = target.As<AchievementsGoalGroupData>();
    // A target of another type is ignored, and the earlier one stays in force.
    if (!daily && !group) {
        return;
    }
    if (auto track = m_dataCollection.GetAchievementsTrackData(daily ? daily->TrackData->Id() : group->TrackId)) {
        m_navigationData = target;
        // Set directly, so AchievementsTrackChanged isn't raised on this path, whereas the
        // fallback below can raise it.
        m_currentlyActiveTrackData = track;
    } else {
        m_navigationData = {};
        SetFirstAvailableCurrentlyActiveAchievementsTrack();
    }
}

AchievementsTabIndexes AchievementsManager::CalculateFirstUncompleteGroupIndexes() const {
    if (!m_currentlyActiveTrackData) {
        return {};
    }
    return IndexesOfNavigationData().value_or(
        m_currentlyActiveTrackData->CalculateFirstUncompleteGroupIndexes(CurrentlyActivePlayerDatum().get(), Now()));
}

/// The tabs of the navigation target. None when the target is gone, or belongs to another track than the current one.
std::optional<AchievementsTabIndexes> AchievementsManager::IndexesOfNavigationData() const {
    // The caller must have checked that there is a current track.
    const AchievementsTrackData& track = *m_currentlyActiveTrackData;
    const auto* daily = m_navigationData.As<DailyObjectivesNavigationData>();
    const AchievementsGroupHeading* target =
        daily ? &daily->GoalData->GroupData : m_navigationData.As<AchievementsGoalGroupData>();
    if (!target || target->TrackId != track.Id()) {
        return std::nullopt;
    }
    std::optional<int> group = IndexWhere(track.GoalGroups(), [&](const auto& each) { return each->Id == target->Id; });
    if (!group) {
        return std::nullopt;
    }
    // A banner of the first week names only the day. It has a button because something can be claimed there.
    auto hasTheGoal = [&](const AchievementsGoalSubGroupData& tab) {
        return daily ? tab.Id == daily->GoalData->SubGroupData.Id
                     : tab.GetClaimablePrizeGoalsCount(CurrentlyActivePlayerDatum().get()) > 0;
    };
    // With the target in the third group and its goal in the second tab, this gives 2 and 1. If no
    // tab fits, for instance because the prize has been claimed meanwhile, the group still opens,
    // at tab 0.
    return AchievementsTabIndexes{*group, IndexWhere(track.GetGoalGroup(*group)->SubGroups(), hasTheGoal).value_or(0)};
}

// ---- Analytics

void AchievementsManager::TrySendOnboardCompleteAnalytics() {
    for (const AchievementsTrack& track : m_dataCollection.Tracks()) {
        for (const AchievementsGoal& goal : m_dataCollection.GetCompletedGoals(*track)) {
            // Add also answers whether the goal is new to the set, so a goal that comes back with
            // every sync is reported once.
            if (m_reportedCompletions.Add(goal->Id)) {
                OnboardCompleteAnalytic analytic(*goal);
                m_analyticsService->SendAnalytic(analytic);
            }
        }
    }
    m_reportedCompletions.Save();
}

void AchievementsManager::SendOnboardExpiredAnalytic(const AchievementsTrackData& track) {
    // Stores the end date and compares it with the previous one in a single step. An ended track
    // that an update puts back in the list has the same date and stays silent, while a repeating
    // track with a new end date is reported again.
    if (std::exchange(m_reportedEnds[track.Id()], track.EndDate()) == track.EndDate()) {
        return;
    }
    for (const AchievementsGoal& goal : m_dataCollection.GetUncompletedGoals(track)) {
        OnboardExpiredAnalytic analytic(*goal);
        m_analyticsService->SendAnalytic(analytic);
    }
    m_reportedCompletions.DeleteFile();
}

}  // namespace gridlane
