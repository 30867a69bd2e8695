// How far a player has come in a battle pass, and what further levels cost. The game and the server use these same
// rules.
#pragma once

#include <optional>
#include <vector>

namespace gridlane {

struct BattlePassDTO;
struct BattlePassPlayerData;
struct PassLevel;

/// Levels count from 1; 0 means that none is reached. The free prize of level k has the index k - 1. The index of its
/// pro prize is higher by the number of levels. This class only reads two records, either of which may be missing.
class PassLevels {
public:
    PassLevels(const BattlePassDTO* pass, const BattlePassPlayerData* player) : m_pass(pass), m_player(player) {}

    int Count() const;
    /// Null when the pass has no such level.
    const PassLevel* Find(int level) const;
    /// The points that the player needs for the level, counted from the start of the pass. 0 when the pass has no such
    /// level.
    int PointsOf(int level) const;
    int ReachedWith(int points) const;
    int Points() const;
    int Current() const { return ReachedWith(Points()); }

    /// The price for skipping the level. It falls in proportion to the points that are still missing.
    int CostToSkip(int level) const;
    /// The price for that many further levels. Empty when the pass has fewer left.
    std::optional<int> CostOfNext(int count) const;
    /// Sorted by the levels of the prizes.
    std::vector<int> PrizeIndexesLeftToClaim() const;

private:
    const BattlePassDTO* m_pass;
    const BattlePassPlayerData* m_player;
};

}  // namespace gridlane
