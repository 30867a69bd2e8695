#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/object.h"

namespace gridlane {

/// The base of data assets that are a list of rows.
template <class T>
class ScriptableObjectsList : public Object {
protected:
    /// The first element for which the predicate holds, or an empty T.
    T Find(const auto& predicate) const {
        auto found = std::ranges::find_if(m_objectsList, predicate);
        return found == m_objectsList.end() ? T() : *found;
    }

    std::vector<T> m_objectsList;
};

}  // namespace gridlane
