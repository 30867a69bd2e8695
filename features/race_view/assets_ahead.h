// What a template will ask for, read by workers before it is instantiated.
#pragma once

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/scene/routine.h"

namespace gridlane {

/// Instantiating reads what is missing within its frame, which the player sees as a stutter. Keep this until then.
class AssetsAhead {
public:
    /// All of that kind whose name, with its folder, begins so.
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
