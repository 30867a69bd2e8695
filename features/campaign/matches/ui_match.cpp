/*
 * Draws a match tile and forwards its taps. Setup stores the controller and has it call the
 * setters; Clear drops it and empties the pictures, so the tile can be set up again. Without a
 * controller, a tap routes the tile itself as Match_Selected, under the same tutorial condition
 * that the campaign controller applies. The button over a locked tile runs a separate callback.
 */
#include "features/campaign/matches/ui_match.h"

#include "cards/tables/card_tier_list.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/campaign/matches/weather_sprites.h"
#include "match/eligibility/match_eligibility.h"
#include "match/prizes/match_prize_record.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIMatch)

namespace {

const Color kWhite(1, 1, 1);
const Color kBlack(0, 0, 0);

}  // namespace

void UIMatch::AwakeCallback() {
    UIElement::AwakeCallback();
    SetHighlightPanelActive(false);
}

void UIMatch::Setup(IUIMatchController& controller) {
    m_controller = controller;
    controller.RefreshUI(*this);
}

void UIMatch::Clear() {
    m_controller = nullptr;
    // Stopped before the pictures are cleared, so that a load still running can't put one back.
    StopAllRoutines();
    m_matchImage->Clear();
    m_opponentCarImage->Clear();
}

void UIMatch::OnClicked() {
    if (m_controller) {
        m_controller->OnClicked(*this);
    } else if (m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        Haptics::Play(HapticFeedback::LightImpact);
        Route(UIEventCode::Match_Selected, this);
    }
}

void UIMatch::OnLockedButtonClicked() {
    // Calling an empty std::function would throw, and the callback is empty until someone sets it.
    if (m_lockedButtonClick) {
        m_lockedButtonClick();
    }
}

void UIMatch::SetMatchImage(const std::string& path, const std::string& fallback) {
    // A slower load of the previous picture could otherwise finish last and replace the new one.
    StopAllRoutines();
    if (path.empty()) {
        m_matchImage->Clear();
    } else {
        StartRoutine(UIUtils::LoadImageAsync(m_matchImage, path, fallback));
    }
}

void UIMatch::SetLockedStarsText(int achieved, int required) {
    UIUtils::SetText(m_lockedStarsAchievedLabel, achieved);
    // For 4 of 9, the two labels read "4" and "/9".
    UIUtils::SetText(m_lockedStarsRequiredLabel, Format("/{0}", required));
}

void UIMatch::SetStarsIndicator(int stars) {
    // The number becomes part of the state's name, so 2 plays "Stars2". Numbers out of range leave
    // the indicator as it is.
    if (stars >= 0 && stars <= PlayerMatchState::kNumStarsPerMatch) {
        m_starsIndicator->Play(Format("Stars{0}", stars));
    }
}

void UIMatch::SetWeather(WeatherType weather) {
    ShowWeather(weather, m_weatherIcon, m_weatherOverlay);
}

void UIMatch::SetPrizeIndicators(const MatchPrizeRecord& board) {
    for (const PrizeIndicator& indicator : m_prizeIndicators) {
        // Counts claimed entries too: this decides whether the icon is shown at all, while isLeft
        // decides whether it is faint.
        bool hasAny =
            std::ranges::count(board.PrizeEntries(), indicator.m_prizeType, &PrizeEntryRecord::m_prizeType) > 0;
        bool isLeft = board.HasUnclaimedPrizesOfType(indicator.m_prizeType);
        if (indicator.m_prizeType == PrizeType::Card) {
            int tier = board.GetHighestUnclaimedCardPrizeTier();
            // The icon takes the colour of the best card still to be won; tier 1 and below stay
            // white.
            indicator.m_image->SetColor(tier > 1 ? Color(CardTierData::TierToRarityColor32(tier)) : kWhite);
        }
        indicator.m_image->SetAlpha(isLeft ? PrizeIndicator::kPrizeAvailableAlpha
                                           : PrizeIndicator::kPrizeNotAvailableAlpha);
        indicator.m_tick->SetActive(!isLeft);
        // The tick's parent is switched, because the tick itself already tells whether the prizes
        // are gone.
        indicator.m_tick->Parent()->SetActive(hasAny);
    }
}

void UIMatch::SetPrizeCountLabel(int claimed, int total) {
    UIUtils::SetText(m_prizeCountLabel, Format("{0}/{1}", claimed, total));
}

void UIMatch::SetEligibility(const MatchEligibilityGroup* requirements) {
    // Only requirement 0 is looked at. Without it the match is open, which counts as met.
    std::shared_ptr<MatchEligibility> first = requirements ? requirements->GetEligiblity(0) : nullptr;
    // Tested against all the cards the player keeps, not against a chosen hand.
    m_matchEligibilityMet = !first || first->IsEligible(m_playerDeckService->KeptCards()).isEligible;
    UIUtils::SetSprite(m_eligibilityIcon, m_matchEligibilityMet ? m_isEligibleSprite : m_notEligibleSprite);
    UIUtils::SetText(m_eligibilityLabel, first ? Format("{0} x {1}", first->DisplayName(), first->CardsRequiredCount())
                                               : Localisation::Localise("ENTRANCE_RULE_OPEN_MATCH"));
    // An unmet requirement is black on the background that the next line switches on; a met one is
    // white without it.
    UIUtils::SetTextColour(m_eligibilityLabel, m_matchEligibilityMet ? kWhite : kBlack);
    UIUtils::SetGameObjectActive(m_eligibilityLabelBG, !m_matchEligibilityMet);
}

void UIMatch::SetButtonInteractable(bool isInteractable) {
    UIUtils::SetButtonInteractable(m_button, isInteractable);
    UIUtils::SetGameObjectActive(m_lockedPanelObject, !isInteractable);
}

void UIMatch::ResetButtonState() {
    // Going through the disabled state is what resets the button, and it ends enabled whatever it
    // was before.
    m_button->SetEnabled(false);
    m_button->SetEnabled(true);
}

}  // namespace gridlane
