/*
 * Sorts the types of objectives into places and sends the player to the right one. PlaceOf chooses
 * the place, IsOpen asks the managers whether the player may go there yet, and GoTo leaves the
 * current mode, stores a target in the asset of the next mode where that mode takes one, and
 * requests the screen. TryNavigateTo runs these in that order and shows a message if the place is
 * locked. HasNavigationMethodFor needs only PlaceOf, so it can be true for a place that is still
 * locked.
 */
#include "features/progression/objectives/objective_navigation_helper.h"

#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/progression/objective_type.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(ObjectiveNavigationHelper)

namespace {

constexpr const char* kLinkToClubs = "gridlane://targetscreen=ClubsMapScreen";

void ExitGameMode() {
    Route(UIEventCode::GameMode_RequestExit);
}

}  // namespace

ObjectiveNavigationHelper::Place ObjectiveNavigationHelper::PlaceOf(int objectiveType) const {
    using enum ObjectiveType;
    static const std::vector<std::pair<Place, std::vector<ObjectiveType>>> kPlaces = {
        {Place::Ads, {WatchAd}},
        {Place::AnyMatch, {CompleteMatchAny, WinMatchAny}},
        {Place::Campaign, {CompleteMatchCampaign, WinMatchCampaign, CompleteCampaignMatchThreeStars, ReachRaceQuota}},
        {Place::Events,
         {CompleteMatchEvents, WinMatchEvents, CompleteSpecificEvent, WinSpecificEvent, CollectInventoryItem}},
        {Place::Clubs, {CompleteMatchClubs, WinMatchClubs}},
        {Place::Ladders, {CompleteMatchLadder, WinMatchLadder, CompleteSpecificLadder, WinSpecificLadder}},
        {Place::Festivals, {CompleteMatchFestival, WinMatchFestival}},
        {Place::Store,
         {SpendCashAnywhere, BuyPack, CollectCarRarity, CollectCarTyreType, CollectCarDriveType, CollectCarCountry,
          CollectCarGroundClearance, CollectCarFlexibleCriteria}},
        {Place::Garage, {SpendCashUpgrades, SpendCashFusions, UpgradeCarFlexibleCriteria, FuseCarFlexibleCriteria}},
    };
    auto type = static_cast<ObjectiveType>(objectiveType);
    // Relies on the order of the enumeration: both bounds and whatever is numbered between them
    // lead to the garage without being in the table. A type inserted between them joins silently,
    // and moving a bound changes the set.
    if (type >= UpgradeCarAny && type <= FuseCarLegendary) {
        return Place::Garage;
    }
    // Without the asset, the type goes on to the table, which doesn't list it, and ends as
    // Nowhere.
    if (type == CompleteFtueFlag && FtueGameModeEnum) {
        return Place::Lesson;
    }
    for (const auto& [place, types] : kPlaces) {
        if (std::ranges::count(types, type) > 0) {
            return place;
        }
    }
    return Place::Nowhere;
}

bool ObjectiveNavigationHelper::HasNavigationMethodFor(int objectiveType) const {
    return PlaceOf(objectiveType) != Place::Nowhere;
}

void ObjectiveNavigationHelper::TryNavigateTo(int objectiveType, const Param& target) {
    Place place = PlaceOf(objectiveType);
    // Tested before IsOpen(place), so that clubs without known rules take the link and don't
    // depend on CanPlayClubs. This needs open events; otherwise clubs are treated like the other
    // places.
    if (place == Place::Clubs && IsOpen(Place::Events) && m_clubsManager && !m_clubsManager->KnowsRules()) {
        CorvexCampaignCTAHandler::OpenUrl(kLinkToClubs);  // it waits for the rules
    } else if (IsOpen(place)) {
        // Nowhere counts as open in IsOpen, but GoTo returns at once for it, so such an objective
        // has no effect and shows no message.
        GoTo(place, target);
    } else {
        m_screenManager->ShowMessage(Localisation::Localise("OBJECTIVES_FEATURE_LOCKED"));
    }
}

bool ObjectiveNavigationHelper::IsOpen(Place place) const {
    std::string reason;
    switch (place) {
        case Place::AnyMatch:
            return IsOpen(Place::Events) || IsOpen(Place::Campaign);
        case Place::Campaign:
            return !m_ftueManager->IsCampaignMatchLocked(0, reason);
        case Place::Events:
            return m_eventModeManager->HasUnlockedEvents();
        case Place::Clubs:
            return IsOpen(Place::Events) && m_clubsManager &&
                   m_clubsManager->CanPlayClubs(m_playerLevelService->Level(), m_playerLevelService->EloScore());
        case Place::Ladders:
            return m_playerLevelService->Level() >= m_defaultPlayerUserProfile->DefaultUserProfile().LadderUnlockRQ();
        case Place::Festivals:
            return IsOpen(Place::Events) && m_tutorialManager->IsStoryCompleted(TutorialStory::FestivalsOnboarding);
        default:
            // Ads, the store, the garage and lessons have no lock here, and Nowhere comes this way
            // too.
            return true;
    }
}

/// Leaves the mode that the player is in before it says where the next one is to open, because leaving clears that.
void ObjectiveNavigationHelper::GoTo(Place place, const Param& target) {
    using enum GameEventCode;
    // Checked before ExitGameMode, so that an objective without a place doesn't take the player
    // out of the current mode.
    if (place == Place::Nowhere) {
        return;
    }
    ExitGameMode();
    auto mode = [](const char* name) { return Assets::Get<GameModeEnum>(name); };
    switch (place) {
        case Place::Nowhere:
            return;
        case Place::Ads:
            return Route(ProgressiveAds_RequestProgressiveAdsScreen);
        case Place::AnyMatch:
            // Events come first. Campaign needs no further check, because TryNavigateTo has made
            // sure that one of the two is open. The inner call requests the exit once more and
            // gets no target, so the mode is given GUID::Invalid or a new ModeMap.
            return GoTo(IsOpen(Place::Events) ? Place::Events : Place::Campaign, {});
        case Place::Campaign:
            mode("CampaignMode")->NavigationData = target ? target : Param::Of(ModeMap());
            return Route(SinglePlayerMode_RequestShowModeSelectScreen);
        case Place::Events:
            // Writes GUID::Invalid when there is no target, so that the id from an earlier visit
            // doesn't stay.
            mode("EventMode")->CurrentMatchGUID = target.ValueOr(GUID::Invalid);
            return Route(MultiPlayerMode_RequestShowModeSelectScreen);
        case Place::Clubs:
            mode("ClubsMode")->NavigationData = Param::Of(ModeMap());
            return Route(MultiPlayerMode_RequestShowModeSelectScreen);
        case Place::Ladders:
            mode("LadderMode")->CurrentMatchGUID = target.ValueOr(GUID::Invalid);
            return Route(GameMode_RequestEnterGameMode, mode("LadderMode"));
        case Place::Festivals:
            return Route(SinglePlayerMode_RequestShowModeSelectScreen);
        case Place::Store:
            return Route(Store_RequestStoreScreen);
        case Place::Garage:
            return m_screenManager->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::CardManagement);
        case Place::Lesson:
            // The pointer is set here, because PlaceOf returns Lesson only if it is.
            FtueGameModeEnum->NavigationData = target;
            return Route(SinglePlayerMode_RequestShowModeSelectScreen);
    }
}

void ObjectiveNavigationHelper::NavigateToMilestones() {
    ExitGameMode();
    Route(GameEventCode::Milestones_RequestMilestoneScreen);
}

}  // namespace gridlane
