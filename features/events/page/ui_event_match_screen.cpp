#include "features/events/page/ui_event_match_screen.h"

#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/events/list/ui_event_match.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/cards/requirements/ui_flexible_criteria_event_display.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIEventMatchScreen)

void UIEventMatchScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    if (auto controller = parameter.Share<IUIEventMatchScreenController>()) {
        m_controller = controller;
        m_controller->RefreshUI(*this);
        m_currentEventID = m_controller->CurrentEventId();
    }
}

void UIEventMatchScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    if (!m_controller) {
        return;
    }
    Listen({GameEventCode::Events_EventStarted}, &UIEventMatchScreen::OnEventStarted);
    Listen({GameEventCode::Events_EventFinished}, &UIEventMatchScreen::OnEventFinished);
    Listen({GameEventCode::Events_LeaderboardRefreshed}, &UIEventMatchScreen::OnLeaderboardRefreshed);
    Listen({UIEventCode::EventsFTUEComplete}, &UIEventMatchScreen::OnPlayButtonClicked);
}

// ---- What it shows

void UIEventMatchScreen::SetupUIEventMatch(const std::shared_ptr<EventGL>& event) {
    m_eventMatch->Setup(event);
}

void UIEventMatchScreen::SetupUICardPack(const std::shared_ptr<CardPackData>& pack) {
    if (pack) {
        m_cardPack->Setup(pack);
    }
}

void UIEventMatchScreen::SetPlayButtonInteractable(bool isInteractable) {
    UIUtils::SetButtonInteractable(m_playButton, isInteractable);
}

void UIEventMatchScreen::SetupRules(const EventData& event) {
    bool hasRules = event.m_flexibleCriteria && event.m_flexibleCriteria->CriteriaCount() > 0;
    m_flexibleCriteriaEventDisplay->Setup(event.m_flexibleCriteria.get());
    // Groups of cards count only if there are no requirements by query.
    size_t groups = hasRules || event.m_bonusFlexibleCriteria
                        ? 0
                        : std::min(event.m_eligibilityCardGroupIds.size(), event.m_eligibilityCardsRequired.size());
    for (size_t i = 0; i < groups; ++i) {
        if (const CardGroupData* group = event.EligibilityCardGroupData(i)) {
            m_flexibleCriteriaEventDisplay->AddGroup(*group, event.m_eligibilityCardsRequired[i]);
            hasRules = true;
        }
    }
    m_flexibleCriteriaEventDisplay->Owner().SetActive(hasRules);
    m_openMatchLabel->SetActive(!hasRules);
    m_noDuplicatesLabel->SetActive(event.m_noDuplicates);
    SetupBonus(event);
}

void UIEventMatchScreen::SetupBonus(const EventData& event) {
    const CardGroupData* group =
        event.m_bonusFlexibleCriteria ? nullptr : Game::CardGroupList()->GetEntryByGuid(event.m_bonusPointRequirement);
    m_bonusPointsPanel->SetActive(event.m_bonusFlexibleCriteria || group);
    m_bonusFlexibleCriteriaEventDisplay->Setup(event.m_bonusFlexibleCriteria.get(),
                                               UIFlexibleCriteriaEventDisplay::Purpose::Bonus);
    m_bonusPointsRequirementLabel->Owner().SetActive(group != nullptr);
    m_bonusPointsRequirementLabel->SetText(group ? group->DisplayName() : "");
    m_bonusPointsMultiplierLabel->SetText(
        Localisation::LocaliseFormat("EVENT_BONUS_MULTIPLIER", "x" + event.GetEventBonusMultiplierAsString()));
}

// ---- What the player does

void UIEventMatchScreen::OnOfferButtonClicked() {
    if (m_controller) {
        m_controller->OnOfferButtonClicked(*this);
    }
}

void UIEventMatchScreen::OnPlayButtonClicked() {
    if (m_controller) {
        m_controller->OnPlayButtonClicked(*this);
    }
}

void UIEventMatchScreen::OnLeaderboardRefeshClicked() {
    if (Game::ServerTime() < m_leaderboardCooldown) {
        PlaySound(SoundClipName::ButtonGoLocked);
        return;
    }
    m_leaderboardCooldown = Game::ServerTime() + TimeSpan::FromSeconds(kLeaderboardRefreshCooldown);
    Route(GameEventCode::Events_RequestLeaderboard, m_currentEventID);
}

void UIEventMatchScreen::OnLeaderboardFocusTopClicked() {
    Route(UIEventCode::Events_LeaderboardFocusTop, m_currentEventID);
}

void UIEventMatchScreen::OnLeaderboardFocusMeClicked() {
    Route(UIEventCode::Events_LeaderboardFocusMe, m_currentEventID);
}

// ---- What happens while the page is open

void UIEventMatchScreen::OnEventStarted(EventGL& started) {
    m_controller->OnEventStarted(*this, started);
}

void UIEventMatchScreen::OnEventFinished(EventGL& ended) {
    m_controller->OnEventFinished(*this, ended);
}

}  // namespace gridlane
