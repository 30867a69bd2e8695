// The numbers that tell where there is something to win: matches on a ladder's tile, ladders on a category's tile,
// categories on the home screen. None keeps its value: each question looks at the ladders as they are.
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

/// How many of its dots show anything.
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

/// Only the ladders that the player sees have a dot. Those without a category count as one more.
class LadderRedDotManager {
public:
    explicit LadderRedDotManager(LadderManager& manager) : m_ladderManager(manager) {}

    /// Looks at all ladders anew, and routes Ladder_HomescreenRedDotReady.
    void Populate();
    void RemoveLadder(const LadderGL& ladder);

    IRedDot& GetHomeScreenRedDot() const { return *m_homeScreenRedDot; }
    std::shared_ptr<IRedDot> GetCategoryRedDot(const GUID& category);
    /// Null for a ladder that the player doesn't see.
    std::shared_ptr<IRedDot> GetLadderRedDot(const std::shared_ptr<LadderGL>& ladder) { return AddLadder(ladder); }

private:
    std::shared_ptr<IRedDot> AddLadder(const std::shared_ptr<LadderGL>& ladder);
    const std::shared_ptr<LadderCategoryRedDot>& DotOf(const GUID& category);

    LadderManager& m_ladderManager;
    std::shared_ptr<LadderHomeScreenRedDot> m_homeScreenRedDot = std::make_shared<LadderHomeScreenRedDot>();
};

}  // namespace gridlane
