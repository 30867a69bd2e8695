/*
 * Lends out prize displays from three pools, one for each template. Displays are created below the
 * staging area, handed out by the getters and returned through Free, which finds the right pool
 * from the display's class.
 */
#include "features/prizes/prize_display_pool_manager.h"

namespace gridlane {

namespace {

PrefabPool<UIPooledPrizeDisplayEntry> MakePool(const std::string& name, int size, const Ref<SceneObject>& stagingArea) {
    auto create = [stagingArea](const ObjectTemplate& prefab) {
        // Inactive objects are searched too, so a template that is saved inactive still yields its
        // display.
        Ref display = prefab.Instantiate(stagingArea.Get()).FindBelow<UIPooledPrizeDisplayEntry>(Inactive::Include);
        // Done once for each instance, not each time it is borrowed.
        display->LocaliseTextComponents();
        return display;
    };
    auto reset = [stagingArea](UIPooledPrizeDisplayEntry& display) {
        display.ClearImages();
        display.Owner().SetActive(false);
        // Moves the display away from the tile that borrowed it, so it no longer depends on that
        // tile's lifetime.
        display.Owner().SetParent(stagingArea.Get(), Keep::Local);
    };
    return {name, size, /*grow=*/true, stagingArea, {.create = create, .reset = reset}};
}

}  // namespace

PrizeDisplayPoolManager::PrizeDisplayPoolManager(const Ref<SceneObject>& stagingArea,
                                                 const PrizeDisplayPoolConfig& config)
    : m_largePrizesPool(MakePool(config.largeTemplate, config.initialSize, stagingArea)),
      m_ultraPrizesPool(MakePool(config.ultraTemplate, config.initialSize, stagingArea)),
      m_smallPrizesPool(MakePool(config.smallTemplate, config.initialSize, stagingArea)) {}

Ref<UIPooledPrizeDisplayEntry> PrizeDisplayPoolManager::GetPooledPrizeDisplay(Size size) {
    return (size == Size::Large ? m_largePrizesPool : m_smallPrizesPool).Alloc();
}

Ref<UIPooledPrizeDisplayEntryUltra> PrizeDisplayPoolManager::GetUltraPrizeDisplay() {
    // Null if the ultra template's display is of another class.
    return m_ultraPrizesPool.Alloc().As<UIPooledPrizeDisplayEntryUltra>();
}

void PrizeDisplayPoolManager::Free(const Ref<UIPooledPrizeDisplayEntry>& display) {
    // The special classes are tested first, since whatever remains goes to the small pool.
    if (display.As<UIPooledPrizeDisplayEntryLarge>()) {
        m_largePrizesPool.Free(display);
    } else if (display.As<UIPooledPrizeDisplayEntryUltra>()) {
        m_ultraPrizesPool.Free(display);
    } else if (display) {
        m_smallPrizesPool.Free(display);
    }
}

void PrizeDisplayPoolManager::ClearAllPools() {
    m_largePrizesPool.Reset();
    m_ultraPrizesPool.Reset();
    m_smallPrizesPool.Reset();
}

}  // namespace gridlane
