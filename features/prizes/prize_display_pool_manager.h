// A store of prize displays that tiles borrow while they are on the screen, so that scrolling doesn't create new ones.
#pragma once

#include "engine/core/members.h"
#include "features/prizes/ui_pooled_prize_display_entry.h"
#include "platform/assets/prefab_pool.h"

namespace gridlane {

struct PrizeDisplayPoolConfig {
    std::string largeTemplate = "PooledPrizeDisplayEntryLarge";
    std::string ultraTemplate = "PooledPrizeDisplayEntryUltra";
    std::string smallTemplate = "PooledPrizeDisplayEntry";
    int initialSize = 2;  // the number of displays that each pool starts with

    MEMBERS(PrizeDisplayPoolConfig, largeTemplate, ultraTemplate, smallTemplate, initialSize)
};

/// A display is inactive when it comes out of the pool, and appears with SetParent. An empty pool makes one more.
class PrizeDisplayPoolManager {
public:
    enum class Size { Small, Large };

    /// Displays that nobody uses are kept below the staging area.
    explicit PrizeDisplayPoolManager(const Ref<SceneObject>& stagingArea, const PrizeDisplayPoolConfig& config = {});

    Ref<UIPooledPrizeDisplayEntry> GetPooledPrizeDisplay(Size size);
    Ref<UIPooledPrizeDisplayEntryUltra> GetUltraPrizeDisplay();
    /// Gives a display back. One that has been destroyed is ignored.
    void Free(const Ref<UIPooledPrizeDisplayEntry>& display);
    /// Destroys the displays that nobody uses; those in use stay.
    void ClearAllPools();

private:
    using Pool = PrefabPool<UIPooledPrizeDisplayEntry>;

    Pool m_largePrizesPool;
    Pool m_ultraPrizesPool;
    Pool m_smallPrizesPool;
};

}  // namespace gridlane
