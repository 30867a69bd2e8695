/*
 * Runs lessons in which the player sets lent cards in a short match and is then paid. A lesson
 * begins when its match is selected or its pick screen comes to the front, and StepFor then
 * answers for the screen in front with a guide, a wait or an action. Leaving the exit screen
 * subscribes to the awards and then asks for completion. The awards open the pack, and the closed
 * pack leads to the summary. The later classes override single links of this chain and leave the
 * rest to FtueLessonSimpleMatch.
 */
#include "features/onboarding/lessons/match_lessons.h"

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_tile.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/onboarding/ftue/ftue_campaign_controller.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/ftue/ftue_tile_controllers.h"
#include "features/onboarding/ftue/ui_ftue_match_grid.h"
#include "features/onboarding/guides/hand_screen.h"
#include "foundation/log/debug_utils.h"
#include "match/prizes/event_reward_data.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_flipper.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

// ---- Any of them

void FtueLessonSimpleMatch::EnableLesson() {
    GuidedLesson::EnableLesson();
    Listen({GameEventCode::Ftue_MatchSelected}, &FtueLessonSimpleMatch::OnMatchSelected);
    Listen({UIEventCode::Card_Selected}, &FtueLessonSimpleMatch::OnCardSelected);
    Listen({UIEventCode::Screen_WillTransitionOut}, &FtueLessonSimpleMatch::OnScreenLeaving);
}

std::shared_ptr<FtueMatchData> FtueLessonSimpleMatch::Match() const {
    return m_ftueManager->GetMatchData(*LessonData());
}

// As gives null when the selected match is no FtueMatchData, so such a match fails before the ids
// are compared.
bool FtueLessonSimpleMatch::IsItsMatchSelected() const {
    const auto* match = m_matchEngine->SelectedMatch().As<const FtueMatchData>();
    return match && match->LessonId() == FtueLessonId();
}

void FtueLessonSimpleMatch::OnMatchSelected() {
    if (IsItsMatchSelected()) {
        Begin();
    }
}

/// Covers the case that another lesson was still running when the player tapped the tile.
void FtueLessonSimpleMatch::OnInFront(ScreenBase& front) {
    // OnMatchSelected checks the selection again, so the pick screen of another match does not
    // begin this lesson.
    if (front.As<UIQuickChallengeCardPickScreen>()) {
        OnMatchSelected();
    }
}

void FtueLessonSimpleMatch::Update() {
    // Sends on the tap that OnCardTapped has stored. The guide must close first, because
    // OnCardSelected would otherwise take the repeated event for a new tap under the guide and
    // store it again. The exchange empties m_selectedCard before the event goes out, so each
    // stored tap is sent once.
    if (m_selectedCard) {
        CloseGuide();
        Route(UIEventCode::Card_Selected, std::exchange(m_selectedCard, nullptr));
    }
    GuidedLesson::Update();
}

GuidedLesson::Step FtueLessonSimpleMatch::StepFor(ScreenBase& front) {
    // Without its own match, or back on the list of matches, the lesson has nothing to point at
    // and leaves it to WaitOrPutOff whether to go on.
    if (!IsItsMatchSelected() || front.As<UIPickMatchScreen>()) {
        return WaitOrPutOff(front);
    }
    const auto* screen = front.As<UIQuickChallengeCardPickScreen>();
    return screen ? NextDrag(*screen) : Act::Wait;
}

// Derives the next drag from what lies in the slots now, not from a counter, so it stays right if
// the player fills the slots in another order or takes a card back.
GuidedLesson::Step FtueLessonSimpleMatch::NextDrag(const UIQuickChallengeCardPickScreen& screen) const {
    const CardRecordList& cards = LessonData()->m_playerCards;
    size_t races = LessonData()->m_opponents.size();
    // Only as many slots count as there are opponents. Any further slot on the screen is ignored.
    auto slots = screen.QuickChallengeCardPickSlots() | std::views::take(races);
    auto slot = std::ranges::find_if(slots, [](const auto& any) { return !any->HasAttachedCardRecord(); });
    auto card = std::ranges::find_if(cards, [&slots](const auto& lent) {
        return std::ranges::none_of(slots, [&lent](const auto& any) { return any->AttachedCard() == lent; });
    });
    // Reached when the slots are full or no lent card is left over. With no opponents the view is
    // empty and the method also returns here, before races - 1 below could wrap around.
    if (slot == slots.end() || card == cards.end()) {
        return Act::Wait;
    }
    SceneObject& race = (*slot)->Owner();
    // With two races and the first slot filled by the first card, slot and card both have index 1:
    // the second text is shown and the second hand card is the one to drag. There must be a text
    // for each opponent, as at() throws otherwise. The hand is addressed by the index in
    // m_playerCards, so both need the same order.
    return GuideStep{.text = m_tutorialParts.at(static_cast<size_t>(slot - slots.begin())),
                     .target = HandCard(static_cast<int>(card - cards.begin())).Owner(),
                     .dropOn = race,
                     .dropPlace = race.FindChild("Content/Place"),
                     .keptInView = HandCard(static_cast<int>(races) - 1).Owner()};
}

void FtueLessonSimpleMatch::OnCardSelected(UICard& face) {
    // A tap without an open guide is left alone. That includes the event which Update sends on.
    if (IsGuideOpen()) {
        OnCardTapped(face);
    }
}

void FtueLessonSimpleMatch::OnCardTapped(UICard& face) {
    m_selectedCard = face;
}

void FtueLessonSimpleMatch::OnScreenLeaving(ScreenBase& screen) {
    // HasAskedToComplete keeps a second departure from the exit screen from asking again.
    if (screen.As<UIChallengeExitMatchScreen>() && IsItsMatchSelected() && !HasAskedToComplete()) {
        // Must come before Complete, so that the listener is in place when the awards arrive.
        AwaitPrizes();
        Complete();
    }
}

void FtueLessonSimpleMatch::AwaitPrizes() {
    Listen({GameEventCode::Network_FtueAwardsReceived}, &FtueLessonSimpleMatch::OnAwardsReceived);
}

void FtueLessonSimpleMatch::OnAwardsReceived(const Param& reward) {
    // The event also comes without EventRewardData. Then no panel opens, and OnNoAwards has to end
    // the lesson's chain instead.
    if (const auto* prizes = reward.As<EventRewardData>()) {
        OpenRewardsPanel(LessonData()->GetFirstCardPackReward(), prizes->m_cardPackCards,
                         WhileAlive(this, [this] { OnPackClosed(); }));
    } else {
        OnNoAwards();
    }
}

/// The popup may open after a new boot sync has replaced all lessons. Then this one has no match any more.
void FtueLessonSimpleMatch::OpenSummaryPopup() {
    std::shared_ptr<FtueMatchData> match = Match();
    if (!match) {
        return;
    }
    auto isMatch = [](const auto& lesson) { return !lesson->LessonData()->m_opponents.empty(); };
    const FtueManager::Lessons& lessons = m_ftueManager->OrderedLessons();
    // Counts the match lessons ahead of this one. Lessons without opponents get no number: if one
    // of those comes first and this lesson second, before is 0 and the tile shows number 1.
    auto before =
        std::count_if(lessons.begin(), std::ranges::find(lessons, this, &std::shared_ptr<FtueLesson>::get), isMatch);
    // Has to be set before the popup opens, because RefreshUI dereferences it. From here on
    // HasSummedUp is true.
    m_summaryTile =
        std::make_shared<FtuePickCampaignMatchController>(*m_ftueManager, match, static_cast<int>(before) + 1);
    m_screenManager->OpenPopup(m_summaryPopupName, this, nullptr, WhileAlive(this, [this] { NoteEndSeen(); }));
}

void FtueLessonSimpleMatch::RefreshUI(FtueLessonSummaryPopup& popup) {
    popup.SetFtueMatchData(*m_summaryTile);
}

// ---- Drag and twisty

void FtueLessonDragAndTwisty::EnableLesson() {
    FtueLessonSimpleMatch::EnableLesson();
    Listen({GameEventCode::Ftue_SetFtueSinglePlayerTile}, &FtueLessonDragAndTwisty::OnModeTileShown);
    Listen({UIEventCode::Screen_WillTransitionIn}, &FtueLessonDragAndTwisty::OnScreenComing);
}

void FtueLessonDragAndTwisty::OnInFront(ScreenBase& front) {
    // This lesson need not wait for its match to be selected, since it guides the player there
    // from the home screen.
    front.As<UIHomeScreen>() ? Begin() : FtueLessonSimpleMatch::OnInFront(front);
}

void FtueLessonDragAndTwisty::OnNoAwards() {
    NoteEndSeen();
    DebugUtils::LogError(
        this, Format("Received a null reward data for lesson DragAndTwisty when lesson was enabled:{0}", IsEnabled()));
}

void FtueLessonDragAndTwisty::OnModeTileShown(UISinglePlayerModeSelectTile& tile) {
    // Kept as the target for the guide on the mode selection screen, which StepFor can only point
    // at once this event has come.
    m_modeSelectTile = tile.Owner();
}

/// The list starts at the final prize and scrolls back to the first lesson, past all that lies ahead.
void FtueLessonDragAndTwisty::OnScreenComing(ScreenBase& screen) {
    const auto* list = screen.As<UIPickMatchScreen>();
    if (list && IsRunning() && !HasAskedToComplete() && m_ftueManager->CampaignController()) {
        m_ftueManager->CampaignController()->FocusLastElement();
        // A grid that has not been filled yet has no tiles to bring up to date after the jump to
        // the last element.
        if (list->MatchGrid()->HasBeenPopulated()) {
            list->MatchGrid()->DetectGridChanges(true);
        }
    }
}

GuidedLesson::Step FtueLessonDragAndTwisty::StepFor(ScreenBase& front) {
    // The greeting comes before any guide on the home screen. m_hasGreeted is set when the popup
    // is filled, not here.
    if (front.As<UIHomeScreen>() && !m_hasGreeted) {
        return [this] { m_screenManager->Open<CharacterMessagePopup>(this); };
    }
    if (front.As<UIHomeScreen>()) {
        return GuideStep{.text = "GUIDE_FIRST_MODES", .target = LessonTarget::kCampaignTile};
    }
    if (front.As<UISinglePlayerModeSelectScreen>()) {
        return GuideStep{.text = "GUIDE_FIRST_SCHOOL", .target = m_modeSelectTile};
    }
    const auto* list = front.As<UIPickMatchScreen>();
    // Null on any screen but the list of lessons, and the base class then decides.
    auto* grid = list ? list->MatchGrid().As<UIFtueMatchGrid>() : nullptr;
    if (!grid) {
        return FtueLessonSimpleMatch::StepFor(front);
    }
    // Scrolls back only when the list is away from its start, with a small tolerance. At a
    // progress of 0.5 the scroll is started, at 0.005 it is not. The second condition keeps a
    // running scroll from being started anew at each call.
    if (grid->Progress() > 0.01f && !grid->IsScrollingToObject()) {
        grid->ScrollToObjectData(*Match());
    }
    // The tile is still moving, so a guide must not point at it yet.
    if (grid->IsScrollingToObject()) {
        return Act::Wait;
    }
    return GuideStep{.text = "GUIDE_FIRST_LESSON", .target = grid->TileOf(*Match())};
}

void FtueLessonDragAndTwisty::RefreshUI(CharacterMessagePopup& popup) {
    m_hasGreeted = true;
    popup.SetupCharacterImage(CharacterMessagePopup::kMentorImage, ScreenImageFlags::Tutorial);
    popup.SetFixerText(Localisation::Localise("NEW_FTUE_FIRST_RIDE"));
    // A tap closes the popup. With the home screen in front again, StepFor goes on to the campaign
    // tile.
    popup.SetOnClickCallback(&PopupBase::ClosePopup);
}

// ---- Upgrades

GuidedLesson::Step FtueLessonUpgradePart1::StepFor(ScreenBase& front) {
    Step step = FtueLessonSimpleMatch::StepFor(front);
    // Once the prompt is dismissed, the drag stays but its text goes. A step that is a wait or an
    // action gives null here and passes through unchanged.
    if (auto* drag = std::get_if<GuideStep>(&step); drag && m_isInitialPromptDismissed) {
        drag->text.clear();
    }
    return step;
}

void FtueLessonUpgradePart1::OnCardTapped(UICard& face) {
    // The exchange returns the old value. The first tap finds false and only dismisses the text,
    // and the second finds true and is stored to open the card.
    if (std::exchange(m_isInitialPromptDismissed, true)) {
        FtueLessonSimpleMatch::OnCardTapped(face);
    }
}

void FtueLessonUpgradePart1::End() {
    FtueLessonSimpleMatch::End();
    // If the lesson ends without being complete, the button is switched on again.
    m_backButtonService->SetActive(!IsComplete());  // stays off after the lesson, because the second half follows
}

// ---- Ground clearance

GuidedLesson::Step FtueLessonGroundClearance::StepFor(ScreenBase& front) {
    // After the tour m_hasCompletedCardInfo is true, and a card's details that the player opens
    // later are left to the base class.
    if (auto* information = front.As<UICardInfoPopup>(); information && !m_hasCompletedCardInfo) {
        return TourOf(*information);
    }
    Step step = FtueLessonSimpleMatch::StepFor(front);
    const auto* drag = std::get_if<GuideStep>(&step);
    // The base class's drag serves as a source of targets: its dropOn is the race to talk about,
    // its target the card to tap. Without a drag there is nothing to point at, and after the tour
    // the drag itself is the right step.
    if (!drag || m_hasCompletedCardInfo) {
        return step;
    }
    return m_toldOnScreen == 0 ? Tell("GUIDE_CLEARANCE_BUMPS", drag->dropOn, m_toldOnScreen)
                               : GuideStep{.text = "GUIDE_CLEARANCE_CARD", .target = drag->target};
}

GuidedLesson::Step FtueLessonGroundClearance::TourOf(PopupBase& cardInformation) {
    Ref<UICardFlipper> card = cardInformation.Owner().FindBelow<UICardFlipper>(Inactive::Skip);
    // Comes before the counter, so a player who turns the card over again midway is asked to turn
    // it back and then continues where the tour stopped.
    if (card->IsCardFront()) {
        return GuideStep{.text = "GUIDE_CLEARANCE_TURN", .target = card->Owner()};
    }
    // The counter runs through 0 for the back as a whole and 1 for the row. At 2 both have been
    // told and the popup can close.
    if (m_toldOnCard < 2) {
        return m_toldOnCard == 0 ? Tell("GUIDE_CLEARANCE_BACK", card->Owner(), m_toldOnCard)
                                 : Tell("GUIDE_CLEARANCE_ROW", LessonTarget::kGroundClearanceRow, m_toldOnCard);
    }
    // Holds the popup by reference, so this step must run while the popup still exists.
    return [this, &cardInformation] {
        m_hasCompletedCardInfo = true;
        cardInformation.ClosePopup();
    };
}

}  // namespace gridlane
