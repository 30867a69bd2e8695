#pragma once

#include <string_view>

namespace gridlane {

struct SystemUtils {
    static constexpr std::string_view kBlueStacksName = "Bluestacks";

    /// Whether the game runs on an emulator, which is recognised by the name of its sensor.
    static bool IsRunningOnBluestacks();
    /// Whether the address leads into the game.
    static bool IsValidDeepLinkURL(std::string_view url) { return url.starts_with("gridlane://"); }
};

}  // namespace gridlane
