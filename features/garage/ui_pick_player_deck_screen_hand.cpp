// How the player fills the hand in the garage, and what happens when they go on with it.
#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/hand_check.h"
#include "features/garage/random_hand.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/match_screen_controllers.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

// ---- The hand that the mode remembers

void UIPickPlayerDeckScreen::RestoreHand() {
    // Until the SecondMatch story is completed, this leaves the slots as they are.
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        StartRoutine(DelayedRecoverHandFromEventHandMemory());
    }
}

// Waits frame by frame until the grid has its cards, and asks the controller for its hand only
// then, so that the latest state of it is read. Without a controller, DoRestoreHand gets an empty
// list and sends null to the slots.
Routine UIPickPlayerDeckScreen::DelayedRecoverHandFromEventHandMemory() {
    while (!m_cardDeckGrid->HasBeenPopulated()) {
        AWAIT(NextFrame);
    }
    DoRestoreHand(m_controller ? m_controller->GetCurrentHand() : CardRecordList());
}

void UIPickPlayerDeckScreen::DoRestoreHand(CardRecordList hand) const {
    // Brings the list to exactly one entry per slot. Missing entries become null, so hand[slot]
    // below is valid for a short or empty list too.
    hand.resize(Hand::k_maxHandSize);
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        // If the match takes 3 cards, slots 0 to 2 get their card or null. The slots from 3 on get
        // null and are disabled, even if the remembered hand is longer.
        bool hasRace = slot < MatchHandSize(*m_matchEngine);
        Route(UIEventCode::Hand_SetWithCard, HandSetWithCardData{.cardRecord = hasRace ? hand[slot] : nullptr,
                                                                 .slot = slot,
                                                                 .notifyCleared = false,
                                                                 .isDisabled = !hasRace,
                                                                 .showDisabledContent = {}});
    }
}

// ---- Filling the hand without dragging

void UIPickPlayerDeckScreen::OnCardAddToHand(UICard& card) {
    if (card.CardRecord()) {
        PlaySound(SoundClipName::PlaceCard);
        Route(UIEventCode::Hand_SetWithCard, card.CardRecord());
    }
}

void UIPickPlayerDeckScreen::OnCardRemoveFromHand(UICard& card) {
    if (card.CardRecord()) {
        Route(UIEventCode::Hand_ClearCard, card.CardRecord());
    }
}

void UIPickPlayerDeckScreen::OnHandSelected(UIHand& hand) {
    CardRecordList cards;
    for (const Ref<UIHandCard>& slot : hand.HandCards()) {
        const std::shared_ptr<CardRecord>& shown = slot->Card()->CardRecord();
        // An empty slot adds null instead of being skipped, so that the cards keep their
        // positions: with slots 0 and 2 filled, the list begins with card, null, card. The cards
        // are looked up by Guid, so the hand gets the deck service's record for each.
        cards.push_back(shown ? m_playerDeck->GetKeptCard(shown->Guid()) : nullptr);
    }
    Route(UIEventCode::Hand_SetWithCards, cards);
}

void UIPickPlayerDeckScreen::SetRandomHandRequestCallback(std::function<void()> callback) {
    m_randomHandCallback = std::move(callback);
}

void UIPickPlayerDeckScreen::OnRandomHandClicked() {
    // The stored callback counts only while HandSelect is on. Otherwise, or if no callback was
    // set, the hand is chosen by the player's level.
    if (m_randomHandCallback && FeatureSetManager::HandSelect()) {
        m_randomHandCallback();
        return;
    }
    SetRandomHand(m_playerLevel->Level());
}

// ---- Going on with the hand

void UIPickPlayerDeckScreen::OnBottomBarNextClicked() {
    // StoryExplains matches neither branch. JudgeHand has then already started a story, so there
    // is no sound here, and the hand isn't passed on.
    Verdict verdict = JudgeHand();
    if (verdict == Verdict::MayPlay) {
        PlaySound(SoundClipName::ButtonGo);
        HandValidated();
    } else if (verdict == Verdict::Refused) {
        Route(UIEventCode::BottomBar_ShowHandNextButton, true);
        PlaySound(SoundClipName::ButtonGoLocked);
    }
}

/// If something is wrong with the hand, it tells the player the first reason.
UIPickPlayerDeckScreen::Verdict UIPickPlayerDeckScreen::JudgeHand() {
    // A V2 controller judges alone, and none of the checks below run. Without a controller the
    // cast gives null, and they do.
    if (auto* judge = dynamic_cast<IUIPickPlayerDeckScreenControllerV2*>(m_controller.get())) {
        return judge->CanPlayMatch(*this) ? Verdict::MayPlay : Verdict::Refused;
    }

    HandCheck check(*m_matchEngine, m_playerLevel->Level());
    std::string reason = check.WhyIncomplete();
    if (reason.empty()) {
        reason = check.WhyRepetitive();
    }
    if (reason.empty() && !check.IsRatingAllowed()) {
        // As long as this story isn't completed, a rating that isn't allowed starts it in place of
        // a message. Afterwards the reason is put into words.
        if (!m_tutorialManager->IsStoryCompleted(TutorialStory::FirstTimeRaceQuotaExceeded)) {
            Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, TutorialStory::FirstTimeRaceQuotaExceeded);
            return Verdict::StoryExplains;
        }
        reason = check.WhatTheMatchAsksOfTheRating();
        if (reason.empty() && !m_controller) {  // a controller has its own limits
            reason = check.WhatTheLevelAllows();
        }
    }
    if (reason.empty()) {
        reason = check.WhyUnfitToRace();
    }
    if (!reason.empty()) {
        m_screenManager->ShowMessage(reason);
        return Verdict::Refused;
    }

    // Reached only by a hand that none of the checks above has refused. The requirements of the
    // match are shown through their own helper instead of `reason`, and the verdict rests on this
    // list alone.
    MatchEligibilityList failed = check.FailedRequirements();
    MatchEligibilityUtils::ShowDefaultNotEligibleReason(
        failed, *m_screenManager, *m_localisationService,
        WhileAlive(this, [this](PopupBase& popup) { m_eligibilityPromptPopup = &popup; }));
    return failed.empty() ? Verdict::MayPlay : Verdict::Refused;
}

// Does nothing without a controller. A derived screen can override it to go on in another way.
void UIPickPlayerDeckScreen::HandValidated() {
    if (m_controller) {
        m_controller->OnHandValidate(*this);
    }
}

/// If the match asks for upgraded cards, this is the moment to teach upgrades.
void UIPickPlayerDeckScreen::OnEligibilityPopupClosed() {
    m_eligibilityPromptPopup = nullptr;
    Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch();
    std::shared_ptr<MatchEligibilityGroup> requirements = match ? match->EligibilityGroup() : nullptr;
    // Looks at the requirements of the selected match, not just at those that the hand failed. No
    // match and no group both count as no requirements. The analytics event goes out only along
    // with the story, so no longer once that is completed.
    if (requirements && std::ranges::any_of(*requirements, &MatchEligibility::IsUpgraded) &&
        !m_tutorialManager->IsStoryCompleted(TutorialStory::FirstUpgradeCard)) {
        Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, TutorialStory::FirstUpgradeCard);
        Route(AnalyticsEventCode::Flow_UpgradingStart);
    }
}

}  // namespace gridlane
