// The page of one event: its rules, the prizes for each place, the leaderboard, the pack on offer, and the button that
// starts a match.
#pragma once

#include "contracts/store/i_card_pack_view.h"
#include "contracts/ui/i_card_showcase.h"
#include "engine/ui/control.h"
#include "features/events/page/ui_event_prize_tiers.h"
#include "match/events/event_gl.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIEventMatch;
class UIEventMatchScreen;
class UIFlexibleCriteriaEventDisplay;

class IUIEventMatchScreenController : public IUIScreenController<UIEventMatchScreen> {
public:
    virtual GUID CurrentEventId() const = 0;
    virtual void OnOfferButtonClicked(UIEventMatchScreen& screen) = 0;
    virtual void OnPlayButtonClicked(UIEventMatchScreen& screen) = 0;
    virtual void OnLeaderboardRefreshed(UIEventMatchScreen& screen, const GUID& eventId) = 0;
    virtual void OnEventStarted(UIEventMatchScreen& screen, const EventGL& event) = 0;
    virtual void OnEventFinished(UIEventMatchScreen& screen, const EventGL& event) = 0;
};

class UIEventMatchScreen : public ScreenBase, public ICardShowcase {
    DESCRIBE(UIEventMatchScreen, ScreenBase, m_eventMatch, m_cardPack, m_prizeTiers, m_leaderboardPanel,
             m_flexibleCriteriaEventDisplay, m_openMatchLabel, m_noDuplicatesLabel, m_bonusPointsPanel,
             m_bonusFlexibleCriteriaEventDisplay, m_bonusPointsRequirementLabel, m_bonusPointsMultiplierLabel,
             m_playButton, OnOfferButtonClicked, OnPlayButtonClicked, OnLeaderboardRefeshClicked,
             OnLeaderboardFocusTopClicked, OnLeaderboardFocusMeClicked)
public:
    static constexpr double kLeaderboardRefreshCooldown = 5;  // in seconds

    void SetupUIEventMatch(const std::shared_ptr<EventGL>& event);
    /// Does nothing without a pack.
    void SetupUICardPack(const std::shared_ptr<CardPackData>& pack);
    /// Shows the requirements for a hand and the conditions for a bonus, each with the number of suitable cards in the
    /// player's garage.
    void SetupRules(const EventData& event);
    void SetActiveLeaderboardPanel(bool isActive) { m_leaderboardPanel->SetActive(isActive); }
    void SetPlayButtonInteractable(bool isInteractable);
    UIEventPrizeTiers& PrizeTiers() const { return *m_prizeTiers; }

    void OnOfferButtonClicked();
    void OnPlayButtonClicked();
    void OnLeaderboardRefeshClicked();
    void OnLeaderboardFocusTopClicked();
    void OnLeaderboardFocusMeClicked();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void SetupBonus(const EventData& event);
    void OnEventStarted(EventGL& started);
    void OnEventFinished(EventGL& ended);
    void OnLeaderboardRefreshed(const GUID& event) { m_controller->OnLeaderboardRefreshed(*this, event); }

    Ref<UIEventMatch> m_eventMatch;
    Ref<ICardPackView> m_cardPack;
    Ref<UIEventPrizeTiers> m_prizeTiers;
    Ref<SceneObject> m_leaderboardPanel, m_openMatchLabel, m_noDuplicatesLabel, m_bonusPointsPanel;
    Ref<UIFlexibleCriteriaEventDisplay> m_flexibleCriteriaEventDisplay, m_bonusFlexibleCriteriaEventDisplay;
    Ref<Label> m_bonusPointsRequirementLabel, m_bonusPointsMultiplierLabel;
    Ref<Button> m_playButton;

    std::shared_ptr<IUIEventMatchScreenController> m_controller;
    GUID m_currentEventID;
    DateTime m_leaderboardCooldown;  // the leaderboard can't be refreshed before
};

}  // namespace gridlane
