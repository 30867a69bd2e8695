/*
 * Shows one ladder and hands each click to its controller, which in turn writes texts, pictures
 * and panels through the setters. The controller arrives as the parameter of a refresh, and only
 * then is the screen filled. Transition and update callbacks can come without one, so they check
 * for it.
 */
#include "features/ladders/rungs/ui_dungeon_ladder_match_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/ladders/rungs/dungeon_ladder_match_screen_controller.h"
#include "features/prizes/ui_ladder_prizes.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/lists/quick_grid_scroller.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIDungeonLadderMatchScreen)

void UIDungeonLadderMatchScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // A parameter of another kind leaves the present controller and content as they are.
    if (auto controller = parameter.Share<DungeonLadderMatchScreenController>()) {
        m_controller = controller;
        SetLastParameter(parameter);  // also if the controller has come by a refresh
        // Set anew for each controller, and bound to its lifetime, so that the scroller doesn't
        // call one that has gone.
        m_quickScroller->SetUponSkipToIndexCallback(
            WhileAlive(controller.get(), &DungeonLadderMatchScreenController::OnQuickScrollerJump));
        controller->OnRefreshContent(*this);
    }
}

void UIDungeonLadderMatchScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Card_Selected}, &UIDungeonLadderMatchScreen::OnCardSelected);
}

void UIDungeonLadderMatchScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    if (m_controller) {
        // A controller that comes when the screen is already in gets no call from here, and starts
        // its greeting from its own OnRefreshContent.
        m_controller->Greet();
    }
}

void UIDungeonLadderMatchScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    if (m_controller) {
        m_controller->OnUpdate();
    }
}

// ---- What it shows

void UIDungeonLadderMatchScreen::SetBackdrop(const std::string& imageName) {
    m_backdrop->Setup(imageName, ScreenImageFlags::Panel);
}

void UIDungeonLadderMatchScreen::SetButtonStatus(LadderViewMode mode) {
    // In the full view both panels below are switched off as well, since neither mode matches.
    m_viewButtons->SetActive(mode != LadderViewMode::Full);
    m_onRequirementsButtonPanel->SetActive(mode == LadderViewMode::Requirements);
    m_onRewardsButtonPanel->SetActive(mode == LadderViewMode::Rewards);
}

void UIDungeonLadderMatchScreen::SetCardPackData(const std::shared_ptr<CardPackData>& pack) {
    m_upsellPanel->SetActive(pack != nullptr);
    // Without a pack the view keeps its old content, which the hidden panel covers.
    if (pack) {
        m_cardPack->Setup(pack);
    }
}

void UIDungeonLadderMatchScreen::SetFinalLadderPrize(const LadderPrize* prize, int timesWon, int roundsToGo) {
    m_finalPrizePanel->SetActive(prize != nullptr);
    m_finalPrize->DisplayPrize(prize);
    m_multiplePrizesClaimedAndRemainingPanel->Setup(prize ? prize->MaxClaims() : 0, timesWon);
    // The count comes in without negative numbers: 0 means the top prize's rung is beaten, 1 has a
    // text of its own, and 3 is put into the general text.
    const char* key = roundsToGo < 1    ? "LADDER_TOP_PRIZE_WON"
                      : roundsToGo == 1 ? "LADDER_ONE_ROUND_TO_GO"
                                        : "LADDER_ROUNDS_TO_GO";
    m_roundsToTopPrizeText->SetText(Localisation::LocaliseFormat(key, roundsToGo));
}

void UIDungeonLadderMatchScreen::SetAttemptsCounter(int attempts, int maximum) {
    m_attemptsCounter->SetText(Format("{0}/{1}", attempts, maximum));
    // With 2 attempts of 3 and five signs, the first two are lit, the third is dim and the last
    // two are hidden. The index moves on only in the second statement, so both look at the same
    // sign.
    for (int index = 0; const Ref<Image>& sign : m_attemptSigns) {
        sign->Owner().SetActive(index < maximum);
        sign->SetColor(index++ < attempts ? Look::kLink : Look::kLine);
    }
}

// ---- What the player does

void UIDungeonLadderMatchScreen::OnCardSelected(UICard& face) {
    PlaySound(SoundClipName::ButtonForward);
    m_screenManager->Open<UICardInfoPopup>(&face);
}

void UIDungeonLadderMatchScreen::OnUpsellOfferButtonClicked() {
    m_controller->ProcessOnUpsellOfferButtonClicked();
}

void UIDungeonLadderMatchScreen::OnRequirementsButtonPressed() {
    // The mode isn't stored here. The controller keeps it and calls SetButtonStatus, so buttons
    // and tiles change together.
    m_controller->SetGridEntryViewModes(LadderViewMode::Requirements);
}

void UIDungeonLadderMatchScreen::OnRewardsButtonPressed() {
    m_controller->SetGridEntryViewModes(LadderViewMode::Rewards);
}

void UIDungeonLadderMatchScreen::OnPlayHighlightedRoundClicked() {
    m_controller->OnPlayHighlightedRoundClicked();
}

}  // namespace gridlane
