#include "features/onboarding/ftue/ftue_unlock_notification_controller.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/while_alive.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/onboarding/ftue/ftue_campaign_controller.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "platform/languages/localisation.h"
#include "player/progress/campaign_and_location_utils.h"

namespace gridlane {

DESCRIBED(FtueUnlockNotificationController)

using Numbers = CampaignAndLocationUtils;

FtueUnlockNotificationController::FtueUnlockNotificationController(FtueManager& manager) : m_ftueManager(manager) {
    using Self = FtueUnlockNotificationController;
    m_eventSubscriptions.Listen(this, {GameEventCode::Ftue_LessonCompleted}, &Self::OnLessonCompleted);
    m_eventSubscriptions.Listen(this, {GameEventCode::Campaign_MatchWon}, &Self::OnCampaignMatchWon);
    m_eventSubscriptions.Listen(this, {GameEventCode::Ftue_TryOpenLockedLesson}, &Self::OnTryOpenLockedLesson);
    m_eventSubscriptions.Listen(this, {GameEventCode::Ftue_TryOpenLockedCampaignMatch},
                                &Self::OnTryOpenLockedCampaignMatch);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedIn, UIEventCode::Popup_Closed},
                                &Self::TryShowWaitingOffer);
}

// ---- News

void FtueUnlockNotificationController::OnLessonCompleted(FtueLesson& lesson) {
    int opened = lesson.LessonData()->m_unlocksCampaignRace;
    const LocationData* location =
        opened < 0 ? nullptr : Numbers::GetLocationByMatchIdFromCampaign(m_campaignList->DefaultCampaign(), opened + 1);
    if (location && Numbers::HasUnlockedLocationByStars(*m_matchHistoryService, *location)) {
        m_waitingOffer = {.text = Localisation::LocaliseFormat("NEW_FTUE_CAMPAIGN_AVAILABLE", opened + 1),
                          .location = GetTargetUnlockLocation(opened)};
        TryShowWaitingOffer();
        return;
    }
    for (const std::shared_ptr<FtueLesson>& next : m_ftueManager->OrderedLessons()) {
        std::optional<Offer> match = WayToMissingMatch(*next);
        if (match && m_ftueManager->GetPreviousLesson(next->FtueLessonId()).get() == &lesson) {
            m_waitingOffer = match;
            TryShowWaitingOffer();
        }
    }
}

void FtueUnlockNotificationController::OnCampaignMatchWon(MatchData& match) {
    int won = Numbers::GetMatchIdFromCampaignData(m_campaignList->DefaultCampaign(), match);
    int matchesPassed = 0;
    for (const std::shared_ptr<FtueLesson>& lesson : m_ftueManager->OrderedLessons()) {
        const FtueLessonData& record = *lesson->LessonData();
        if (m_ftueManager->IsLessonComplete(record.m_id)) {
            matchesPassed += record.m_challengeSetId.IsValid() ? 1 : 0;
            continue;
        }
        // Only the next lesson can have been unlocked by this win: those behind it wait for it as well.
        if (won >= 0 && record.m_requiresCampaignRace == won) {
            m_waitingOffer = {.text = Localisation::LocaliseFormat("NEW_FTUE_LESSON_AVAILABLE", matchesPassed),
                              .lesson = lesson};
        }
        return;
    }
}

bool FtueUnlockNotificationController::HasOfferForThisScreen() const {
    return m_waitingOffer && m_screenManager->TopScreen().As<UIPickMatchScreen>();
}

void FtueUnlockNotificationController::TryShowWaitingOffer() {
    if (HasOfferForThisScreen()) {
        Game::Find<IInterruptions>()->InTurn(Interruption::Popup,
                                             WhileAlive(this, &FtueUnlockNotificationController::ShowWaitingOffer));
    }
}

void FtueUnlockNotificationController::ShowWaitingOffer() {
    if (!HasOfferForThisScreen()) {
        return;
    }
    Offer offer = *std::exchange(m_waitingOffer, std::nullopt);
    bool isInSchool = m_screenManager->TopScreen()->Owner().Name() == kLessonListScreen;
    bool leadsToSchool = offer.location == nullptr;
    if (isInSchool != leadsToSchool) {  // otherwise the player is already where the offer leads
        Show(std::move(offer));
    }
}

// ---- Locks

void FtueUnlockNotificationController::OnTryOpenLockedLesson(std::string lessonId) {
    if (std::optional<Offer> match = WayToMissingMatch(*m_ftueManager->GetOrderedLesson(lessonId))) {
        Show(*match);
    } else if (std::string reason; m_ftueManager->IsLessonLocked(lessonId, reason)) {
        m_screenManager->ShowMessage(reason);
    }
}

std::optional<FtueUnlockNotificationController::Offer> FtueUnlockNotificationController::WayToMissingMatch(
    const FtueLesson& lesson) const {
    std::string reason;
    if (!m_ftueManager->IsLessonLocked(lesson.FtueLessonId(), reason) ||
        !m_ftueManager->IsLessonComplete(m_ftueManager->GetPreviousLesson(lesson.FtueLessonId())->FtueLessonId())) {
        return std::nullopt;
    }
    return Offer{.text = Localisation::LocaliseFormat("NEW_FTUE_NEED_MORE_CAMPAIGN_PROGRESS", lesson.DisplayName()),
                 .location = GetTargetUnlockLocation(lesson.LessonData()->m_requiresCampaignRace)};
}

void FtueUnlockNotificationController::OnTryOpenLockedCampaignMatch(std::string reason) {
    if (!reason.empty()) {
        Show({.text = std::move(reason)});
    }
}

const LocationData* FtueUnlockNotificationController::GetTargetUnlockLocation(int matchIndex) const {
    const CampaignData& campaign = m_campaignList->DefaultCampaign();
    const LocationData* location = Numbers::GetLocationByMatchIdFromCampaign(campaign, matchIndex + 1);
    int place = campaign.FindLocationIndex(location);
    return place < 1 || m_matchHistoryService->GetLocationState(*location)
               ? location
               : campaign.Locations()[static_cast<size_t>(place - 1)];
}

// ---- The question

void FtueUnlockNotificationController::Show(Offer offer) {
    m_shownOffer = std::move(offer);
    m_screenManager->Open<UIYesNoPopup>(this);
}

void FtueUnlockNotificationController::RefreshUI(UIYesNoPopup& popup) {
    popup.SetDescriptionText(m_shownOffer.text);
    popup.SetYesButtonText(Localisation::Localise("NEW_FTUE_GO"));
    popup.SetNoButtonText(Localisation::Localise("NEW_FTUE_NOT_NOW"));
    popup.ClickedResult = WhileAlive(this, [this](bool yes) {
        if (yes) {
            Accept(m_shownOffer, *m_ftueManager);
        }
    });
}

void FtueUnlockNotificationController::Accept(const Offer& offer, FtueManager& manager) {
    Route(UIEventCode::GameMode_RequestExit);  // comes first, because leaving a mode clears its NavigationData
    std::shared_ptr<GameModeEnum> mode =
        offer.location ? Assets::Get<GameModeEnum>(CampaignModeManager::kGameMode) : manager.GameModeEnum();
    mode->NavigationData = offer.location ? Param(offer.location) : Param(offer.lesson);
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
}

}  // namespace gridlane
