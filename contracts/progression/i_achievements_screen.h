// Marks the screen of the achievements, for the lesson that leads there.
#pragma once

namespace gridlane {

class IAchievementsScreen {
public:
    virtual ~IAchievementsScreen() = default;
};

}  // namespace gridlane
