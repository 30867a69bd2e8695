/*
 * Offers the player a way to what the last passed lesson has opened, or to what the next one still
 * waits for. Events lead to TryShowNews, which queues for a turn among the interruptions; ShowNews
 * then works out the offer afresh and opens a yes/no popup, which this object fills. Taps on
 * locked lessons and matches end in the same popup or in a short message. A yes leads to the
 * offered place, while closing the popup otherwise stores the news as declined.
 */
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
#include "player/prefs_of_player.h"
#include "player/progress/campaign_and_location_utils.h"

namespace gridlane {

DESCRIBED(FtueUnlockNotificationController)

using Numbers = CampaignAndLocationUtils;

namespace {

constexpr const char* kDeclined = "FtueOfferDeclined";  // the news of the last offer that the player didn't want

}  // namespace

FtueUnlockNotificationController::FtueUnlockNotificationController(FtueManager& manager) : m_ftueManager(manager) {
    using Self = FtueUnlockNotificationController;
    m_eventSubscriptions.Listen(this, {GameEventCode::Ftue_TryOpenLockedLesson}, &Self::OnTryOpenLockedLesson);
    m_eventSubscriptions.Listen(this, {GameEventCode::Ftue_TryOpenLockedCampaignMatch},
                                &Self::OnTryOpenLockedCampaignMatch);
    // News arises when a lesson is passed, but is shown only on a list of matches. Arriving on a
    // screen or closing a popup therefore gives it another chance.
    m_eventSubscriptions.Listen(
        this, {GameEventCode::Ftue_LessonCompleted, UIEventCode::Screen_HasTransitionedIn, UIEventCode::Popup_Closed},
        &Self::TryShowNews);
}

// ---- News

std::optional<FtueUnlockNotificationController::Offer> FtueUnlockNotificationController::LastOpened() const {
    // Looks at the border between passed and open lessons. Before the first lesson is passed there
    // is no news, and after the last there is nothing left to offer.
    const FtueManager::Lessons& lessons = m_ftueManager->OrderedLessons();
    auto next = std::ranges::find_if_not(
        lessons, [this](const auto& lesson) { return m_ftueManager->IsLessonComplete(lesson->FtueLessonId()); });
    if (next == lessons.begin() || next == lessons.end()) {
        return std::nullopt;
    }
    // A campaign match opened by the last passed lesson goes first, while it can be reached and
    // isn't won. Indices count from 0 and a negative one means none, so index 4 reads as match 5
    // in the text.
    if (int match = (*std::prev(next))->LessonData()->m_unlocksCampaignRace; match >= 0 && IsToBeWon(match)) {
        return Offer{.text = Localisation::LocaliseFormat("NEW_FTUE_CAMPAIGN_AVAILABLE", match + 1),
                     .location = GetTargetUnlockLocation(match),
                     .news = fmt::format("match {}", match)};
    }
    // The prefix keeps this news apart from the later news that the lesson itself is open, so
    // declining one doesn't silence the other.
    if (std::optional<Offer> match = WayToMissingMatch(**next)) {
        match->news = "match for " + (*next)->FtueLessonId();
        return match;
    }
    if ((*next)->LessonData()->m_requiresCampaignRace < 0) {
        return std::nullopt;  // it has been open since the last one was passed
    }
    // Lessons without a valid challenge set aren't counted: with three lessons passed, one of them
    // without a set, the text gets 2.
    auto matchesPassed = std::count_if(
        lessons.begin(), next, [](const auto& lesson) { return lesson->LessonData()->m_challengeSetId.IsValid(); });
    return Offer{.text = Localisation::LocaliseFormat("NEW_FTUE_LESSON_AVAILABLE", matchesPassed),
                 .lesson = *next,
                 .news = (*next)->FtueLessonId()};
}

bool FtueUnlockNotificationController::IsToBeWon(int match) const {
    const CampaignData& campaign = m_campaignList->DefaultCampaign();
    // The location is looked up by a number from 1, the match below by its index from 0: index 4
    // is passed as 5 here and as 4 there.
    const LocationData* location = Numbers::GetLocationByMatchIdFromCampaign(campaign, match + 1);
    if (!location || !Numbers::HasUnlockedLocationByStars(*m_matchHistoryService, *location)) {
        return false;
    }
    auto played = m_matchHistoryService->GetMatchState(*Numbers::GetMatchByMatchIdFromCamapign(campaign, match));
    // A match without a stored state hasn't been played, and so is still to be won.
    return !played || !played->Won();
}

std::optional<FtueUnlockNotificationController::Offer> FtueUnlockNotificationController::News() const {
    std::optional<Offer> offer = LastOpened();
    // `m_lastNews` silences what this object has already shown; the preference silences the last
    // declined offer in later runs too.
    bool isKnown = offer && (offer->news == m_lastNews || offer->news == PrefsOfPlayer::GetString(kDeclined, ""));
    return isKnown ? std::nullopt : offer;
}

bool FtueUnlockNotificationController::IsOnListOfMatches() const {
    return m_screenManager->TopScreen().As<UIPickMatchScreen>() != nullptr;
}

void FtueUnlockNotificationController::TryShowNews() {
    // The check here avoids queueing for nothing. ShowNews repeats it, because the screen or the
    // progress may have changed by the time its turn comes.
    if (IsOnListOfMatches() && News()) {
        Game::Find<IInterruptions>()->InTurn(Interruption::Popup,
                                             WhileAlive(this, &FtueUnlockNotificationController::ShowNews));
    }
}

void FtueUnlockNotificationController::ShowNews() {
    std::optional<Offer> offer = IsOnListOfMatches() ? News() : std::nullopt;
    if (!offer) {
        return;
    }
    bool isInSchool = m_screenManager->TopScreen()->Owner().Name() == kLessonListScreen;
    bool leadsToSchool = offer->location == nullptr;
    // Asks only if a yes would take the player to the other list: from the school to the campaign,
    // or the reverse. News of a campaign match that comes up on the campaign's own list is neither
    // shown nor noted.
    if (isInSchool != leadsToSchool) {
        // Noted before the popup opens, because its closing calls TryShowNews again, which would
        // otherwise repeat the offer.
        m_lastNews = offer->news;
        Show(std::move(*offer));
    } else if (isInSchool) {  // where the player sees the open lesson, and may leave it for later
        PrefsOfPlayer::SetString(kDeclined, offer->news);
    }
}

// ---- Locks

void FtueUnlockNotificationController::OnTryOpenLockedLesson(std::string lessonId) {
    // A missing campaign match gets the popup, which can lead there; other locks only give their
    // reason. This offer carries no news, so closing it stores nothing.
    if (std::optional<Offer> match = WayToMissingMatch(*m_ftueManager->GetOrderedLesson(lessonId))) {
        Show(*match);
    } else if (std::string reason; m_ftueManager->IsLessonLocked(lessonId, reason)) {
        m_screenManager->ShowMessage(reason);
    }
}

std::optional<FtueUnlockNotificationController::Offer> FtueUnlockNotificationController::WayToMissingMatch(
    const FtueLesson& lesson) const {
    std::string reason;
    // If the lesson is locked although the one before it is passed, a campaign match is what it
    // waits for. Keep the order of the tests: an unlocked lesson may be the first, for which
    // GetPreviousLesson returns null.
    if (!m_ftueManager->IsLessonLocked(lesson.FtueLessonId(), reason) ||
        !m_ftueManager->IsLessonComplete(m_ftueManager->GetPreviousLesson(lesson.FtueLessonId())->FtueLessonId())) {
        return std::nullopt;
    }
    return Offer{.text = Localisation::LocaliseFormat("NEW_FTUE_NEED_MORE_CAMPAIGN_PROGRESS", lesson.DisplayName()),
                 .location = GetTargetUnlockLocation(lesson.LessonData()->m_requiresCampaignRace)};
}

void FtueUnlockNotificationController::OnTryOpenLockedCampaignMatch(std::string reason) {
    if (!reason.empty()) {
        // With neither a location nor a lesson in the offer, a yes leads to the school without
        // naming a lesson.
        Show({.text = std::move(reason)});
    }
}

const LocationData* FtueUnlockNotificationController::GetTargetUnlockLocation(int matchIndex) const {
    const CampaignData& campaign = m_campaignList->DefaultCampaign();
    const LocationData* location = Numbers::GetLocationByMatchIdFromCampaign(campaign, matchIndex + 1);
    int place = campaign.FindLocationIndex(location);
    // While the match's location has no stored state, the one before it is the target: place 3
    // gives place 2. A place below 1 has none before it, so the location itself is returned.
    return place < 1 || m_matchHistoryService->GetLocationState(*location)
               ? location
               : campaign.Locations()[static_cast<size_t>(place - 1)];
}

// ---- The question

void FtueUnlockNotificationController::Show(Offer offer) {
    // Kept in a member because RefreshUI and the popup's callbacks read it after this function has
    // returned.
    m_shownOffer = std::move(offer);
    auto closed = [this] {
        // Runs after a yes too. Only the cleared news tells a yes from a refusal.
        if (!m_shownOffer.news.empty()) {
            PrefsOfPlayer::SetString(kDeclined, m_shownOffer.news);
        }
    };
    m_screenManager->Open<UIYesNoPopup>(this, nullptr, WhileAlive(this, closed));
}

void FtueUnlockNotificationController::RefreshUI(UIYesNoPopup& popup) {
    popup.SetDescriptionText(m_shownOffer.text);
    popup.SetYesButtonText(Localisation::Localise("NEW_FTUE_GO"));
    popup.SetNoButtonText(Localisation::Localise("NEW_FTUE_NOT_NOW"));
    popup.ClickedResult = WhileAlive(this, [this](bool yes) {
        if (yes) {
            m_shownOffer.news.clear();  // if the game is closed on the way there, the next run offers it again
            Accept(m_shownOffer, *m_ftueManager);
        }
    });
}

void FtueUnlockNotificationController::Accept(const Offer& offer, FtueManager& manager) {
    Route(UIEventCode::GameMode_RequestExit);  // comes first, because leaving a mode clears its NavigationData
    std::shared_ptr<GameModeEnum> mode =
        offer.location ? Assets::Get<GameModeEnum>(CampaignModeManager::kGameMode) : manager.GameModeEnum();
    // The target travels on the mode object itself, so it must be set before the request to enter
    // is routed.
    mode->NavigationData = offer.location ? Param(offer.location) : Param(offer.lesson);
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
}

}  // namespace gridlane
