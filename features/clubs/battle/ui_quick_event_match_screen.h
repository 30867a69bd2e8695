// The page of one battle: who is winning, the requirements for the hand, the leaderboard, and the button that starts a
// match.
#pragma once

#include "contracts/store/i_card_pack_view.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/clubs/records/club_event_detail.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ClubEventsController;
class ClubsManager;
class IMatchEngine;
class UIClubEventRules;
class UIEventInformationPreview;
class UIEventMatch;
class UIQuickEventScreenLeaderboardPanel;

/// Its parameter is the controller or a ClubEventDetail; without one it shows the same battle as the last time. It
/// follows the changes of the battle. When the battle is gone it tells the player so, and leads back to the map.
class UIQuickEventMatchScreen : public ScreenBase {
    DESCRIBE(UIQuickEventMatchScreen, ScreenBase, m_nameLabel, m_eventMatch, m_rules, m_eventInformationPreview,
             m_leaderboardPanel, m_noLeaderboardHint, m_cardPack, m_backgroundTeamColourGradient, m_playButton,
             m_onlyWatchReason, m_clubsManager, m_matchEngine, OnPlayButtonClicked, OnOfferButtonClicked)
public:
    /// Fills the page with this battle.
    void SetupDetails(const std::shared_ptr<ClubEventDetail>& detail);

    void OnPlayButtonClicked();
    void OnOfferButtonClicked();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

private:
    bool IsOwnSector(const ClubEventRouterData& news) const;
    void ShowBattle(ClubEvent::CountFrom from);
    void ShowWhetherPlayable(const ClubEvent& event);
    void RequestLeaderboard();
    void OnLeaderboardReceived(ClubEvent& event);
    void OnClubEventStarted(const ClubEventRouterData& news);
    void OnClubEventGone(const ClubEventRouterData& news);
    void OnMapRefreshed();
    void OnBattleGone();
    void TellThatBattleHasEnded();
    void ShowMap();

    Ref<Label> m_nameLabel;
    Ref<UIEventMatch> m_eventMatch;
    Ref<UIClubEventRules> m_rules;
    Ref<UIEventInformationPreview> m_eventInformationPreview;
    Ref<UIQuickEventScreenLeaderboardPanel> m_leaderboardPanel;
    Ref<SceneObject> m_noLeaderboardHint;
    Ref<ICardPackView> m_cardPack;
    Ref<Graphic> m_backgroundTeamColourGradient;
    Ref<Button> m_playButton;
    Ref<Label> m_onlyWatchReason;  // in place of the button
    Use<ClubsManager> m_clubsManager;
    Use<IMatchEngine> m_matchEngine;

    std::shared_ptr<ClubEventsController> m_controller;
    std::shared_ptr<ClubEventDetail> m_clubEventDetail;
};

}  // namespace gridlane
