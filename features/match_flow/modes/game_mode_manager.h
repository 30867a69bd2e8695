// The base of every game mode's manager: how the mode is entered and left, and which hand it remembers.
#pragma once

#include <span>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/i_match_engine.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IPlayerDeckService;
class ScreenBase;

/// A manager lives for the whole run. It owns the mode's state and sends its requests. GameMode_RequestEnterGameMode
/// with the mode's asset enters the mode; OnEnter then makes the GameModeController, which shows the screens. The mode
/// is left on GameMode_RequestExit, by the back button of its first screen, when another mode is entered, and when a
/// request fails that the player is waiting for.
class GameModeManager : public Component {
    DESCRIBE(GameModeManager, Component, m_gameModeEnum, m_matchEngine)
public:
    const std::shared_ptr<gridlane::GameModeEnum>& GameModeEnum() const { return m_gameModeEnum; }
    bool IsEntered() const { return !m_gameModeEventSubs.empty(); }

    /// The hand that was last built for this mode or, when none of its cards are left, the last one of any mode. It
    /// always has five places; an empty one is null.
    CardRecordList LoadHand(const IPlayerDeckService& deck) const;

protected:
    GameModeManager() = default;
    /// `gameMode` is the name of the mode's asset, such as "CampaignMode".
    explicit GameModeManager(const std::string& gameMode);

    /// `topScreen` may be null.
    virtual bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const = 0;
    virtual void OnAwake() {}
    virtual void OnEnter() {}
    /// The base clears the mode's NavigationData.
    virtual void OnExit();
    /// The name under which the hand is kept. A mode that remembers one for each event or ladder returns that one's id.
    virtual std::string GetEventHandMemoryName() const { return GUID::Invalid.ToString(); }

    void Enter();
    void Exit();
    /// Forgets the hands of all events or ladders except these.
    void DeleteHands(std::span<const GUID> validGuids) const;
    /// Subscribes to events for as long as the manager lives.
    template <class C, class... A>
    void Listen(CodesFor<A...> codes, void (C::*handler)(A...)) {
        m_eventSubs.Listen(static_cast<C*>(this), std::move(codes), handler);
    }

    void OnCreated() final;

    std::shared_ptr<gridlane::GameModeEnum> m_gameModeEnum;
    Use<IMatchEngine> m_matchEngine;

private:
    void OnRequestEnter(gridlane::GameModeEnum& gameMode);
    /// A request that fails unseen in the background doesn't end the mode: the buttons of the player's screen need it.
    void OnRequestFailed(const Param& parameter);
    void OnBackButtonClicked(const Param& topScreen);
    void OnScreenWillTransition(EnumValue code, ScreenBase& screen);
    void SaveHand();

    Subscriptions m_eventSubs;
    Subscriptions m_gameModeEventSubs;  // only while the mode is entered
    bool m_doSaveHand = false;          // while the player picks a hand
};

}  // namespace gridlane
