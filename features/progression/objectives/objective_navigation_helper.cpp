#include "features/progression/objectives/objective_navigation_helper.h"

#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/progression/objective_type.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(ObjectiveNavigationHelper)

namespace {

void ExitGameMode() {
    Route(UIEventCode::GameMode_RequestExit);
}

void RequestExitGameModePreservingNavigationData(GameModeEnum& mode) {
    GUID match = mode.CurrentMatchGUID;
    Param navigationData = mode.NavigationData;
    ExitGameMode();
    mode.CurrentMatchGUID = match;
    mode.NavigationData = navigationData;
}

}  // namespace

std::shared_ptr<GameModeEnum> ObjectiveNavigationHelper::CampaignModeEnum() {
    return Assets::Get<GameModeEnum>("CampaignMode");
}

std::shared_ptr<GameModeEnum> ObjectiveNavigationHelper::EventModeEnum() {
    return Assets::Get<GameModeEnum>("EventMode");
}

std::shared_ptr<GameModeEnum> ObjectiveNavigationHelper::LadderModeEnum() {
    return Assets::Get<GameModeEnum>("LadderMode");
}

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
    if (type >= UpgradeCarAny && type <= FuseCarLegendary) {
        return Place::Garage;
    }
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

void ObjectiveNavigationHelper::TryNavigateTo(int objectiveType) {
    Place place = PlaceOf(objectiveType);
    if (IsOpen(place)) {
        GoTo(place);
    } else {
        m_screenManager->OpenPopup("MessagePopup", Localisation::Localise("OBJECTIVES_FEATURE_LOCKED"));
    }
}

bool ObjectiveNavigationHelper::IsOpen(Place place) const {
    switch (place) {
        case Place::Events:
            return m_ftueManager->IsMultiplayerUnlocked();
        case Place::Clubs:
            return IsOpen(Place::Events) && m_clubsManager &&
                   m_clubsManager->CanPlayClubs(m_playerLevelService->Level(), m_playerLevelService->EloScore());
        case Place::Ladders:
            return m_playerLevelService->Level() >= m_defaultPlayerUserProfile->DefaultUserProfile().LadderUnlockRQ();
        case Place::Festivals:
            return IsOpen(Place::Events) && m_tutorialManager->IsStoryCompleted(TutorialStory::FestivalsOnboarding);
        default:
            return true;
    }
}

void ObjectiveNavigationHelper::GoTo(Place place) {
    using enum GameEventCode;
    auto leaveFor = [](GameEventCode request) {
        ExitGameMode();
        Route(request);
    };
    switch (place) {
        case Place::Nowhere:
            return;
        case Place::Ads:
            return leaveFor(ProgressiveAds_RequestProgressiveAdsScreen);
        case Place::AnyMatch:
            return GoTo(IsOpen(Place::Events) ? Place::Events : Place::Campaign);
        case Place::Campaign:
            if (!CampaignModeEnum()->NavigationData) {
                CampaignModeEnum()->NavigationData = m_screenManager->GetScreen("PickLocationScreen");
            }
            return leaveFor(SinglePlayerMode_RequestShowModeSelectScreen);
        case Place::Events:
            return leaveFor(MultiPlayerMode_RequestShowModeSelectScreen);
        case Place::Clubs:
            ExitGameMode();
            Assets::Get<GameModeEnum>("ClubsMode")->NavigationData = m_screenManager->GetScreen("ClubsMapScreen");
            return Route(MultiPlayerMode_RequestShowModeSelectScreen);
        case Place::Ladders:
            RequestExitGameModePreservingNavigationData(*LadderModeEnum());
            return Route(GameMode_RequestEnterGameMode, LadderModeEnum());
        case Place::Festivals:
            return leaveFor(SinglePlayerMode_RequestShowModeSelectScreen);
        case Place::Store:
            return leaveFor(Store_RequestStoreScreen);
        case Place::Garage:
            ExitGameMode();
            return m_screenManager->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::CardManagement);
        case Place::Lesson:
            RequestExitGameModePreservingNavigationData(*FtueGameModeEnum);
            return Route(SinglePlayerMode_RequestShowModeSelectScreen);
    }
}

void ObjectiveNavigationHelper::NavigateToMilestones() {
    ExitGameMode();
    Route(GameEventCode::Milestones_RequestMilestoneScreen);
}

}  // namespace gridlane
