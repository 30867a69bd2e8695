// The names of the screens by which the clubs' manager knows where the player is.
#pragma once

#include <string_view>

#include "ui/framework/screen_base.h"

namespace gridlane::club_screens {

inline constexpr std::string_view kBootSplash = "BootSplashScreen";
inline constexpr std::string_view kHome = "HomeScreen";
inline constexpr std::string_view kEventList = "PickEventMatchScreen";
inline constexpr std::string_view kFactions = "ClubEventFactionSelectScreen";
inline constexpr std::string_view kMap = "ClubsMapScreen";
inline constexpr std::string_view kBattle = "QuickEventMatchScreen";
inline constexpr std::string_view kEndOfEventReward = "ClubEventRewardScreen";

inline bool Is(const ScreenBase* screen, std::string_view name) {
    return screen && screen->Owner().Name() == name;
}

}  // namespace gridlane::club_screens
