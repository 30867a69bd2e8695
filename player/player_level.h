// How far the player has come: level, experience, trophies. The server decides all three.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/player/i_player_level_service.h"
#include "foundation/events/router_subscription.h"
#include "platform/variables/variable.h"
#include "player/player_component.h"

namespace gridlane {

/// The level is also what the cards of a hand may be rated together: the race quota (RQ).
class PlayerLevel : public PlayerComponent, public IPlayerLevelService, public IGamePart {
    DESCRIBE(PlayerLevel, PlayerComponent, m_playerLevelVariable, m_playerTrophyVariable)
public:
    /// The characters that the game's fonts draw as icons.
    static constexpr const char* kXPSymbol = "}";
    static constexpr const char* kRQSymbol = "{";
    static constexpr int MinRQDelta = 5;  // the step of one level-up

    /// 0 until the first profile has come.
    int Level() const override { return m_level; }
    int EloScore() const override { return m_eloScore; }
    int LevelScaledToV1() const override;
    int XP() const { return m_XP; }
    /// 0 for a level that the table lacks.
    int XPRequiredToLevelUp() const;
    static int MinPlayerRQLevel();
    static int MaxPlayerRQLevel();
    /// Before the last change; one step below the level when there was none.
    int PreviousLevel() const;

    /// The next player's level is then a first one, and no level-up.
    void ForgetPlayer() override { m_level = m_previousLevel = 0; }

protected:
    void OnCreated() override;

private:
    void OnSetXP(const Param& xp);
    void OnSetLevel(const Param& level);
    void OnSetEloScore(const Param& score);

    int m_level = 0;
    int m_previousLevel = 0;
    int m_XP = 0;
    int m_eloScore = 0;
    std::shared_ptr<IntVariable> m_playerLevelVariable;   // mirrors the level for screens
    std::shared_ptr<IntVariable> m_playerTrophyVariable;  // mirrors the rating
    std::vector<RouterSubscription> m_subscriptions;
};

}  // namespace gridlane
