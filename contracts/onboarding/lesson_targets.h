// What the lessons look for on the screens, to frame it, point at it or wait for a tap on it.
#pragma once

#include <string_view>

/// Names and paths for Scene::FindObject. Each is unique among the active objects, and its rectangle is what a frame
/// should surround. Whoever renames one of these objects in a template renames it here; a test finds each on its
/// screen.
namespace gridlane::LessonTarget {

// ---- Home and the bars

inline constexpr std::string_view kCampaignTile = "SinglePlayerModeSelectButton";
inline constexpr std::string_view kBackButton = "BackButtonCircle";  // also closes the card information
/// The canvas at the beginning of this path is disabled while the bar is hidden.
inline constexpr std::string_view kMyCarsButton =
    "BottomBarHomeButtonsCanvas/BottomBarHomeButtons/Buttons/MyCarsButton";
/// On the home screen and on the list of the lessons.
inline constexpr std::string_view kAchievementsButton = "EnterAchievementsButton";

// ---- The garage and the hand
inline constexpr std::string_view kHeldCarsButton = "HeldCarsButton";
inline constexpr std::string_view kGoButton = "NextButton/GoButton";
inline constexpr std::string_view kRequiredButton = "RequiredButton";
/// Once that button has opened it.
inline constexpr std::string_view kRequirementsList = "RequiredButton/DropdownRequirementsFlexibleCriteria";
/// In each of its requirements.
inline constexpr std::string_view kRequirementSwitch = "Header/Switch";
/// In each entry of the held cards' grid.
inline constexpr std::string_view kHeldCardTop = "HeldCardRoot/Top";
inline constexpr std::string_view kHeldCardButtons = "HeldCardRoot/InfoPanel";
inline constexpr std::string_view kHeldCardKeepButton = "HeldCardRoot/InfoPanel/KeepButton";

inline constexpr std::string_view kTokensButton = "CRCButton";  // for a player who has tokens

// ---- The popups of a card
inline constexpr std::string_view kUpgradeCardButton = "UpgradeCardButton";  // of a fusing card: to the speed-up
inline constexpr std::string_view kSpeedUpBuyButton = "BuyButton";
inline constexpr std::string_view kCashBalance = "CashHighlightTarget";  // of the upgrade popup, over the top bar
/// Upgrades the engine, and starts and confirms its fuse.
inline constexpr std::string_view kEngineButton = "Engine/TokenUpgradeButtonPanel/Content";
inline constexpr std::string_view kFuseCandidates = "CardFuseGridPanel";

// ---- The back of a card
inline constexpr std::string_view kGroundClearanceRow = "FtueHighlightGroundClearance";

// ---- A match
inline constexpr std::string_view kMatchPreview = "CampaignMatchPreview";
inline constexpr std::string_view kAutoFillButton = "AutoFill";
inline constexpr std::string_view kSkipMatchButton = "ChallengeResultsScreen/Canvas/Panel/ButtonGroup/SkipElement";

}  // namespace gridlane::LessonTarget
