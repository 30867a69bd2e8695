/*
 * Holds the steps that several tutorial overlays share, as static functions without state. They
 * act by routing events or by changing a screen, so the overlays can pass them directly as tap
 * callbacks.
 */
#include "features/onboarding/tutorial/opening/way_to_campaign.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "foundation/events/event_router.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "platform/haptics.h"

namespace gridlane {

const LocationData& WayToCampaign::FirstLocation() {
    return *Game::CampaignList()->DefaultCampaign().Locations().at(0);
}

void WayToCampaign::ShowSinglePlayerModes() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
}

void WayToCampaign::SelectFirstLocation() {
    Route(UIEventCode::Location_Selected, &FirstLocation());
}

void WayToCampaign::TakeQuitButtonAway(const IScreenManager& screens) {
    using PickScreen = UIQuickChallengeCardPickScreenWithOpponentHand;
    // The screen is changed before it is shown for the match, so the manager must already be able
    // to supply it. The haptic answers the tap that the callers have just awaited.
    screens.Get<PickScreen>()->SetShowQuitButton(false);
    Haptics::Play(HapticFeedback::LightImpact);
}

}  // namespace gridlane
