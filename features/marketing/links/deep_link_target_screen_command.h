// Follows a link that names a screen or a popup.
#pragma once

#include <string>
#include <vector>

#include "engine/core/param.h"
#include "features/marketing/links/deep_links_manager.h"
#include "foundation/commands/command.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Events, ladders, clubs and the store are asked to open themselves. A link to the clubs may have to wait for their
/// configuration, but only for a short time, since it holds up the links behind it. The command listens to the clubs
/// only while it is in the queue.
class DeepLinkTargetScreenCommand : public Object, public CommandOf<DeepLinksManager> {
public:
    explicit DeepLinkTargetScreenCommand(std::string target) : m_targetScreenName(std::move(target)) {}

    ExecuteResult Execute(DeepLinksManager* manager) override;
    void Cancel(DeepLinksManager*) override { m_routerSubs.clear(); }

private:
    enum class State { START, SWITCH_TO_SCREEN, WAIT_FOR_CLUBS_SCREEN_SWITCH, FINISH };

    void ListenToClubs();
    State Follow(DeepLinksManager& manager);
    void SwitchScreen();
    State GoToClubs(DeepLinksManager& manager);

    void OnClubConfig(const Param& config);
    void GiveUpWaitingForClubs();
    void OnClubsEnded() { m_state = State::FINISH; }
    void OnSocketClosed() { FailWith("CLUB_EVENTS_SOCKET_CLOSE_ERROR"); }
    void OnSocketError() { FailWith("CLUB_EVENTS_SOCKET_GENERAL_ERROR"); }
    void OnSeasonEnded() { FailWith("CLUB_SEASON_END_POPUP_MESSAGE"); }
    void FailWith(std::string_view messageKey);

    std::string m_targetScreenName;
    State m_state = State::START;
    double m_giveUpTime = 0;  // when to stop waiting for the clubs
    std::vector<RouterSubscription> m_routerSubs;
};

}  // namespace gridlane
