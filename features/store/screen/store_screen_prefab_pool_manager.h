// Keeps the small widgets of the store's details popup, so that they can be used again each time the popup is filled.
#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "engine/core/members.h"
#include "features/store/packs/ui_card_drop_rate_row.h"
#include "features/store/screen/details/ui_store_slider.h"
#include "platform/assets/prefab_pool.h"
#include "ui/widgets/small/info_lines.h"

namespace gridlane {

class StoreScreenPrefabPoolManager {
public:
    static constexpr int kInitialPoolInstantiationCount = 2;

    /// Widgets that aren't in use are kept below the staging area, hidden.
    explicit StoreScreenPrefabPoolManager(const Ref<SceneObject>& stagingArea)
        : m_pools({"StoreTierButton", kInitialPoolInstantiationCount, true, stagingArea},
                  {"StoreRarityLine", kInitialPoolInstantiationCount, true, stagingArea},
                  {"CardDropRateRow", kInitialPoolInstantiationCount, true, stagingArea}) {}

    /// Shows a widget as the last child of `parent`, and adds it to `taken`.
    template <class Widget>
    Widget& Take(SceneObject& parent, std::vector<Ref<Widget>>& taken) {
        Widget& widget = *taken.emplace_back(std::get<PrefabPool<Widget>>(m_pools).Alloc());
        widget.Owner().SetParent(&parent, Keep::Local);
        widget.Owner().SetActive(true);
        return widget;
    }

    template <class Widget>
    void Free(std::vector<Ref<Widget>>& taken) {
        for (const Ref<Widget>& widget : std::exchange(taken, {})) {
            std::get<PrefabPool<Widget>>(m_pools).Free(widget);
        }
    }

    /// Destroys the widgets that aren't in use.
    void ClearAllPools() {
        std::apply([](auto&... pool) { (pool.Reset(), ...); }, m_pools);
    }

private:
    std::tuple<PrefabPool<UIStoreScreenTierButton>, PrefabPool<UIRewardRarity>, PrefabPool<UICardDropRateRow>> m_pools;
};

}  // namespace gridlane
