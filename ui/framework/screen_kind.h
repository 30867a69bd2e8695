// Tells screens and popups apart whose classes the asker can't include, because they belong to another floor.
#pragma once

#include <string_view>

#include "engine/core/describe.h"
#include "engine/core/object.h"

namespace gridlane {

/// A class, with all that derive from it: if (ScreenKinds::kCardPick.Includes(top.Get())).
struct ScreenKind {
    std::string_view className;

    bool Includes(const Object* screen) const {
        const ClassInfo* kind = screen ? ClassInfo::Find(className) : nullptr;
        return kind && screen->Class().IsA(*kind);
    }
};

namespace ScreenKinds {

inline constexpr ScreenKind kCardPick{"UIQuickChallengeCardPickScreen"};
inline constexpr ScreenKind kEventOpponentSkip{"UIEventOpponentSkipScreen"};
inline constexpr ScreenKind kEventVersus{"UIChallengeCardEventVSScreen"};
inline constexpr ScreenKind kCardPackStore{"UICardPackStoreScreen"};
inline constexpr ScreenKind kStore{"UIStoreScreen"};
inline constexpr ScreenKind kCardInfoPopup{"UICardInfoPopup"};
inline constexpr ScreenKind kCardUpgradePopup{"UICardUpgradePopup"};
inline constexpr ScreenKind kHeldCardsPopup{"UIHeldCardsPopup"};

}  // namespace ScreenKinds
}  // namespace gridlane
