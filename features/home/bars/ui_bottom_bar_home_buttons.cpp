/*
 * Sends the home bar's clicks on as events and keeps its counts, dots and store picture up to
 * date. A click handler checks whether leaving is allowed where that matters, then calls Press.
 * Refreshing picks the picture, the first transition in sets up the buttons once, and
 * UpdateCallback polls the deck service, the card table and the milestones feature every frame.
 * Each polled value is compared with the one last shown, so a widget is touched when something has
 * changed.
 */
#include "features/home/bars/ui_bottom_bar_home_buttons.h"

#include "cards/card_list.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/hand_mode.h"
#include "engine/assets/object_template.h"
#include "engine/core/while_alive.h"
#include "engine/program/random.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIBottomBarHomeButtons)

namespace {

void Press(EnumValue code, const Param& parameter = {}) {
    Haptics::Play(HapticFeedback::SelectionChange);
    Route(code, parameter);
}

/// Makes the dot follow the event. A dot that isn't active stays hidden.
void SetUpDot(const Ref<UIDotNotificationsElement>& dot, bool isActive, UIEventCode code) {
    if (!dot) {
        return;
    }
    dot->SetActiveStatus(isActive);
    if (isActive) {
        dot->SetEventCodeListener(code);
    }
}

// The caller keeps the number last shown. Starting from -1, a count of 0 still differs and is
// written as "0"; after that an equal count leaves the text alone. Without a label the kept number
// doesn't change.
void ShowCount(const Ref<Label>& label, size_t count, int& shown) {
    if (label && static_cast<int>(count) != shown) {
        shown = static_cast<int>(count);
        label->SetText(std::to_string(shown));
    }
}

}  // namespace

void UIBottomBarHomeButtons::OnRefreshContent(const Param& parameter) {
    UIBottomBar::OnRefreshContent(parameter);
    ShowRandomStoreSprite();
    // A refresh can come again after the shimmer exists, and a second one must not be put on the
    // button.
    if (!m_cardPackStoreButtonShimmerObject) {
        LoadCardPackStoreShimmer();
    }
    UpdateButtonLabels();
}

void UIBottomBarHomeButtons::OnWillTransitionIn() {
    UIBottomBar::OnWillTransitionIn();
    // The exchange returns the old flag and sets it in one step, so later transitions skip the
    // setup.
    if (!std::exchange(m_isInitiallyConfigured, true)) {
        SetupForKillSwitchSettings();
    }
}

void UIBottomBarHomeButtons::OnWillTransitionOut() {
    UIBottomBar::OnWillTransitionOut();
    StopAllRoutines();
}

void UIBottomBarHomeButtons::OnDestroyCallback() {
    UIBottomBar::OnDestroyCallback();
    if (m_cardPackStoreButtonShimmerObject) {
        m_cardPackStoreButtonShimmerObject->Destroy();
    }
}

void UIBottomBarHomeButtons::SetupForKillSwitchSettings() {
    if (m_myCarsButtonDotNotificationElement) {
        m_myCarsButtonDotNotificationElement->SetActiveStatus(true);
        // Back to -1, a value no count can have, so that ShowWaitingCards passes its number to the
        // newly activated dot even if it is 0.
        m_waitingCards = -1;
    }
    UIUtils::SetGameObjectActive(m_dailyRewardsButton, false);
    UIUtils::SetGameObjectActive(m_noticeboardScreenButton, true);
    SetUpDot(m_noticeboardButtonDotNotificationElement, true, UIEventCode::Inbox_SetNotificationCount);
    SetUpDot(m_storeButtonDotNotificationElement, FeatureSetManager::UpdatedStore(),
             UIEventCode::BottomBar_RefreshStoreButtonNotificationDot);
}

// ---- The buttons

bool UIBottomBarHomeButtons::HasSettled() const {
    return !m_screenManager->IsScreenOrPopupTransitioning();
}

bool UIBottomBarHomeButtons::MayLeave() const {
    return m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) && HasSettled();
}

void UIBottomBarHomeButtons::OnClubsClicked() {
    Press(UIEventCode::BottomBar_ClubsClicked);
}

void UIBottomBarHomeButtons::OnTradingClicked() {
    Press(UIEventCode::BottomBar_TradingClicked);
}

void UIBottomBarHomeButtons::OnAllCarsClicked() {
    Press(UIEventCode::BottomBar_AllCarsClicked);
}

void UIBottomBarHomeButtons::OnMyCarsClicked() {
    if (MayLeave()) {
        Press(UIEventCode::BottomBar_MyCarsClicked, PickPlayerDeckMode::CardManagement);
        // Follows the click event and carries the title that the top bar's OnSwitchCars puts up.
        Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
    }
}

void UIBottomBarHomeButtons::OnCardPackStoreClicked() {
    if (MayLeave()) {
        Press(UIEventCode::BottomBar_CardPackStoreClicked);
    }
}

void UIBottomBarHomeButtons::OnDailyRewardsClicked() {
    if (MayLeave()) {
        Press(UIEventCode::BottomBar_DailyRewardsClicked);
    }
}

void UIBottomBarHomeButtons::OnNoticeboardClicked() {
    // Works even before the story SecondMatch is completed, so it asks HasSettled instead of
    // MayLeave.
    if (HasSettled()) {
        Press(UIEventCode::BottomBar_NoticeboardClicked);
    }
}

void UIBottomBarHomeButtons::OnMilestonesClicked() {
    if (MayLeave()) {
        Press(GameEventCode::Milestones_RequestMilestoneScreen);
    }
}

// ---- What the buttons show

/// Each boot sync may switch the milestones on or off.
void UIBottomBarHomeButtons::ShowMilestonesIfWanted() {
    bool isWanted = FeatureSetManager::Milestones();
    // An empty optional is unequal to both true and false, so the first frame sets up the button
    // whatever the feature says.
    if (m_showsMilestones != isWanted) {
        m_showsMilestones = isWanted;
        UIUtils::SetGameObjectActive(m_milestonesButton, isWanted);
        SetUpDot(m_milestonesButtonDotNotificationElement, isWanted, UIEventCode::Milestones_SetBlueDotPrizesAvailable);
    }
}

void UIBottomBarHomeButtons::UpdateCallback() {
    UIBottomBar::UpdateCallback();
    ShowMilestonesIfWanted();
    UpdateButtonLabels();
}

void UIBottomBarHomeButtons::UpdateButtonLabels() {
    ShowCount(m_myCarsButtonNumCardsLabel, m_playerDeckService->KeptCards().size(), m_myCarsButtonNumCards);
    if (const auto* cards = DesignTable<CardList>()) {
        ShowCount(m_allCarsButtonNumCardsLabel, cards->AllCards().size(), m_allCarsButtonNumCards);
    }
    ShowWaitingCards();
}

void UIBottomBarHomeButtons::ShowWaitingCards() {
    auto waiting = static_cast<int>(m_playerDeckService->HeldCards().size());
    // The exchange stores the new count and compares the old one: going from 2 to 3 sets the dot
    // to 3, and the next frame finds 3 equal to 3. With no dot the exchange is skipped.
    if (m_myCarsButtonDotNotificationElement && std::exchange(m_waitingCards, waiting) != waiting) {
        m_myCarsButtonDotNotificationElement->SetValue(waiting);
    }
}

void UIBottomBarHomeButtons::ShowRandomStoreSprite() {
    if (m_cardPackStoreButtonImage && !m_cardPackStoreButtonSprites.empty()) {
        int last = static_cast<int>(m_cardPackStoreButtonSprites.size()) - 1;
        // With three sprites last is 2 and Range(0, 3) has to give 0, 1 or 2, so this relies on an
        // exclusive upper bound. A single sprite needs no draw.
        int chosen = last > 0 ? Random::Range(0, last + 1) : 0;
        m_cardPackStoreButtonImage->SetSprite(m_cardPackStoreButtonSprites[static_cast<size_t>(chosen)]);
    }
}

void UIBottomBarHomeButtons::LoadCardPackStoreShimmer() {
    if (m_cardPackStoreButtonShimmerName.empty() || !m_cardPackStoreButton) {
        return;
    }
    auto loaded = [this](const std::shared_ptr<ObjectTemplate>& shimmer) {
        // The load may end after another one has already made the shimmer, or after the button has
        // gone, so both are checked again here. WhileAlive ties the callback to this bar.
        if (shimmer && m_cardPackStoreButton && !m_cardPackStoreButtonShimmerObject) {
            m_cardPackStoreButtonShimmerObject = shimmer->Instantiate(&m_cardPackStoreButton->Owner());
        }
    };
    m_aysncLoader->LoadResource(m_cardPackStoreButtonShimmerName, false, WhileAlive(this, loaded));
}

}  // namespace gridlane
