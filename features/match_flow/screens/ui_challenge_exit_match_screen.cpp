#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"

#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "features/ads/rewards/rewarded_ad_manager.h"
#include "features/ads/screens/ui_rewarded_ad_popups.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/match_flow/rounds/ui_race_by_race.h"
#include "features/match_flow/rounds/ui_star_bar.h"
#include "foundation/text/letter_case.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match_resolver.h"
#include "match/prizes/match_prize_record.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(MatchResultStar)
DESCRIBED(UIChallengeExitMatchScreen)

namespace {
constexpr const char* kRecapPopup = "TutorialRecapPopup";
}

void MatchResultStar::Play() {
    m_animator->Play(kOnStateName);
    m_VFXObject->SetActive(true);
}

void UIChallengeExitMatchScreen::OnRefreshContent(const Param& parameter) {
    UIScreenWithTrack::OnRefreshContent(parameter);
    m_controller = ControllerOf<IUIChallengeExitMatchScreenController>(parameter);
    m_controller->RefreshUI(*this);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
}

void UIChallengeExitMatchScreen::OnWillTransitionIn() {
    UIScreenWithTrack::OnWillTransitionIn();
    Listen({UIEventCode::Match_SkipClicked}, &UIChallengeExitMatchScreen::OnFullscreenClick);
    Listen({GameEventCode::RewardedAd_FlowCompleted}, &UIChallengeExitMatchScreen::SwitchPrevScreen);
    PlaySound(m_winner == ChallengeWinner::Car2 ? SoundClipName::MatchLost : SoundClipName::MatchWon);
}

void UIChallengeExitMatchScreen::OnHasTransitionedIn() {
    UIScreenWithTrack::OnHasTransitionedIn();
    UnloadTrack();
    m_hasRewardedAdPopupBeenCalled = false;
    std::shared_ptr<MatchPrizeRecord> board = m_matchEngine->SelectedMatchPrizeRecord();
    if (board && board->m_recentBossCardPrize && m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch)) {
        m_interlude = StartRoutine(ShowBossPrize(board));
    } else if (IsTimeForRecap()) {
        m_interlude = StartRoutine(ShowRecap());
    }
}

void UIChallengeExitMatchScreen::OnWillTransitionOut() {
    UIScreenWithTrack::OnWillTransitionOut();
    StopRoutine(m_interlude);
    for (const Ref<MatchResultStar>& star : m_matchResultStars) {
        star->Stop();
    }
}

void UIChallengeExitMatchScreen::OnHasTransitionedOut() {
    UIScreenWithTrack::OnHasTransitionedOut();
    m_controller = nullptr;
}

void UIChallengeExitMatchScreen::OnDisableCallback() {
    UIScreenWithTrack::OnDisableCallback();
    for (const Ref<MatchResultStar>& star : m_matchResultStars) {
        star->ResetToOff();
    }
}

// ---- What it shows

void UIChallengeExitMatchScreen::SetupResult(const MatchResolver& score, int starsWon, const StarPoints& starPoints) {
    m_prizePickAllowed = false;
    SetActiveResultLabel(true);
    SetResultLabelText(score.Winner());
    SetStarsWon(starsWon);
    SetActiveNonClubEventInfoObject1(starPoints.has_value());
    SetActiveNonClubEventInfoObject2(starPoints.has_value());
    ShowWinOrRaces(score.Winner() == ChallengeWinner::Car1, starPoints.has_value());
    SetBarState(score.PlayerScore(), score.OpponentScore(), starPoints);
    SetActiveStarsProTipTitleLabel(starPoints.has_value());
    SetActiveStarsProTipLabel(starPoints.has_value());
    SetStarsProTipLabelText(StarsProTip(starPoints, m_starsWon));
    SetActiveNewLocationLabel(false);
}

void UIChallengeExitMatchScreen::ShowWinOrRaces(bool isWon, bool hasStars) {
    m_rays->SetActive(isWon);
    m_starsRoot->SetActive(isWon && hasStars);
    m_finishFlags->SetActive(isWon && !hasStars);
    m_raceByRace->Show(*m_matchEngine);
}

void UIChallengeExitMatchScreen::SetResultLabelText(ChallengeWinner winner) {
    auto show = [&](const char* key, const Color& colour) {
        m_winner = winner;
        m_resultLabel->SetText(Localisation::Localise(key));
        m_resultLabel->SetColor(colour);
    };
    if (winner == ChallengeWinner::Car1) {
        show("MATCH_RESULT_PLAYER_WON", kPlayerWonResultLabelColour);
    } else if (winner == ChallengeWinner::Car2) {
        show("MATCH_RESULT_PLAYER_LOST", kPlayerLostResultLabelColour);
    } else if (winner == ChallengeWinner::Draw) {
        show("MATCH_RESULT_DRAW", {1, 1, 1});
    }
}

void UIChallengeExitMatchScreen::SetActiveResultLabel(bool isActive) {
    UIUtils::SetGameObjectActive(m_resultLabel, isActive);
}

void UIChallengeExitMatchScreen::SetStarsWon(int stars) {
    m_starsWon = std::clamp(stars, 0, PlayerMatchState::kNumStarsPerMatch);
}

void UIChallengeExitMatchScreen::SetBarState(int playerScore, int opponentScore, const StarPoints& starPoints) {
    if (starPoints) {
        m_starBar->Show(*starPoints, playerScore - opponentScore);
    }
}

void UIChallengeExitMatchScreen::ResetStarBarState() {
    m_starBar->Empty();
}

void UIChallengeExitMatchScreen::SetActiveNonClubEventInfoObject1(bool isActive) {
    UIUtils::SetGameObjectActive(m_nonClubEventInfoObject1, isActive);
}

void UIChallengeExitMatchScreen::SetActiveNonClubEventInfoObject2(bool isActive) {
    UIUtils::SetGameObjectActive(m_nonClubEventInfoObject2, isActive);
}

void UIChallengeExitMatchScreen::SetActiveStarsProTipTitleLabel(bool isActive) {
    UIUtils::SetGameObjectActive(m_starsProTipTitle, isActive);
}

void UIChallengeExitMatchScreen::SetActiveStarsProTipLabel(bool isActive) {
    UIUtils::SetGameObjectActive(m_starsProTipLabel, isActive);
}

void UIChallengeExitMatchScreen::SetStarsProTipLabelText(const std::string& text) {
    UIUtils::SetText(m_starsProTipLabel, text);
}

void UIChallengeExitMatchScreen::SetActiveNewLocationLabel(bool isActive) {
    UIUtils::SetGameObjectActive(m_newLocationLabel, isActive);
}

void UIChallengeExitMatchScreen::SetNewLocationLabelText(const std::string& text) {
    UIUtils::SetText(m_newLocationLabel, text);
}

void UIChallengeExitMatchScreen::ShowNewLocation() {
    const LocationData* location = m_matchHistory->RecentUnlockedLocation();
    SetActiveNewLocationLabel(location != nullptr);
    if (location) {
        SetNewLocationLabelText(Localisation::LocaliseFormat("MATCH_EXIT_NEW_LOCATION", ToUpper(location->Name())));
    }
}

void UIChallengeExitMatchScreen::PlayStarAnimation(int starIndex) {
    if (starIndex >= 0 && starIndex < m_starsWon && starIndex < std::ssize(m_matchResultStars)) {
        m_matchResultStars[static_cast<size_t>(starIndex)]->Play();
        PlayStarSound(starIndex);
        Haptics::Play(HapticFeedback::MediumImpact);
    }
}

// ---- Popups that come by themselves

Routine UIChallengeExitMatchScreen::ShowBossPrize(std::shared_ptr<MatchPrizeRecord> board) {
    TutorialStory farewell = m_matchEngine->GetBossBeatenTutorialStoryForSelectedLocation();
    GUID match = m_matchEngine->SelectedMatch()->Guid();
    AWAIT(Until([this, farewell] {
        return !m_tutorialManager->IsStoryStarted(farewell) || m_tutorialManager->IsStoryCompleted(farewell);
    }));
    m_screenManager->Open<UICardAwardPopup>(std::make_shared<CardAwardPopupController>(
        *m_wishilistService, nullptr, std::exchange(board->m_recentBossCardPrize, nullptr), match));
}

bool UIChallengeExitMatchScreen::IsTimeForRecap() const {
    const auto* match = m_matchEngine->SelectedMatch().As<const MatchData>();
    if (!match || m_tutorialManager->IsStoryCompleted(TutorialStory::LocationBossUK1Beaten) ||
        (FeatureSetManager::NewFTUE() && m_ftueManager->IsUsingNewFtue())) {
        return false;
    }
    constexpr int kSecondMatch = 1;
    if (Game::CampaignList()->DefaultCampaign().Locations().at(0)->IndexOfMatch(match->Guid()) != kSecondMatch) {
        return false;
    }
    std::shared_ptr<PlayerMatchState> state = m_matchHistory->GetMatchState(*match);
    return state && state->m_attempts == 1;
}

Routine UIChallengeExitMatchScreen::ShowRecap() {
    AWAIT(Seconds(m_tutorialRecapPopupDelay));
    m_screenManager->OpenPopup(kRecapPopup);
}

// ---- Moving on

bool UIChallengeExitMatchScreen::MayBeLeft() const {
    return HasTransitionedIn() && m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch);
}

void UIChallengeExitMatchScreen::OnFullscreenClick() {
    if (m_interlude.IsRunning() || m_screenManager->IsAnyPopupLoadingOrActive() || !MayBeLeft()) {
        return;
    }
    Ref<RewardedAdManager> ads = Game::RewardedAdManager();
    if (m_hasRewardedAdPopupBeenCalled || m_prizePickAllowed || !ads || !ads->CanViewRewardedAd()) {
        SwitchPrevScreen();
        return;
    }
    m_hasRewardedAdPopupBeenCalled = true;
    m_screenManager->Open<UIRewardedAdPopup>(ads->AvailableCarForRewardedAdUpgrade(false));
}

void UIChallengeExitMatchScreen::SwitchPrevScreen() {
    if (MayBeLeft()) {
        m_controller->OnSwitchPrevScreen(*this);
    }
}

}  // namespace gridlane
