// The prize displays that tiles borrow while they are on the screen, so that scrolling makes none.
#pragma once

#include "engine/core/members.h"
#include "features/prizes/ui_pooled_prize_display_entry.h"
#include "platform/assets/prefab_pool.h"

namespace gridlane {

struct PrizeDisplayPoolConfig {
    std::string largeTemplate = "PooledPrizeDisplayEntryLarge";
    std::string ultraTemplate = "PooledPrizeDisplayEntryUltra";
    std::string smallTemplate = "PooledPrizeDisplayEntry";
    int initialSize = 2;  // of each pool

    MEMBERS(PrizeDisplayPoolConfig, largeTemplate, ultraTemplate, smallTemplate, initialSize)
};

/// A display comes switched off: SetParent shows it. A pool that is empty grows by one.
class PrizeDisplayPoolManager {
public:
    enum class Size { Small, Large };

    /// Free displays wait below the staging area.
    explicit PrizeDisplayPoolManager(const Ref<SceneObject>& stagingArea, const PrizeDisplayPoolConfig& config = {});

    Ref<UIPooledPrizeDisplayEntry> GetPooledPrizeDisplay(Size size);
    Ref<UIPooledPrizeDisplayEntryUltra> GetUltraPrizeDisplay();
    /// One that is gone is ignored.
    void Free(const Ref<UIPooledPrizeDisplayEntry>& display);
    /// Destroys those that wait; those in use stay.
    void ClearAllPools();

private:
    using Pool = PrefabPool<UIPooledPrizeDisplayEntry>;

    Pool m_largePrizesPool;
    Pool m_ultraPrizesPool;
    Pool m_smallPrizesPool;
};

}  // namespace gridlane
