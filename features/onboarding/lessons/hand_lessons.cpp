/*
 * Teaches on the garage screen how a hand is picked, why an upgraded car belongs in it and how to
 * read several requirements. The first two lessons share HandLesson, which empties the hand,
 * blocks card details while it runs and builds the drag steps. Their StepFor reads the hand from
 * the match engine each time, so a car taken out again is noticed. The requirements lesson instead
 * starts from events it listens to as soon as it is enabled.
 */
#include "features/onboarding/lessons/hand_lessons.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/flexible_criteria_data.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "features/card_care/notices/ui_not_eligible_popup.h"
#include "features/garage/filters/ui_card_filter_criteria.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/onboarding/guides/hand_screen.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

namespace {

// The garage also opens in other modes, in which there is no hand to fill.
bool IsPickingForMatch(ScreenBase& screen) {
    const auto* garage = screen.As<UIPickPlayerDeckScreen>();
    return garage && garage->CurrentMode() == PickPlayerDeckMode::PickingForMatch;
}

}  // namespace

void HandLesson::Start(int lessonOrder, bool isRepeat) {
    GuidedLesson::Start(lessonOrder, isRepeat);
    // The garage has to be the top screen by now, as the pointer is used at once. The lessons make
    // sure of it by checking the front screen before they call Begin.
    m_pickPlayerDeckScreen = m_screenManager->TopScreen().As<UIPickPlayerDeckScreen>();
    m_pickPlayerDeckScreen->SetDoBlockCardSelect(true);
    // An empty hand gives the steps a known start, since they go by the number of cards set.
    Route(UIEventCode::Hand_Clear);
}

void HandLesson::End() {
    GuidedLesson::End();
    // The pointer is cleared as it is read, so a further call of End doesn't touch the screen
    // again.
    if (Ref<UIPickPlayerDeckScreen> screen = std::exchange(m_pickPlayerDeckScreen, nullptr)) {
        screen->SetDoBlockCardSelect(false);
    }
}

GuidedLesson::Step HandLesson::Drag(std::string text, const CardRecord& card, int slot) const {
    // Folded before the search, so that the preview isn't in the way of the cell and the drag.
    FoldPreviewAway(*m_pickPlayerDeckScreen);
    Ref<SceneObject> cell = BringIntoView(*m_pickPlayerDeckScreen->CardDeckGrid(), card);
    if (!cell) {
        return Act::Wait;
    }
    return GuideStep{.text = std::move(text), .target = cell, .dropOn = HandCard(slot).Owner()};
}

// Reads the grid's data rather than its visible cells, so cars that need scrolling are found too.
// The order is that of the garage, and cells without a card are skipped.
CardRecordList HandLesson::CarsToPick() const {
    CardRecordList cars;
    GridItems columns = m_pickPlayerDeckScreen->CardDeckGrid()->GridDataSource();
    for (int index = 0; index < columns.Count(); ++index) {
        for (const Param& cell : columns[index].As<GridRow>()->cells) {
            std::shared_ptr<CardRecord> car = cell.Share<CardRecord>();
            if (car && car->EligableForPicking() && !m_matchEngine->PlayerHand()->HoldsCard(car)) {
                cars.push_back(car);
            }
        }
    }
    return cars;
}

// ---- The first hand

void FtueLessonCarSelection::OnInFront(ScreenBase& front) {
    if (IsPickingForMatch(front)) {
        const auto* match = m_matchEngine->SelectedMatch().As<const MatchData>();
        // Has to be set before Begin, because GuidedLesson::Start asks MayGoBack, which depends on
        // it.
        m_isAutoFillVariantLesson = FeatureSetManager::HandSelect() && match && match->IsCampaignMatch();
        Begin();
    }
}

void FtueLessonCarSelection::Start(int lessonOrder, bool isRepeat) {
    HandLesson::Start(lessonOrder, isRepeat);
    Listen({UIEventCode::OnHandNextButtonEnable}, &FtueLessonCarSelection::OnHandNextButtonEnable);
    Listen({UIEventCode::BottomBar_NextClicked}, &FtueLessonCarSelection::OnNextClicked);
}

void FtueLessonCarSelection::OnHandNextButtonEnable(const HandNextButtonEnableData& state) {
    const auto& [isInteractable, isRatingAllowed] = state;
    // The hand is ready only when the button can be pressed and the rating is allowed as well.
    m_isHandReady = isInteractable && isRatingAllowed;
}

void FtueLessonCarSelection::OnNextClicked() {
    // Closed here because End leaves a guide open if its step has an onTap and completion was
    // asked for. The message about the races is such a step.
    CloseGuide();
    Complete();
}

GuidedLesson::Step FtueLessonCarSelection::StepFor(ScreenBase& front) {
    if (!IsPickingForMatch(front)) {  // the player has gone back, or was told that they have no cars for a hand
        return Act::Complete;
    }
    if (m_isAutoFillVariantLesson && m_told == 0) {
        return Tell("GUIDE_HAND_RACES", LessonTarget::kMatchPreview, m_told);
    }
    // Comes before the fill and drag steps, so a hand that the player completes in their own way
    // leads straight to the go button.
    if (m_isHandReady) {
        return GuideStep{.text = "GUIDE_HAND_GO", .target = LessonTarget::kGoButton};
    }
    if (m_isAutoFillVariantLesson) {
        return GuideStep{.text = "GUIDE_HAND_FILL", .target = LessonTarget::kAutoFillButton};
    }
    return NextDrag();
}

/// Whoever begins with their two best cars finds no others that still fit into the limit. So each of these two takes no
/// more than its share of it.
GuidedLesson::Step FtueLessonCarSelection::NextDrag() const {
    const Hand& hand = *m_matchEngine->PlayerHand();
    int set = hand.NumCardsSet();
    int size = MatchHandSize(*m_matchEngine);
    CardRecordList cars = CarsToPick();
    // At most two drags are shown, or one for a hand of one. After that the player goes on alone
    // until the hand is ready. This also keeps the divisor below above zero and the list of cars
    // from being empty.
    if (set >= std::min(size, 2) || cars.empty()) {
        return Act::Wait;
    }
    int limit = MatchUtils::GetVisualTargetRQ(*m_matchEngine, *Game::Find<IPlayerLevelService>());
    // With a limit of 100 and five free places the share is 20. If the first car rates 18, the
    // second may take (100 - 18) / 4, which is 20 in whole numbers.
    int share = (limit - hand.TotalHandRating()) / (size - set);
    auto strongestThatFits = [share](const std::shared_ptr<CardRecord>& car) {
        int rating = car->CardData().HandRating();
        // Cars above the share get a negative value, so any that fits beats them. With a share of
        // 20, ratings of 15, 18 and 25 become 15, 18 and -25, and 18 wins. If none fits, the
        // weakest is chosen.
        return rating <= share ? rating : -rating;
    };
    int freeSlot = hand.GetCardRecord(0) ? 1 : 0;  // the first car may have been taken out again
    return Drag(set == 0 ? "GUIDE_HAND_FIRST" : "GUIDE_HAND_SECOND",
                **std::ranges::max_element(cars, {}, strongestThatFits), freeSlot);
}

// ---- An upgraded car

bool FtueLessonUK4::IsKillswitchLegal() const {
    return FeatureSetManager::FTUEIterations();
}

void FtueLessonUK4::OnInFront(ScreenBase& front) {
    const LocationData* location = m_matchEngine->SelectedLocation();
    const auto* match = m_matchEngine->SelectedMatch().As<const MatchData>();
    // The match is recognised by its names, so renaming the location or the match in the campaign
    // data would keep this lesson from starting.
    if (IsPickingForMatch(front) && location && location->m_name == "LOCATION_UK" && match &&
        match->m_name == "Match 4") {
        Begin();
    }
}

std::shared_ptr<CardRecord> FtueLessonUK4::UpgradedCard() const {
    CardRecordList cars = CarsToPick();
    // Cars without an upgrade go first, so the lesson's own car is found below only if it has one.
    // Otherwise the first one left in garage order is taken.
    std::erase_if(cars, [](const auto& car) { return !car->IsUpgraded(); });
    auto own = std::ranges::find(cars, &LessonData()->m_playerCards.front()->CardData(),
                                 [](const auto& car) { return &car->CardData(); });
    return own != cars.end() ? *own : cars.empty() ? nullptr : cars.front();
}

GuidedLesson::Step FtueLessonUK4::StepFor(ScreenBase& front) {
    if (!IsPickingForMatch(front)) {
        return WaitOrPutOff(front);
    }
    std::shared_ptr<CardRecord> card = UpgradedCard();
    // Covers both ends of the lesson: the drag was made, or there is no upgraded car to drag.
    // Either way it counts as completed.
    if (!card || m_matchEngine->PlayerHand()->NumCardsSet() > 0) {
        // Returned as a function because it ends the lesson, which StepFor mustn't do itself.
        // Holding `front` by reference works since Update runs the step at once.
        return [this, &front] {
            UnfoldPreview(front);
            Complete();
        };
    }
    return Drag("GUIDE_UPGRADED_DRAG", *card, 0);
}

// ---- Several requirements

void FtueLessonMultipleRequirements::EnableLesson() {
    GuidedLesson::EnableLesson();
    // Listened to from here and not from Start, because these events decide whether the lesson
    // begins at all.
    Listen({GameEventCode::Match_Start}, &FtueLessonMultipleRequirements::OnMatchStart);
    Listen({UIEventCode::Popup_Closed}, &FtueLessonMultipleRequirements::OnPopupClosed);
}

// An event comes before a ladder, and a ladder before a single match; the first one selected
// decides, even if it has no criteria. Two criteria give true, while one, or nothing selected,
// gives false.
bool FtueLessonMultipleRequirements::HasMoreThanOneRequirement() const {
    std::shared_ptr<FlexibleCriteriaData> criteria;
    if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        criteria = event->m_eventData.m_flexibleCriteria;
    } else if (std::shared_ptr<LadderGL> ladder = m_matchEngine->SelectedLadder()) {
        criteria = ladder->GetZoneFlexibleCriteria(ladder->CurrentZoneIndex());
    } else if (Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch()) {
        return match->EligibilityGroup() && match->EligibilityGroup()->Count() > 1;
    }
    return criteria && criteria->CriteriaCount() > 1;
}

void FtueLessonMultipleRequirements::OnMatchStart() {
    // The match has started, so the hand was accepted and the lesson is completed without being
    // shown.
    if (HasMoreThanOneRequirement()) {
        Complete();
    }
}

void FtueLessonMultipleRequirements::OnPopupClosed(PopupBase& popup) {
    // Waits for the refusal to be closed, so the guide doesn't compete with that popup. The garage
    // must be beneath it, as the steps take place there.
    if (popup.As<UINotEligiblePopup>() && m_screenManager->TopScreen().As<UIPickPlayerDeckScreen>() &&
        HasMoreThanOneRequirement()) {
        Begin();
    }
}

GuidedLesson::Step FtueLessonMultipleRequirements::StepFor(ScreenBase& front) {
    if (!front.As<UIPickPlayerDeckScreen>()) {
        return WaitOrPutOff(front);
    }
    FoldPreviewAway(front);
    Ref<SceneObject> list = GuideTarget(LessonTarget::kRequirementsList).Find();
    // Inactive entries are skipped, so a list that exists but is hidden still leads to the button
    // below.
    Ref<UICardFilterCriteria> first = list ? list->FindBelow<UICardFilterCriteria>(Inactive::Skip) : nullptr;
    if (!first) {
        return GuideStep{.text = "GUIDE_REQUIREMENTS_LIST", .target = LessonTarget::kRequiredButton};
    }
    // The tap is carried out by the lesson, which turns the switch over itself. The guide is
    // closed before Complete because its step has an onTap, and End would otherwise leave it open.
    auto flip = [this, first] {
        first->SetIsOn(!first->IsOn());
        CloseGuide();
        Complete();
    };
    return GuideStep{.text = "GUIDE_REQUIREMENTS_SWITCH",
                     .target = first->Owner().FindChild(LessonTarget::kRequirementSwitch),
                     .touch = GuideTouch::Frame,
                     .onTap = WhileAlive(this, flip)};
}

}  // namespace gridlane
