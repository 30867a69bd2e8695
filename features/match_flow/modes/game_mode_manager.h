// What every game mode's manager is made from: how the mode is entered and left, and the hand that it remembers.
#pragma once

#include <span>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/i_match_engine.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IPlayerDeckService;
class ScreenBase;

/// It lives for the whole run and owns the mode's state and its requests. GameMode_RequestEnterGameMode with its asset
/// enters the mode; OnEnter then makes the GameModeController that shows the screens. The mode is left on
/// GameMode_RequestExit, by the back button of its first screen, and when a request fails that the player waits for.
class GameModeManager : public Component {
    DESCRIBE(GameModeManager, Component, m_gameModeEnum, m_matchEngine)
public:
    const std::shared_ptr<gridlane::GameModeEnum>& GameModeEnum() const { return m_gameModeEnum; }
    bool IsEntered() const { return !m_gameModeEventSubs.empty(); }

    /// The hand last built for this mode or, when no card is left of it, for any mode. Five, null for an empty slot.
    CardRecordList LoadHand(const IPlayerDeckService& deck) const;

protected:
    GameModeManager() = default;
    /// By the name of its asset: "CampaignMode".
    explicit GameModeManager(const std::string& gameMode);

    /// `topScreen` may be null.
    virtual bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const = 0;
    virtual void OnAwake() {}
    virtual void OnEnter() {}
    /// The base forgets where the mode was to land.
    virtual void OnExit();
    /// For a mode that remembers a hand for each of its events or ladders.
    virtual std::string GetEventHandMemoryName() const { return GUID::Invalid.ToString(); }

    void Enter();
    void Exit();
    /// Forgets the hands of all events or ladders but these.
    void DeleteHands(std::span<const GUID> validGuids) const;
    /// They last as long as the manager.
    std::vector<RouterSubscription>& EventSubscriptions() { return m_eventSubs; }

    void OnCreated() final;

    std::shared_ptr<gridlane::GameModeEnum> m_gameModeEnum;
    Use<IMatchEngine> m_matchEngine;

private:
    void OnRequestEnter(const Param& gameMode);
    /// What fails unseen in the background leaves the player where they are: the screen's buttons need the mode.
    void OnRequestFailed(const Param& parameter);
    void OnBackButtonClicked(const Param& topScreen);
    void OnScreenWillTransition(EnumValue code, const Param& screen);
    void SaveHand();

    std::vector<RouterSubscription> m_eventSubs;
    std::vector<RouterSubscription> m_gameModeEventSubs;  // while the mode is entered
    bool m_doSaveHand = false;                            // while a hand is being picked
};

}  // namespace gridlane
