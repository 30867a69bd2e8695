/*
 * Points the way from the home screen to the first two campaign matches, for both stories. Most
 * steps make one tap offer and end; its callback routes the event that opens the next screen. The
 * exception is the home step of SecondMatch, which may first ask the server for the pack's cards
 * and spread the reply through events. The progress of ClaimedSecondMatchPack steers both that
 * request and the choice on the match screen.
 */
#include "features/onboarding/tutorial/overlays/campaign_overlays.h"

#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/assets/assets.h"
#include "features/campaign/locations/ui_location_grid.h"
#include "features/campaign/locations/ui_pick_location_screen.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "network/records/campaign_records.h"
#include "network/requests/store_requests.h"
#include "platform/haptics.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

DESCRIBED(UIHomeScreenFirstLocationTutorialOverlay)
DESCRIBED(UIHomeScreenSecondMatchTutorialOverlay)
DESCRIBED(UISinglePlayerModeSelectFirstLocationTutorialOverlay)
DESCRIBED(UIPickLocationScreenFirstLocationTutorialOverlay)
DESCRIBED(UIPickLocationScreenSecondMatchTutorialOverlay)
DESCRIBED(UIPickMatchScreenSecondMatchTutorialOverlay)

namespace {

const LocationData& FirstLocation() {
    return *Game::CampaignList()->DefaultCampaign().Locations().at(0);
}

void SelectFirstLocation() {
    Route(UIEventCode::Location_Selected, &FirstLocation());
}

void ShowSinglePlayerModes() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
}

}  // namespace

Routine UIHomeScreenFirstLocationTutorialOverlay::Script() {
    OfferTap(0, &ShowSinglePlayerModes);
    co_return;
}

Routine UIHomeScreenSecondMatchTutorialOverlay::Script() {
    // Both conditions are needed. Before the pack has been claimed the player gets it from the
    // store, and as long as any card is held there is nothing to replace. The claim is awaited, so
    // the tap is offered only after the reply has been handled.
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::ClaimedSecondMatchPack) &&
        Game::Find<IPlayerDeckService>()->HeldCards().empty()) {
        AWAIT(TryClaimSecondMatchPack());
    }
    OfferTap(0, &ShowSinglePlayerModes);
}

Routine UIHomeScreenSecondMatchTutorialOverlay::TryClaimSecondMatchPack() {
    // Set before the request is made, so that the context is in place when it goes out.
    Game::SetRequestContext(RequestAnalyticsContext::CardPack, GUID::Invalid.ToString(), "SecondMatchPack");
    Reply claim = Game::Find<IGenericNetworkRequestHandler>()->Ask(ClaimSecondMatchPackRequest{});
    AWAIT(claim);
    // A failed claim changes nothing here, and Script still offers the tap, so the player isn't
    // stuck at home.
    if (!claim) {
        co_return;
    }
    CardRecordList cards = CardDataUtils::CardRecordListFromDtoConvertion(*claim->newCards);
    // Sorted upwards, and the loop holds the cards in that order: ratings of 40, 25 and 60 are
    // held as 25, 40, 60, with the best card last.
    std::ranges::sort(cards, {}, [](const auto& card) { return card->CardData().HandRating(); });
    for (const std::shared_ptr<CardRecord>& card : cards) {
        Route(UIEventCode::Card_Hold, card);
    }
    // Tutorial progress may be absent from the reply and is passed on only if it is there.
    if (claim->ftueProgress) {
        Route(GameEventCode::Network_ReceivedTutorialProgress, claim->ftueProgress);
    }
    for (const auto& location : *claim->campaignProgress) {
        Route(GameEventCode::Network_ReceivedCampaignProgressLocation, location);
    }
}

Routine UISinglePlayerModeSelectFirstLocationTutorialOverlay::Script() {
    auto enterCampaign = [] {
        Haptics::Play(HapticFeedback::LightImpact);
        Route(GameEventCode::GameMode_RequestEnterGameMode, Assets::Get<GameModeEnum>("CampaignMode"));
    };
    OfferTap(0, enterCampaign, TileOf(*ParentScreen()->Owner().FindBelow<UIRecyclingList>(Inactive::Skip), 0));
    co_return;
}

Routine UIPickLocationScreenFirstLocationTutorialOverlay::Script() {
    Ref<UIRecyclingList> map = Parent<UIPickLocationScreen>().LocationGrid();
    Route(AnalyticsEventCode::OnBoarding_PickLocation);
    // The map may have been left scrolled elsewhere, so the offer waits until its first tile is
    // back in place.
    AWAIT(ScrollToStart(map));
    auto select = [] {
        Route(AnalyticsEventCode::Flow_UK);
        // The boss's story is requested first, so that it comes ahead of whatever the selected
        // location sets off.
        Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::LocationBossUK1);
        SelectFirstLocation();
    };
    OfferTap(0, select, TileOf(*map, 0));
}

Routine UIPickLocationScreenSecondMatchTutorialOverlay::Script() {
    OfferTap(0, &SelectFirstLocation, TileOf(*Parent<UIPickLocationScreen>().LocationGrid(), 0));
    co_return;
}

Routine UIPickMatchScreenSecondMatchTutorialOverlay::Script() {
    enum { kMoreCars, kBuyCars, kPlayIt };
    // The index is zero-based and has to agree with Matches().at(1) below, or the highlight and
    // the tap would mean different matches.
    Ref<SceneObject> tile = TileOf(*Parent<UIPickMatchScreen>().MatchGrid(), 1);
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::ClaimedSecondMatchPack)) {
        OfferTap(kPlayIt, [] { Route(UIEventCode::Match_Selected, FirstLocation().Matches().at(1)); }, tile);
    } else {
        AWAIT(Tell(kMoreCars, tile));
        OfferTap(kBuyCars, [this] { m_screenManager->Show<UICardPackStoreScreen>(); });
    }
}

}  // namespace gridlane
