// A list of the screens to load.
#pragma once

#include <string>
#include <vector>

#include "engine/core/describe.h"

namespace gridlane {

/// These lists are assets in data/assets/.
class UIScreenNames : public Object {
    DESCRIBE(UIScreenNames, Object, name, m_screenNames)
public:
    std::string name;

    const std::vector<std::string>& ScreenNames() const { return m_screenNames; }
    int Length() const { return static_cast<int>(m_screenNames.size()); }

private:
    std::vector<std::string> m_screenNames;
};

}  // namespace gridlane
