// The types of items that the game has a use for. The server may send others.
#pragma once

namespace gridlane {

inline constexpr const char* kFuseTokenType = "fuseToken";
inline constexpr const char* kUpgradeTokenType = "upgradeToken";
inline constexpr const char* kBlueprintTypeName = "blueprint";
inline constexpr const char* kComponentTypeName = "component";

}  // namespace gridlane
