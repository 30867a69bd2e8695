/*
 * Decides when each feature lesson begins and what its guide shows next. OnInFront reacts to the
 * screen that has come to the front, by beginning the lesson or, where the player has already
 * reached the goal, by completing it. StepFor then turns the current screen into a guide step, a
 * wait, a postponement or completion. The multiplayer lesson has no steps and depends on another
 * lesson's completion instead.
 */
#include "features/onboarding/lessons/feature_lessons.h"

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/lesson_flags.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/i_crc_player_summary_popup.h"
#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/grids/ui_held_card_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/onboarding/ftue/ftue_campaign_controller.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/progression/achievements/screen/ui_achievements_screen.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(FtueLessonOnboardingCRC)

namespace {

/// Null for any other screen, and also while the garage shows "All cars" or the player picks a hand there.
UIPickPlayerDeckScreen* AsGarage(ScreenBase& screen) {
    auto* garage = screen.As<UIPickPlayerDeckScreen>();
    // The mode is checked as well as the type, because the same screen also serves for picking a
    // hand.
    bool isGarage = garage && garage->CurrentMode() == PickPlayerDeckMode::CardManagement;
    return isGarage && !garage->CardDeckGrid()->IsInAllCarsMode() ? garage : nullptr;
}

bool IsHomeOrSchool(ScreenBase& screen) {
    // The lesson list is recognised by the name of its scene object, so renaming that object would
    // stop lessons from beginning there.
    return screen.As<UIHomeScreen>() || screen.Owner().Name() == kLessonListScreen;
}

}  // namespace

// ---- The holding pool

void FtueLessonHoldingPool::OnInFront(ScreenBase& front) {
    // Popups are ruled out first, so the lesson doesn't begin on top of one. Outside the garage,
    // the button that leads there must be on the screen.
    if (!m_playerDeckService->HeldCards().empty() && !front.As<PopupBase>() &&
        (AsGarage(front) || GuideTarget(LessonTarget::kMyCarsButton).Find())) {
        Begin();
    }
}

void FtueLessonHoldingPool::Start(int lessonOrder, bool isRepeat) {
    GuidedLesson::Start(lessonOrder, isRepeat);
    // A repeated lesson has to explain the card from the beginning again.
    m_told = 0;
    Listen({UIEventCode::HeldCard_Keep}, &FtueLessonHoldingPool::OnKeep);
}

void FtueLessonHoldingPool::OnKeep() {
    // Keeping a card completes the lesson whichever step is on show, even if the player skipped
    // the explanations.
    CloseGuide();
    Complete();
}

GuidedLesson::Step FtueLessonHoldingPool::StepFor(ScreenBase& front) {
    // Checked before the screen, since without a held card there is nothing to lead to, wherever
    // the player is.
    if (m_playerDeckService->HeldCards().empty()) {
        return Act::PutOff;
    }
    if (const auto* pool = front.As<UIHeldCardsPopup>()) {
        return InPool(*pool);
    }
    UIPickPlayerDeckScreen* garage = AsGarage(front);
    if (!garage) {
        return LeadToGarage("GUIDE_HELD_GARAGE", front);
    }
    UICardDeckGrid& grid = *garage->CardDeckGrid();
    // The grid has to be back at its start before the guide points at the button. A progress of up
    // to 0.01 counts as there, so a tiny remainder doesn't start another scroll.
    if (grid.Progress() > 0.01f && !grid.IsScrollingToObject()) {
        grid.ScrollToObject({});
    }
    // Asked anew rather than in an else branch, so that a scroll begun just above is waited for
    // too.
    if (grid.IsScrollingToObject()) {
        return Act::Wait;
    }
    return GuideStep{.text = "GUIDE_HELD_POOL", .target = LessonTarget::kHeldCarsButton};
}

GuidedLesson::Step FtueLessonHoldingPool::InPool(const UIHeldCardsPopup& popup) {
    const auto& entries = popup.Owner().FindBelow<UIHeldCardGrid>(Inactive::Include)->GridEntriesUsed();
    // Takes the first entry that holds a card, as entries may hold other data. While there is
    // none, the step waits.
    auto entry =
        std::ranges::find_if(entries, [](const Ref<UIGridEntry>& any) { return any->DataObject().As<CardRecord>(); });
    if (entry == entries.end()) {
        return Act::Wait;
    }
    const SceneObject& card = (*entry)->Owner();
    // Values 0 to 2 select the three explanations, the first two of which frame the same part of
    // the card. Any other value leads to the keep button, and from there OnKeep completes the
    // lesson.
    switch (m_told) {
        case 0:
            return Tell("GUIDE_HELD_CARD", card.FindChild(LessonTarget::kHeldCardTop), m_told);
        case 1:
            return Tell("GUIDE_HELD_TIME", card.FindChild(LessonTarget::kHeldCardTop), m_told);
        case 2:
            return Tell("GUIDE_HELD_CHOICE", card.FindChild(LessonTarget::kHeldCardButtons), m_told);
        default:
            return GuideStep{.text = "GUIDE_HELD_KEEP", .target = card.FindChild(LessonTarget::kHeldCardKeepButton)};
    }
}

// ---- Achievements

bool FtueLessonOnboardingAchievements::IsKillswitchLegal() const {
    return FeatureSetManager::Achievements() && FeatureSetManager::FTUEAchievements();
}

void FtueLessonOnboardingAchievements::OnInFront(ScreenBase& front) {
    if (dynamic_cast<UIAchievementsScreen*>(&front)) {
        auto read = WhileAlive(this, [this] { CloseGuide(); });
        ShowGuide({.text = "GUIDE_ACHIEVEMENTS_WHAT", .touch = GuideTouch::Anywhere, .onTap = read});
        // Doesn't wait for the tap that closes the guide. It also counts when the player found the
        // screen without being led there.
        Complete();
    } else if (IsHomeOrSchool(front) && m_ftueManager->IsTutorialFlagLessonComplete(LessonFlag::kDragAndTwisty)) {
        Begin();
    }
}

GuidedLesson::Step FtueLessonOnboardingAchievements::StepFor(ScreenBase& front) {
    if (!IsHomeOrSchool(front)) {
        return WaitOrPutOff(front);
    }
    // Without that button the lesson is complete at once, or whatever waits for it would wait for ever.
    if (!GuideTarget(LessonTarget::kAchievementsButton).Find()) {
        return Act::Complete;
    }
    return GuideStep{.text = "GUIDE_ACHIEVEMENTS_OPEN", .target = LessonTarget::kAchievementsButton};
}

// ---- Tokens

bool FtueLessonOnboardingCRC::IsKillswitchLegal() const {
    return FeatureSetManager::CLIENT_FuseAndUpgradeTokens() && FeatureSetManager::FuseAndUpgradeTokens() &&
           FeatureSetManager::FTUECRC();
}

void FtueLessonOnboardingCRC::OnInFront(ScreenBase& front) {
    // Opening the summary is the goal, so the lesson completes here even if it never began. The
    // guide is closed before the info popup opens.
    if (dynamic_cast<ICRCPlayerSummaryPopup*>(&front)) {
        CloseGuide();
        m_screenManager->OpenPopup("CRCInfoPopup");
        Complete();
    } else if (front.As<UIHomeScreen>() && m_fuseAndUpgradeTokensService->HasTokens()) {
        Begin();
    }
}

GuidedLesson::Step FtueLessonOnboardingCRC::StepFor(ScreenBase& front) {
    if (!AsGarage(front)) {
        return LeadToGarage("GUIDE_TOKENS_GARAGE", front);
    }
    // The tokens may be gone by the time the player reaches the garage, although they were there
    // when the lesson began.
    if (!m_fuseAndUpgradeTokensService->HasTokens()) {
        return Act::PutOff;
    }
    return GuideStep{.text = "GUIDE_TOKENS_BUTTON", .target = LessonTarget::kTokensButton};
}

// ---- Events

void FtueLessonMultiplayerUnlocker::EnableLesson() {
    // Must come first: it clears the subscriptions, and would remove the one made below.
    FtueLesson::EnableLesson();
    Listen({GameEventCode::Ftue_LessonCompleted}, &FtueLessonMultiplayerUnlocker::CompleteIfDue);
    // The match may have been completed before this lesson was enabled, and then no further event
    // would announce it.
    CompleteIfDue();
}

void FtueLessonMultiplayerUnlocker::CompleteIfDue() {
    if (m_ftueManager->IsTutorialFlagLessonComplete(LessonFlag::kRarity)) {
        Complete();
    }
}

void FtueLessonMultiplayerUnlocker::End() {
    FtueLesson::End();
    // Being ended isn't enough: the story starts only if the manager counts the lesson as
    // complete.
    if (IsComplete()) {
        Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::EventsOnboarding);
    }
}

}  // namespace gridlane
