// The numbers that show where the player can win something: matches on the tile of a ladder, ladders on the tile of a
// category, and categories on the home screen. They aren't stored, but counted each time.
#pragma once

#include <map>
#include <memory>

#include "contracts/home/i_red_dot.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

class LadderManager;

class LadderRedDot : public Object, public IRedDot {
public:
    LadderRedDot(std::shared_ptr<LadderGL> ladder, LadderManager& manager);
    int GetRedDotValue() override;

private:
    std::shared_ptr<LadderGL> m_ladderGL;
    Ref<LadderManager> m_ladderManager;
};

/// Counts how many of its dots aren't 0.
template <class Dot>
class CountingRedDot : public Object, public IRedDot {
public:
    int GetRedDotValue() override {
        int shown = 0;
        for (const auto& [id, dot] : m_dots) {
            shown += dot->GetRedDotValue() > 0;
        }
        return shown;
    }

    std::map<GUID, std::shared_ptr<Dot>> m_dots;
};
using LadderCategoryRedDot = CountingRedDot<LadderRedDot>;
using LadderHomeScreenRedDot = CountingRedDot<LadderCategoryRedDot>;

/// Only ladders that the player can see have a dot. All ladders without a category together count as one more category.
class LadderRedDotManager {
public:
    explicit LadderRedDotManager(LadderManager& manager) : m_ladderManager(manager) {}

    /// Checks all ladders again, and routes Ladder_HomescreenRedDotReady.
    void Populate();
    void RemoveLadder(const LadderGL& ladder);

    IRedDot& GetHomeScreenRedDot() const { return *m_homeScreenRedDot; }
    std::shared_ptr<IRedDot> GetCategoryRedDot(const GUID& category);
    /// Null if the player doesn't see the ladder.
    std::shared_ptr<IRedDot> GetLadderRedDot(const std::shared_ptr<LadderGL>& ladder) { return AddLadder(ladder); }

private:
    std::shared_ptr<IRedDot> AddLadder(const std::shared_ptr<LadderGL>& ladder);
    const std::shared_ptr<LadderCategoryRedDot>& DotOf(const GUID& category);

    LadderManager& m_ladderManager;
    std::shared_ptr<LadderHomeScreenRedDot> m_homeScreenRedDot = std::make_shared<LadderHomeScreenRedDot>();
};

}  // namespace gridlane
