// The objects on the screens that the lessons frame, point at, or wait for a tap on.
#pragma once

#include <string_view>

/// Names and paths for Scene::FindObject. Each is unique among the active objects, and its rectangle is what a frame
/// should surround. Whoever renames one of these objects in a template renames it here; a test finds each on its
/// screen.
namespace gridlane::LessonTarget {

// ---- Home and the bars

inline constexpr std::string_view kCampaignTile = "SinglePlayerModeSelectButton";
/// The canvas at the beginning of this path is disabled while the bar is hidden.
inline constexpr std::string_view kMyCarsButton =
    "BottomBarHomeButtonsCanvas/BottomBarHomeButtons/Buttons/MyCarsButton";
/// It is on the home screen and on the list of the lessons.
inline constexpr std::string_view kAchievementsButton = "EnterAchievementsButton";

// ---- The garage and the hand
inline constexpr std::string_view kHeldCarsButton = "HeldCarsButton";
inline constexpr std::string_view kGoButton = "NextButton/GoButton";
inline constexpr std::string_view kRequiredButton = "RequiredButton";
/// Exists once the required button has opened it.
inline constexpr std::string_view kRequirementsList = "RequiredButton/DropdownRequirementsFlexibleCriteria";
/// The switch in each requirement of that list.
inline constexpr std::string_view kRequirementSwitch = "Header/Switch";
/// These are in each entry of the held cards' grid.
inline constexpr std::string_view kHeldCardTop = "HeldCardRoot/Top";
inline constexpr std::string_view kHeldCardButtons = "HeldCardRoot/InfoPanel";
inline constexpr std::string_view kHeldCardKeepButton = "HeldCardRoot/InfoPanel/KeepButton";

inline constexpr std::string_view kTokensButton = "CRCButton";  // only shown to a player who has tokens

// ---- The popups of a card
inline constexpr std::string_view kUpgradeCardButton = "UpgradeCardButton";  // of a fusing card: opens the speed-up
inline constexpr std::string_view kSpeedUpBuyButton = "BuyButton";
inline constexpr std::string_view kCashBalance = "CashHighlightTarget";  // part of the upgrade popup, above the top bar
/// The button that upgrades the engine, and starts and confirms its fuse.
inline constexpr std::string_view kEngineButton = "Engine/TokenUpgradeButtonPanel/Content";
inline constexpr std::string_view kFuseCandidates = "CardFuseGridPanel";
inline constexpr std::string_view kFuseQuestion = "Top/Missing";  // the cars that lack, and in the end "Fuse?"

// ---- The back of a card
inline constexpr std::string_view kGroundClearanceRow = "FtueHighlightGroundClearance";

// ---- A match
inline constexpr std::string_view kMatchPreview = "CampaignMatchPreview";
inline constexpr std::string_view kRacesButton = "DeckOptions/RacesButton";  // opens and closes the preview
inline constexpr std::string_view kAutoFillButton = "AutoFill";
inline constexpr std::string_view kSkipMatchButton = "ChallengeResultsScreen/Canvas/Panel/ButtonGroup/SkipElement";

}  // namespace gridlane::LessonTarget
