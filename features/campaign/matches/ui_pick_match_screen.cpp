/*
 * Runs the screen on which the player picks a match, in one of two modes. OnRefreshContent takes
 * the controller from the parameter, and from then on its presence decides who handles the
 * refresh, the end of the transition and the taps. Without one, the screen uses the match engine's
 * selected location, offers its own popups and goes on to the deck screen itself. A reminder about
 * prize picks spans two steps: it is opened after the transition, and its closing leads to the
 * award screen.
 */
#include "features/campaign/matches/ui_pick_match_screen.h"

#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/campaign/locations/ui_pick_location_screen.h"
#include "features/campaign/matches/ui_match.h"
#include "features/campaign/rate_us_popup_helper.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/prizes/match_prize_record.h"
#include "player/prefs_of_player.h"
#include "ui/framework/popup_base.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIPickMatchScreen)

bool UIPickMatchScreen::ReadyForTransitionIn() const {
    // Without a controller the grid stays empty, and there is nothing to wait for.
    return !m_controller || m_matchGrid->HasBeenPopulated();
}

void UIPickMatchScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // Assigned on each refresh, so a parameter without a controller switches the screen back to
    // its own behaviour.
    m_controller = parameter.As<IUIPickMatchScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    } else {
        // Drops the match chosen earlier, so none is selected until the player taps one.
        m_matchEngine->SetSelectedMatch(nullptr);
        ShowSurroundings(m_matchEngine->SelectedLocation());
    }
}

void UIPickMatchScreen::ShowSurroundings(const LocationData* location) {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_SetTitle, location ? location->Name() : "");
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
    m_prevScreen = m_screenManager->Get<UIPickLocationScreen>();
    // The backdrop is optional and the location may be null. In either case the picture is left as
    // it was, while the bars are still updated.
    if (m_backdrop && location) {
        m_backdrop->Setup(location->GetLocationImagePath() + "Backdrop", ScreenImageFlags::Panel);
    }
}

void UIPickMatchScreen::SetCompleteLabelActive(bool isActive) {
    UIUtils::SetGameObjectActive(m_completedMatchesPanel, isActive);
}

void UIPickMatchScreen::SetCompletedMatchesProgress(int completedMatchesCount, int totalMatchesCount) {
    UIUtils::SetText(m_completedMatchesCountText, completedMatchesCount);
    UIUtils::SetText(m_totalMatchesCountText, totalMatchesCount);
    // The casts keep the fraction: 3 of 12 fills 0.25 of the bar, where integer division would
    // give 0. A total of 0 is raised to 1, so an empty location shows an empty bar instead of
    // dividing by zero.
    UIUtils::SetImageFillAmount(m_progressBarImage, static_cast<float>(completedMatchesCount) /
                                                        static_cast<float>(std::max(totalMatchesCount, 1)));
}

void UIPickMatchScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Popup_Closed}, &UIPickMatchScreen::OnPopupClosed);
    Listen({UIEventCode::Match_Selected}, &UIPickMatchScreen::OnMatchSelected);
}

void UIPickMatchScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // The screen's own popups are tried in order and the first that opens ends the search, so at
    // most one of the three is attempted successfully per transition.
    if (m_controller) {
        m_controller->OnHasTransitionedIn(*this);
    } else if (!TryShowTutorialLockedBoxPopup() && !TryShowOutstandingPrizePicksPopup()) {
        TryShowRateUsPrompt();
    }
}

void UIPickMatchScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    if (m_doDisableObjectOnTransOut) {
        Owner().SetActive(false);
    }
}

void UIPickMatchScreen::OnMatchSelected(const Param& parameter) {
    const auto* tile = parameter.As<UIMatch>();
    // The parameter may be a tile or the match itself. A tile without a match passes the check
    // below and is ignored silently. Only a parameter that is neither gets logged.
    const ISinglePlayerMatchData* match = tile ? tile->MatchData() : parameter.As<const ISinglePlayerMatchData>();
    if (!tile && !match) {
        DebugUtils::LogError(this, "UIPickMatchScreen:OnMatchSelected expected to receive a UIMatch or MatchData!");
    } else if (match && m_controller) {
        m_controller->OnMatchSelected(*this, *match);
    } else if (match) {
        // The match is selected before the deck screen is shown, so that screen can already find
        // it in the engine.
        m_matchEngine->SetSelectedMatch(match);
        m_screenManager->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::PickingForMatch);
    }
}

void UIPickMatchScreen::OnMatchTypeClicked(int matchTypeIndex) {
    if (m_controller) {
        m_controller->OnMatchTypeClicked(*this, matchTypeIndex);
    } else {
        m_matchEngine->SetMatchResolver(matchTypeIndex);
    }
}

// ---- Without a controller

bool UIPickMatchScreen::TryShowTutorialLockedBoxPopup() {
    constexpr const char* kShown = "TutorialLockedBoxShown";
    // Once the key exists the offer isn't even looked up, and the empty parameter ends the method.
    Param offer = PrefsOfPlayer::HasKey(kShown) ? Param() : m_offers->FindAvailableOffer("Tutorial_Locked_Box");
    if (!offer) {
        return false;
    }
    m_screenManager->OpenPopup("TutorialLockedBoxPopup", offer);
    // Written only after an offer was found. If there was none, the next transition tries again.
    PrefsOfPlayer::SetInt(kShown, 1);
    return true;
}

bool UIPickMatchScreen::TryShowOutstandingPrizePicksPopup() {
    // Stored in a member because the picks are needed again when the reminder closes. A new search
    // replaces the earlier result, including with nothing.
    m_outstandingPrizePicks = OutstandingPrizePicks::In(m_matchEngine->SelectedLocation(), *m_prizes);
    if (m_outstandingPrizePicks) {
        m_screenManager->OpenPopup(
            "MessagePopup", m_outstandingPrizePicks->reminder,
            WhileAlive(this, [this](PopupBase& popup) { m_outstandingPrizePicksMessagePopup = popup; }));
    }
    return m_outstandingPrizePicks.has_value();
}

void UIPickMatchScreen::OnPopupClosed(PopupBase& popup) {
    // Other popups close while this screen listens too, so the closed one is compared by address
    // with the reminder. Until the callback has supplied the reminder, closings are ignored.
    if (!m_controller && m_outstandingPrizePicks && m_outstandingPrizePicksMessagePopup &&
        &popup == m_outstandingPrizePicksMessagePopup.Get()) {
        // The picks are moved out and the member emptied before the next screen is shown, so a
        // second closing event can't open the award screen again.
        OutstandingPrizePicks picks = *std::exchange(m_outstandingPrizePicks, std::nullopt);
        m_outstandingPrizePicksMessagePopup = nullptr;
        m_matchEngine->SetSelectedMatch(picks.match);
        m_screenManager->Show<UICardAwardScreen>(picks.board);
    }
}

void UIPickMatchScreen::TryShowRateUsPrompt() const {
    // Both conditions must hold: enough matches won in total, and a card awarded in this session.
    if (m_history->GetTotalNumLocationMatchesWon() >= RateUsPopupHelper::kFirstMatchesWon &&
        m_deck->AwardedCardThisSession()) {
        RateUsPopupHelper(*m_screenManager).TryShowOnlyPopup();
    }
}

}  // namespace gridlane
