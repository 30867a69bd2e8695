// Where a player stands in a battle pass, and what the way on costs: the same arithmetic for the game and its server.
#pragma once

#include <optional>
#include <vector>

namespace gridlane {

struct BattlePassDTO;
struct BattlePassPlayerData;
struct PassLevel;

/// Levels count from 1; 0 is none reached. The free prize of level k has the index k - 1, its pro prize the number of
/// levels more. A look at two records, either of which may be missing.
class PassLevels {
public:
    PassLevels(const BattlePassDTO* pass, const BattlePassPlayerData* player) : m_pass(pass), m_player(player) {}

    int Count() const;
    /// Null for one that the pass lacks.
    const PassLevel* Find(int level) const;
    /// The points that reach the level, from the start of the pass; 0 for a level that the pass lacks.
    int PointsOf(int level) const;
    int ReachedWith(int points) const;
    int Points() const;
    int Current() const { return ReachedWith(Points()); }

    /// The level's price, in proportion to the points that are still missing for it.
    int CostToSkip(int level) const;
    /// The price of this many further levels; none when the pass has fewer left.
    std::optional<int> CostOfNext(int count) const;
    /// In the order of their levels.
    std::vector<int> PrizeIndexesLeftToClaim() const;

private:
    const BattlePassDTO* m_pass;
    const BattlePassPlayerData* m_player;
};

}  // namespace gridlane
