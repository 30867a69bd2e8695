// Tells screens apart by the name of their class, for those that a game may be built without. The compiler can't
// check a name: wherever the class is there, ask `screen.As<UIHeldCardsPopup>()`, from a lower floor by an interface.
#pragma once

#include <string_view>

#include "engine/core/describe.h"
#include "engine/core/object.h"

namespace gridlane {

/// A class, with all that derive from it: if (ScreenKinds::kStore.Includes(top.Get())).
struct ScreenKind {
    std::string_view className;

    bool Includes(const Object* screen) const {
        const ClassInfo* kind = screen ? ClassInfo::Find(className) : nullptr;
        return kind && screen->Class().IsA(*kind);
    }
};

namespace ScreenKinds {

inline constexpr ScreenKind kEventOpponentSkip{"UIEventOpponentSkipScreen"};
inline constexpr ScreenKind kEventVersus{"UIChallengeCardEventVSScreen"};
inline constexpr ScreenKind kEventMatch{"UIEventMatchScreen"};
inline constexpr ScreenKind kLadderMatch{"UIDungeonLadderMatchScreen"};
inline constexpr ScreenKind kLadderCategories{"UILadderCategorySelectScreen"};
inline constexpr ScreenKind kFestivalLevels{"UIFestivalLevelSelectScreen"};
inline constexpr ScreenKind kCardPackStore{"UICardPackStoreScreen"};
inline constexpr ScreenKind kStore{"UIStoreScreen"};

}  // namespace ScreenKinds
}  // namespace gridlane
