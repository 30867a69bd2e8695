// Claims a reward from the server, opens its screen, and waits until the player has taken it.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

struct ClaimClubEventPrizeResponseDto;
struct ClaimFactionPrizeResponseDto;
class WarState;

/// The command goes to the back of its queue until the player is on the map or the list of events, and may be
/// interrupted there. A claim that fails is offered again the next time the map is opened. If the answer has no prizes,
/// nothing is shown.
class ClaimRewardCommand : public ClubSocketCommand {
public:
    /// Whether the screen that is shown now is one on which rewards are claimed.
    static bool CanBeginHere(const ClubsManager& manager);
    /// The rewards of battles come first, then those of seasons.
    static std::vector<std::shared_ptr<ClaimRewardCommand>> ForAllWaiting(const WarState& war);

    ExecuteResult Execute(ClubsManager& manager) final;
    void Cancel(ClubsManager&) final { m_rewardScreenButtonClickSub = {}; }

protected:
    explicit ClaimRewardCommand(const GUID& id) : m_id(id) {}

    virtual bool DoesGuidExist(const ClubsManager& manager) const = 0;
    /// Must end with OnAnswered or OnFailed.
    virtual void NetworkClaimReward(ClubsManager& manager) = 0;
    /// Returns false if the answer has nothing to show.
    virtual bool ShowReward(ClubsManager& manager) = 0;
    /// Called when the player has taken the reward.
    virtual void Forget(ClubsManager& manager) = 0;
    virtual bool EndsSeason(const ClubsManager& manager) const;

    void OnAnswered() { m_state = State::PROCESS_RESPONSE; }
    void OnFailed() { m_state = State::FAILED; }

    const GUID m_id;  // the id of the battle or of the season

private:
    enum class State {
        START,
        WAIT_FOR_SERVER_RESPONSE,
        PROCESS_RESPONSE,
        WAIT_FOR_REWARD_SCREEN_BUTTON_CLICK,
        FINISH,
        FAILED
    };

    ExecuteResult Start(ClubsManager& manager);
    void OnRewardScreenClaimRewardButtonClick(GUID id);

    State m_state = State::START;
    RouterSubscription m_rewardScreenButtonClickSub;
};

class ClaimEndOfEventRewardCommand final : public ClaimRewardCommand {
public:
    explicit ClaimEndOfEventRewardCommand(const GUID& eventId) : ClaimRewardCommand(eventId) {}

private:
    bool DoesGuidExist(const ClubsManager& manager) const override;
    void NetworkClaimReward(ClubsManager& manager) override;
    bool ShowReward(ClubsManager& manager) override;
    void Forget(ClubsManager& manager) override;

    std::shared_ptr<ClaimClubEventPrizeResponseDto> m_responseDto;
};

class ClaimEndOfSeasonRewardCommand final : public ClaimRewardCommand {
public:
    /// If the server itself has announced the results, the season is over, whatever the game's clock says.
    enum class Then { GoOn, EndSeason };

    ClaimEndOfSeasonRewardCommand(const GUID& seasonId, Then then) : ClaimRewardCommand(seasonId), m_then(then) {}

private:
    bool DoesGuidExist(const ClubsManager& manager) const override;
    void NetworkClaimReward(ClubsManager& manager) override;
    bool ShowReward(ClubsManager& manager) override;
    void Forget(ClubsManager& manager) override;
    bool EndsSeason(const ClubsManager& manager) const override;

    Then m_then;
    std::shared_ptr<ClaimFactionPrizeResponseDto> m_responseDto;
};

}  // namespace gridlane
