// Loads assets on worker threads before the template that needs them is instantiated.
#pragma once

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/scene/routine.h"

namespace gridlane {

/// A template that is instantiated loads missing assets within its own frame, which the player sees as a stutter. Keep
/// this object until the template has been instantiated.
class AssetsAhead {
public:
    /// Loads all assets of type T whose names, including the folder, begin with `prefix`.
    template <class T>
    void Add(const std::string& prefix) {
        for (const std::string& name : Assets::Names<T>(prefix)) {
            m_loads.push_back(Assets::Load<T>(name));
        }
    }
    bool IsEmpty() const { return m_loads.empty(); }
    Wait AllLoaded() const {
        return Until([this] { return std::ranges::all_of(m_loads, &AssetLoad::IsDone); });
    }

private:
    std::vector<std::shared_ptr<AssetLoad>> m_loads;
};

}  // namespace gridlane
