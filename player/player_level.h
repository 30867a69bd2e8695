// The player's level, experience and trophies. The server decides all three.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/player/i_player_level_service.h"
#include "foundation/events/event_router.h"
#include "platform/variables/variable.h"
#include "player/player_component.h"

namespace gridlane {

/// The level is also the limit for the total rating of a hand: the race quota (RQ).
class PlayerLevel : public PlayerComponent, public IPlayerLevelService, public IGamePart {
    DESCRIBE(PlayerLevel, PlayerComponent, m_playerLevelVariable, m_playerTrophyVariable)
public:
    /// These characters are icons in the game's fonts.
    static constexpr const char* kXPSymbol = "}";
    static constexpr const char* kRQSymbol = "{";
    static constexpr int MinRQDelta = 5;  // the size of a level-up where the real one isn't known

    /// 0 until the first profile has arrived.
    int Level() const override { return m_level; }
    int EloScore() const override { return m_eloScore; }
    int LevelScaledToV1() const override;
    int XP() const { return m_XP; }
    /// 0 when the table lacks the level.
    int XPRequiredToLevelUp() const;
    static int MinPlayerRQLevel();
    static int MaxPlayerRQLevel();
    /// The level before the last change. If there was none, it is MinRQDelta below the current level.
    int PreviousLevel() const;

    /// Without this, the next player's first level would count as a level-up.
    void ForgetPlayer() override { m_level = m_previousLevel = 0; }

protected:
    void OnCreated() override;

private:
    void OnSetXP(int xp);
    void OnSetLevel(int level);
    void OnSetEloScore(int score);

    int m_level = 0;
    int m_previousLevel = 0;
    int m_XP = 0;
    int m_eloScore = 0;
    std::shared_ptr<IntVariable> m_playerLevelVariable;   // a copy of the level that screens are bound to
    std::shared_ptr<IntVariable> m_playerTrophyVariable;  // a copy of the rating
    Subscriptions m_subscriptions;
};

}  // namespace gridlane
