/*
 * Takes level, experience and trophies from routed events, stores them and announces what has
 * changed. Level and trophies are also copied into variables, before the events go out, so that
 * listeners find the copies up to date. Limits and the experience needed come from the design
 * tables at the time of the call.
 */
#include "player/player_level.h"

#include "contracts/game/game_event_code.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "player/player_default_user_profile.h"
#include "player/player_level_list.h"
#include "player/player_level_scaling_conversion_list.h"

namespace gridlane {

DESCRIBED(PlayerLevel)

namespace {

// The variables are optional: one that isn't set is skipped.
void Mirror(const std::shared_ptr<IntVariable>& variable, int value) {
    if (variable) {
        variable->SetValue(value);
    }
}

}  // namespace

void PlayerLevel::OnCreated() {
    m_subscriptions.Listen(this, {GameEventCode::PlayerLevel_SetXP}, &PlayerLevel::OnSetXP);
    m_subscriptions.Listen(this, {GameEventCode::PlayerLevel_SetLevel}, &PlayerLevel::OnSetLevel);
    m_subscriptions.Listen(this, {GameEventCode::PlayerLevel_SetEloScore}, &PlayerLevel::OnSetEloScore);
}

int PlayerLevel::MinPlayerRQLevel() {
    return DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().MinLevel();
}

int PlayerLevel::MaxPlayerRQLevel() {
    return DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().MaxLevel();
}

int PlayerLevel::LevelScaledToV1() const {
    const auto* conversion = DesignTable<PlayerLevelScalingConversionList>();
    // Two different failures: -1 means that there is no table, 0 that the table lacks the level.
    return conversion ? conversion->GetLevelv1FromLevelv2(m_level) : -1;
}

int PlayerLevel::XPRequiredToLevelUp() const {
    const PlayerLevelData* row = DesignTable<PlayerLevelList>()->GetPlayerLevelData(m_level);
    return row ? row->XPRequiredToLevelUp() : 0;
}

int PlayerLevel::PreviousLevel() const {
    // After a change from 38 to 42 this is 38. If 42 was the first level, m_previousLevel is 0 and
    // the result is 42 - 5 = 37.
    return m_previousLevel != 0 && m_previousLevel != m_level ? m_previousLevel : m_level - MinRQDelta;
}

void PlayerLevel::OnSetLevel(int level) {
    // The lower limit also keeps out 0, which stands for "no level yet" here, as long as the
    // table's minimum is above 0.
    if (level == m_level || level < MinPlayerRQLevel()) {
        return;
    }
    m_previousLevel = std::exchange(m_level, level);
    Mirror(m_playerLevelVariable, level);
    // The first level after the start or after ForgetPlayer replaces a 0. It raises LevelSet
    // below, but not LevelChanged.
    if (m_previousLevel != 0) {
        Route(GameEventCode::PlayerLevel_LevelChanged);
    }
    Route(GameEventCode::PlayerLevel_LevelSet, level);
}

void PlayerLevel::OnSetXP(int xp) {
    // Stores the value and compares the old one in a single step. A first value of 0 raises no
    // event, because the field begins at 0.
    if (std::exchange(m_XP, xp) != xp) {
        Route(GameEventCode::PlayerLevel_XPChanged, xp);
    }
}

void PlayerLevel::OnSetEloScore(int score) {
    if (std::exchange(m_eloScore, score) != score) {
        Mirror(m_playerTrophyVariable, score);
        Route(GameEventCode::PlayerLevel_EloScoreChanged, score);
    }
}

}  // namespace gridlane
