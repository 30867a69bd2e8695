/*
 * Keeps the player's lessons, arms those that are due, runs one at a time and reports their start
 * and completion to the server. New server data replaces everything through SetFtueData. After
 * that, OnFrame shows each newly settled screen to the lessons, a lesson whose moment has come
 * becomes m_currentLesson, and its completion goes through Report to FinishLesson, which arms the
 * next. Two stored preferences let an end that the player missed be shown later at home. The rest
 * answers what is complete or locked, and opens the driving school.
 */
#include "features/onboarding/ftue/ftue_manager.h"

#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/lesson_flags.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/onboarding/ftue/ftue_campaign_controller.h"
#include "features/onboarding/ftue/ftue_network_manager.h"
#include "features/onboarding/ftue/ftue_unlock_notification_controller.h"
#include "features/onboarding/lessons/all_lessons.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "foundation/dependency_injector.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "network/corvex_backend.h"
#include "network/records/ftue_records.h"
#include "network/records/rewarded_ad_records.h"
#include "network/records/saved_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/prefs_of_player.h"
#include "player/progress/campaign_and_location_utils.h"

namespace gridlane {

DESCRIBED(FtueManager)

namespace {

/// The lesson of the driving school that was started last. It is forgotten when the player has seen its end.
constexpr const char* kLessonUnderWay = "FtueLessonUnderWay";
/// The lesson whose match was driven last. It counts as passed, even if the game is closed at the result.
constexpr const char* kLessonDriven = "FtueLessonDriven";

// The initialiser is what matters: it registers the manager while the program's static objects are
// set up.
const bool s_registered = ModuleTable::Register<FtueManager>();

// The key is a projection, so the same search works by lesson id and by tutorial flag. Null means
// that no lesson matches.
template <class Key>
std::shared_ptr<FtueLesson> Find(const FtueManager::Lessons& lessons, const std::string& wanted, Key key) {
    auto lesson = std::ranges::find(lessons, wanted, key);
    return lesson == lessons.end() ? nullptr : *lesson;
}

std::string PassFirst(const FtueLesson& lesson) {
    return Localisation::LocaliseFormat("NEW_FTUE_NEED_MORE_FTUE_PROGRESS", lesson.DisplayName());
}

}  // namespace

void FtueManager::OnAwake() {
    if (FeatureSetManager::NewFTUE()) {
        Listen({GameEventCode::Network_NewFtueDataReceived}, &FtueManager::OnNewFtueDataReceived);
        Listen({UIEventCode::Screen_WillTransitionIn}, &FtueManager::OnScreenComing);
        CorvexBackend::Get()->AccountDeleted.Add(this, &FtueManager::ClearLessons);
    }
    bool teachesAchievements = FeatureSetManager::Achievements() && FeatureSetManager::FTUEAchievements();
    // All four get the same flag, whether or not the new lessons are switched on.
    LessonIdUnlockingDailyRewards = LessonIdUnlockingInterstitials = LessonIdUnlockingBanners =
        LessonIDStarterOfferTriggerFinishFirstLesson =
            teachesAchievements ? LessonFlag::kAchievements : LessonFlag::kDragAndTwisty;
}

// ---- The path

void FtueManager::OnNewFtueDataReceived(const FtueProgressV2Dto& record) {
    // A malformed record throws here, before anything is cleared, so the lessons in use stay as
    // they were.
    auto data = std::make_shared<FtueData>(record);
    if (record.config && record.config->flexibleCardPacks) {
        auto packs = std::make_shared<FlexiblePackData>();
        packs->Endpoint = "ftueprogress";
        packs->PackHash = record.config->flexibleCardPacksChecksum;
        packs->PackDatas = record.config->flexibleCardPacks;
        m_flexibleCardPacksManager->AddPacksData(packs);
    }
    SetFtueData(data);
}

// Even data for the same path ends the running lesson and builds all lessons anew. Without a path
// the player is left with no lessons. The notification controller has to exist before the lessons
// are enabled, because EnableSelectedLessons drops it again when none is due.
void FtueManager::SetFtueData(const std::shared_ptr<FtueData>& ftueData) {
    ClearLessons();
    if (!ftueData->m_ftuePath) {
        return;
    }
    m_ftuePath = ftueData->m_ftuePath;
    m_progress = ftueData->m_progress;
    m_orderedFtueLessons = MakeLessons(m_ftuePath->m_campaignLessons);
    m_onDemandLessons = MakeLessons(m_ftuePath->m_onDemandLessons);
    BuildCampaignData();
    m_notificationController = std::make_shared<FtueUnlockNotificationController>(*this);
    m_dependencyInjector->Inject(*m_notificationController);
    EnableSelectedLessons();
}

void FtueManager::ClearLessons() {
    // The member is emptied before End(), so whatever End() sets off already finds no running
    // lesson.
    if (auto running = std::exchange(m_currentLesson, nullptr)) {
        running->End();
    }
    if (m_ftuePath) {
        m_backButtonService->SetActive(true);  // it was left off between the two halves of a lesson
    }
    for (Lessons* lessons : {&m_orderedFtueLessons, &m_onDemandLessons}) {
        // The old list lives on for the length of the loop, while the member is already empty.
        for (const std::shared_ptr<FtueLesson>& lesson : std::exchange(*lessons, {})) {
            lesson->Dispose();
        }
    }
    // An answer from the server that is still on its way checks this pointer, and is ignored while
    // it is null.
    m_ftuePath = nullptr;
    m_progress = nullptr;
    m_campaignData = {};
    m_notificationController = nullptr;
    m_hasOfferedPrizeCar = false;
}

// A record for whose flag MakeLesson has no lesson is left out, and the others keep their order.
FtueManager::Lessons FtueManager::MakeLessons(const FtuePath::Lessons& records) const {
    Lessons lessons;
    for (const std::shared_ptr<const FtueLessonData>& record : records) {
        if (std::shared_ptr<FtueLesson> lesson = MakeLesson(record->m_tutorialFlag)) {
            lesson->SetLessonData(record);
            m_dependencyInjector->Inject(*lesson);
            lessons.push_back(lesson);
        }
    }
    return lessons;
}

void FtueManager::BuildCampaignData() {
    m_campaignData.m_name = m_ftuePath->m_name;
    // The position starts at 1 and counts lessons without a match too: if only the second of three
    // has no opponents, the matches get 1 and 3.
    for (int position = 1; const std::shared_ptr<FtueLesson>& lesson : m_orderedFtueLessons) {
        if (!lesson->LessonData()->m_opponents.empty()) {
            m_campaignData.m_matches.push_back(std::make_shared<FtueMatchData>(lesson->LessonData(), position));
        }
        // Each pass overwrites the award, so it is set only if the last lesson of the school has
        // the final prize's flag.
        m_campaignData.m_awardLesson = lesson->FtueTutorialFlagId() == LessonFlag::kFinalPrize ? lesson : nullptr;
        ++position;
    }
}

void FtueManager::EnableSelectedLessons() {
    // Nothing is armed or ended while a lesson runs. Whoever clears m_currentLesson has to call
    // this afterwards, or the next lesson would not be armed.
    if (m_currentLesson || !IsUsingNewFtue()) {
        return;
    }
    // A lesson is due until the player has completed it. Those of the school come one after the other, so only the
    // first that is due waits for its moment.
    auto arm = [this](const std::shared_ptr<FtueLesson>& lesson) {
        bool isDue = !IsLessonComplete(lesson->FtueLessonId());
        // A due lesson that fails IsKillswitchLegal isn't armed, but it still counts as due and so
        // holds up the lessons after it.
        if (isDue && !lesson->IsEnabled() && lesson->IsKillswitchLegal()) {
            lesson->EnableLesson();
        } else if (!isDue && lesson->IsEnabled()) {
            lesson->End();
        }
        return isDue;
    };
    // The search stops at the first due lesson. With A complete, B and C due, A is ended if it was
    // still enabled, B is armed and C isn't touched. If none is due, there is nothing left to
    // notify about.
    if (std::ranges::find_if(m_orderedFtueLessons, arm) == m_orderedFtueLessons.end()) {
        m_notificationController = nullptr;
    }
    // Here the result of arm is ignored, so all due lessons on demand wait at the same time.
    std::ranges::for_each(m_onDemandLessons, arm);
}

// ---- The running lesson

void FtueManager::OnLessonStartConditionFullfilled(const std::shared_ptr<FtueLesson>& lesson) {
    // The moment isn't queued. The lesson gets another chance when the screens are shown to it
    // again after the running one ends.
    if (m_currentLesson) {
        return;
    }
    TutorialStoryState state = StateOf(lesson->FtueLessonId());
    // Only the first start is reported. Repeating a completed lesson must not set it back to
    // Started, which would make it due again.
    if (state == TutorialStoryState::None) {
        Report(lesson, TutorialStoryState::Started);
    }
    // Lessons on demand aren't remembered, as LessonWithUnseenEnd searches only those of the
    // school.
    if (GetOrderedLesson(lesson->FtueLessonId())) {
        PrefsOfPlayer::SetString(kLessonUnderWay, lesson->FtueLessonId());
    }
    // This comes before Start(), because OnLessonPutOff ignores any lesson that isn't the current
    // one, and Start() may already lead there.
    m_currentLesson = lesson;
    lesson->Start(lesson->LessonData()->m_lessonOrderId, state == TutorialStoryState::Completed);
    lesson->SendAnalytics("Start");
}

bool FtueManager::AreScreensAtRest() const {
    return !m_screenManager->IsScreenOrPopupTransitioning() && m_screenManager->IsAndroidBackButtonAvailable() &&
           !m_tutorialManager->ActiveScreenTutorialOverlay() && !m_tutorialManager->IsOverlayComing();
}

void FtueManager::OnFrame() {
    if (!m_ftuePath) {
        return;
    }
    // While screens move or an overlay is up, the front counts as null. When they settle, even the
    // same screen differs from m_lastFront and is shown to the lessons again.
    Ref<ScreenBase> front = AreScreensAtRest() ? m_screenManager->FocusedScreen() : nullptr;
    if (std::exchange(m_lastFront, front) != front && front) {
        // The braces copy both lists, so the loop isn't disturbed if a lesson's reaction changes
        // the members.
        for (const Lessons& lessons : {m_orderedFtueLessons, m_onDemandLessons}) {
            for (const std::shared_ptr<FtueLesson>& lesson : lessons) {
                lesson->LookAt(*front);
            }
        }
    }
    // The local pointer keeps the lesson alive if Update() completes it and m_currentLesson is
    // cleared meanwhile.
    if (std::shared_ptr<FtueLesson> running = m_currentLesson) {
        running->Update();
    }
}

void FtueManager::OnLessonPutOff(const FtueLesson& lesson) {
    if (m_currentLesson.get() == &lesson) {
        // Nothing is reported, so the lesson stays due and can be armed again for its next moment.
        std::exchange(m_currentLesson, nullptr)->End();
        m_lastFront = nullptr;
        EnableSelectedLessons();
    }
}

void FtueManager::OnLessonCompleted(const std::shared_ptr<FtueLesson>& lesson) {
    lesson->SendAnalytics("Complete");
    // A repeated lesson ends at once, without the server. A first completion stays the current
    // lesson until the server has answered.
    if (IsLessonComplete(lesson->FtueLessonId())) {
        FinishLesson(lesson);
    } else {
        Report(lesson, TutorialStoryState::Completed);
    }
}

// The callback holds the lesson, so it outlives a change of path, and remembers the path for which
// the report was made.
void FtueManager::Report(const std::shared_ptr<FtueLesson>& lesson, TutorialStoryState state) {
    bool isCompletion = state == TutorialStoryState::Completed;
    auto stored = [this, lesson, isCompletion, path = m_ftuePath](std::shared_ptr<const FtueProgress> progress) {
        if (!m_ftuePath) {
            return;  // the lessons were cleared for another player
        }
        // The new progress has to be in place before the calls below, which read it through
        // StateOf. With the old one the lesson just passed would still be due and would be armed
        // again.
        m_progress = std::move(progress);
        // If new data has replaced the path meanwhile, the lesson belongs to the old one and is
        // already disposed. The progress is still taken over, but only the new lessons are armed.
        if (isCompletion && path == m_ftuePath) {
            FinishLesson(lesson);
        } else {
            EnableSelectedLessons();
        }
    };
    // The chosen reward is sent only with a completion; a start sends 0.
    FtueNetworkManager::SetLessonState(*m_requests, lesson->FtueLessonId(), state,
                                       isCompletion ? lesson->RewardId() : 0, WhileAlive(this, stored));
}

/// Ends that lesson, which needn't be the running one: some are completed without ever having run.
void FtueManager::FinishLesson(const std::shared_ptr<FtueLesson>& lesson) {
    lesson->End();
    // If another lesson is running, it goes on, and EnableSelectedLessons then does nothing until
    // it ends.
    if (m_currentLesson == lesson) {
        m_currentLesson = nullptr;
    }
    // Forgetting the front screen makes OnFrame show it again, so the lesson armed next can start
    // on a screen that is already open.
    m_lastFront = nullptr;
    EnableSelectedLessons();
    // The event goes out last, so listeners find the progress stored and the next lesson armed, if
    // no other is running.
    Route(GameEventCode::Ftue_LessonCompleted, lesson);
}

// ---- What follows a lesson, also if the game was closed before

void FtueManager::OnLessonEndSeen(const FtueLesson& lesson) {
    // If another lesson has been started since, the stored id is its own and must stay.
    if (PrefsOfPlayer::GetString(kLessonUnderWay, "") == lesson.FtueLessonId()) {
        PrefsOfPlayer::DeleteKey(kLessonUnderWay);
    }
    OfferPrizeCar();
}

void FtueManager::OnScreenComing(ScreenBase& screen) {
    if (screen.As<UIHomeScreen>() && IsUsingNewFtue() && !m_currentLesson) {
        ShowWhatWasMissed();
    } else if (screen.As<UIChallengeExitMatchScreen>()) {
        // Other modes use the exit screen too; for their matches the pointer is null and nothing
        // is stored.
        if (const auto* match = m_matchEngine->SelectedMatch().As<const FtueMatchData>()) {
            PrefsOfPlayer::SetString(kLessonDriven, match->LessonId());
        }
    }
}

/// This comes before the stories that are told at home.
void FtueManager::ShowWhatWasMissed() {
    std::shared_ptr<FtueLesson> lesson = LessonWithUnseenEnd();
    if (!lesson) {
        OfferPrizeCar();
    } else if (lesson->HasSummedUp()) {  // the player has gone home from there
        OnLessonEndSeen(*lesson);
    } else {
        // The lesson becomes the current one first, so no other can start while the server's
        // answer is awaited. FinishLesson releases it.
        m_currentLesson = lesson;
        lesson->EndAgain();
        // A lesson the server already has as completed skips OnLessonCompleted, which would finish
        // it without asking for the prizes and send its analytics once more. One that was only
        // driven takes the normal way.
        if (IsLessonComplete(lesson->FtueLessonId())) {
            Report(lesson, TutorialStoryState::Completed);  // the server answers with the same prizes
        } else {
            OnLessonCompleted(lesson);
        }
    }
}

/// Null if the player has gone on to the next lesson, on another device.
std::shared_ptr<FtueLesson> FtueManager::LessonWithUnseenEnd() const {
    std::string id = PrefsOfPlayer::GetString(kLessonUnderWay, "");
    auto lesson = std::ranges::find(m_orderedFtueLessons, id, &FtueLesson::FtueLessonId);
    // Either the server has the completion, or the match was driven and the report never got
    // through. A lesson that was merely started has no end to show.
    bool hasEnded = IsLessonComplete(id) || PrefsOfPlayer::GetString(kLessonDriven, "") == id;
    if (lesson == m_orderedFtueLessons.end() || !hasEnded) {
        return nullptr;
    }
    auto next = std::next(lesson);
    // With B under way and driven, B is returned while C has no state. As soon as C is started,
    // B's end is out of date. The last lesson has no next one and can't be overtaken.
    bool hasGoneOn = next != m_orderedFtueLessons.end() && StateOf((*next)->FtueLessonId()) != TutorialStoryState::None;
    return hasGoneOn ? nullptr : *lesson;
}

/// Once after the last match, and once after each start until the player has chosen.
void FtueManager::OfferPrizeCar() {
    const std::shared_ptr<FtueLesson>& award = m_campaignData.m_awardLesson;
    // The exchange stands last, so the one offer is used up only when all other conditions hold.
    // ClearLessons allows it again.
    if (award && award->IsEnabled() && !m_currentLesson && !std::exchange(m_hasOfferedPrizeCar, true)) {
        Route(GameEventCode::Ftue_ClaimPrize);
    }
}

// ---- What is complete

TutorialStoryState FtueManager::StateOf(const std::string& lessonId) const {
    // Players who aren't on the new lessons count as having completed all of them, so no lesson
    // holds anything back for them. On the new lessons, missing progress means that nothing has
    // been started.
    if (!FeatureSetManager::NewFTUE() || !IsUsingNewFtue()) {
        return TutorialStoryState::Completed;
    }
    return m_progress ? m_progress->StateOf(lessonId) : TutorialStoryState::None;
}

bool FtueManager::IsLessonComplete(const std::string& lessonId) const {
    return StateOf(lessonId) == TutorialStoryState::Completed;
}

bool FtueManager::IsTutorialFlagLessonComplete(const std::string& tutorialFlag) const {
    // GetNavigationData knows only the lessons of the school, so those on demand are searched
    // second.
    std::shared_ptr<FtueLesson> lesson = GetNavigationData(tutorialFlag);
    lesson = lesson ? lesson : Find(m_onDemandLessons, tutorialFlag, &FtueLesson::FtueTutorialFlagId);
    return IsLessonComplete(lesson ? lesson->FtueLessonId() : "");
}

bool FtueManager::IsMultiplayerUnlocked() const {
    return IsTutorialFlagLessonComplete(LessonFlag::kUnlockMultiplayer);
}

// Lessons without a match don't count, apart from the one for the final prize.
int FtueManager::GetCompletedFTUELessonsCount() const {
    auto isPassed = [this](const std::shared_ptr<FtueMatchData>& match) { return IsLessonComplete(match->LessonId()); };
    const std::shared_ptr<FtueLesson>& award = m_campaignData.m_awardLesson;
    return static_cast<int>(std::ranges::count_if(m_campaignData.m_matches, isPassed)) +
           (award && IsLessonComplete(award->FtueLessonId()) ? 1 : 0);
}

float FtueManager::GetCampaignProgress() const {
    size_t all = m_campaignData.m_matches.size() + (m_campaignData.m_awardLesson ? 1 : 0);
    // With five matches and an award, three passed matches give 3 / 6 = 0.5. The casts prevent a
    // whole-number division, and a school without matches or award gives 0.
    return all == 0 ? 0 : static_cast<float>(GetCompletedFTUELessonsCount()) / static_cast<float>(all);
}

// ---- What is locked

bool FtueManager::IsCampaignMatchLocked(int matchIndex, std::string& reason) const {
    reason.clear();
    // The search runs backwards to name the last lesson that is needed. If A holds back matches
    // from 2 and B from 4, match 5 names B, since passing A alone wouldn't open it.
    for (const std::shared_ptr<FtueLesson>& lesson : m_orderedFtueLessons | std::views::reverse) {
        if (HoldsBackCampaignMatch(lesson->LessonData()->m_unlocksCampaignRace, matchIndex) &&
            !IsLessonComplete(lesson->FtueLessonId())) {
            reason = PassFirst(*lesson);
            return true;
        }
    }
    return false;
}

bool FtueManager::IsCampaignLocationLocked(const LocationData& location) const {
    std::string reason;
    // Only the answer is wanted here; the reason is thrown away.
    return IsCampaignMatchLocked(
        CampaignAndLocationUtils::GetMatchLocationIndex(m_campaignList->DefaultCampaign(), location), reason);
}

bool FtueManager::IsLessonLocked(const std::string& lessonId, std::string& reason) const {
    reason.clear();
    std::shared_ptr<FtueLesson> previous = GetPreviousLesson(lessonId);
    // The first lesson, one on demand and an unknown id have no previous lesson, and are never
    // locked.
    if (!previous || !IsUsingNewFtue()) {
        return false;
    }
    if (!IsLessonComplete(previous->FtueLessonId())) {
        reason = PassFirst(*previous);
        return true;
    }
    const CampaignData& campaign = m_campaignList->DefaultCampaign();
    // The pointer can't be null: a previous lesson was found, so the id is in the ordered list.
    int needed = GetOrderedLesson(lessonId)->LessonData()->m_requiresCampaignRace;
    const MatchData* match = CampaignAndLocationUtils::GetMatchByMatchIdFromCamapign(campaign, needed);
    std::shared_ptr<PlayerMatchState> played = match ? m_matchHistoryService->GetMatchState(*match) : nullptr;
    // A required match that the campaign doesn't have locks nothing. One that was never played, or
    // played without a win, keeps the lesson locked.
    if (!match || (played && played->Won())) {
        return false;
    }
    reason = "Complete: " + CampaignAndLocationUtils::GetLocationByMatchIdFromCampaign(campaign, needed + 1)->Name() +
             " " + match->m_name + " to unlock";
    return true;
}

// ---- Its lessons and their matches

std::shared_ptr<FtueLesson> FtueManager::GetOrderedLesson(const std::string& lessonId) const {
    return Find(m_orderedFtueLessons, lessonId, &FtueLesson::FtueLessonId);
}

std::shared_ptr<FtueLesson> FtueManager::GetPreviousLesson(const std::string& lessonId) const {
    auto lesson = std::ranges::find(m_orderedFtueLessons, lessonId, &FtueLesson::FtueLessonId);
    return lesson == m_orderedFtueLessons.end() || lesson == m_orderedFtueLessons.begin() ? nullptr
                                                                                          : *std::prev(lesson);
}

std::shared_ptr<FtueLesson> FtueManager::GetNavigationData(const std::string& flagId) const {
    return Find(m_orderedFtueLessons, flagId, &FtueLesson::FtueTutorialFlagId);
}

std::shared_ptr<FtueMatchData> FtueManager::GetMatchData(const FtueLessonData& lessonData) const {
    auto match = std::ranges::find(m_campaignData.m_matches, lessonData.m_id, &FtueMatchData::LessonId);
    // Null for a lesson without opponents, as BuildCampaignData makes no match for it.
    return match == m_campaignData.m_matches.end() ? nullptr : *match;
}

std::shared_ptr<FtueMatchData> FtueManager::GetCurrentCampaignMatchData() const {
    // The first match in order that isn't passed, or null when all are. Lessons without a match
    // are passed over, even if one of them is due.
    auto match = std::ranges::find_if(m_campaignData.m_matches,
                                      [this](const auto& any) { return !IsLessonComplete(any->LessonId()); });
    return match == m_campaignData.m_matches.end() ? nullptr : *match;
}

// ---- The driving school

void FtueManager::OnEnter() {
    m_matchEngine->SelectNothing();
    if (m_campaignController) {
        m_campaignController->Dispose();
    }
    // The controller gets its own copy of the campaign data, so its list of matches stays whole
    // when ClearLessons empties the member. Injection comes before the first screen is shown.
    m_campaignController = std::make_shared<FtueCampaignController>(*this, m_campaignData, *m_dependencyInjector);
    m_dependencyInjector->Inject(*m_campaignController);
    m_campaignController->ShowMatchScreen(m_gameModeEnum->TakeNavigationData());
}

void FtueManager::OnExit() {
    GameModeManager::OnExit();
    // The member is already null while the controller is being disposed.
    if (auto controller = std::exchange(m_campaignController, nullptr)) {
        controller->Dispose();
    }
}

/// The top bar has already acted on the press when this is asked. If the list is still on top, the press has only
/// closed a popup.
bool FtueManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    // A null topScreen, or a screen of another kind, gives false.
    return dynamic_cast<const UIPickMatchScreen*>(topScreen) && topScreen != m_screenManager->TopScreen().Get();
}

}  // namespace gridlane
