/*
 * Runs the festivals' tutorial as one coroutine for each screen's overlay. The first two scripts
 * offer a tap whose handler routes an event, and end without waiting for it. The last two go
 * through their steps in order, wait for each, and then call Complete. The second also calls
 * Complete if it finds no open festival to point at.
 */
#include "features/festivals/tutorial/ui_festival_tutorial_overlays.h"

#include "contracts/festivals/festival_event_code.h"
#include "contracts/game/game_event_code.h"
#include "features/festivals/festival_mode_select_tile_controller.h"
#include "platform/haptics.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIHomeScreenFestivalTutorialOverlay)
DESCRIBED(UISinglePlayerSelectScreenFestivalTutorialOverlay)
DESCRIBED(UIFestivalAreaScreenTutorialOverlay)
DESCRIBED(UIFestivalLevelSelectScreenTutorialOverlay)

Routine UIHomeScreenFestivalTutorialOverlay::Script() {
    OfferTap(0, [] {
        Haptics::Play(HapticFeedback::LightImpact);
        Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
    });
    // Nothing is awaited here, so this statement is what makes the function a coroutine.
    co_return;
}

Routine UISinglePlayerSelectScreenFestivalTutorialOverlay::Script() {
    Ref<UIRecyclingList> list = ParentScreen()->Owner().FindBelow<UIRecyclingList>(Inactive::Skip);
    for (int index = 0; index < list->GridDataSource().Count(); ++index) {
        if (auto* festival = list->GridDataSource()[index].As<FestivalModeSelectTileController>()) {
            // The first festival in the list decides: if it is locked the search ends, and if it
            // is open the script returns below. Later festivals are not looked at.
            if (festival->State() == FestivalModeSelectTileController::FestivalTileObjectState::LOCKED) {
                break;
            }
            list->ScrollToObject(list->GridDataSource()[index]);
            // A recycling list has tiles only for the items in or near view, so TileOf is asked
            // after the scrolling has ended.
            AWAIT(Until([list] { return !list->IsScrollingToObject(); }));
            auto enter = [] {
                Haptics::Play(HapticFeedback::LightImpact);
                Route(FestivalEventCode::FTUE_SINGLEPLAYER_MODE_SELECT_SCREEN_CLICKED);
            };
            OfferTap(0, enter, TileOf(*list, index));
            co_return;
        }
    }
    Complete();  // otherwise, with no festival open, home would send the player here for ever
}

Routine UIFestivalAreaScreenTutorialOverlay::Script() {
    enum { kAreas, kBoss, kBegin };
    SendAnalyticsEvent("Flow.Festivals.Rules");
    AWAIT(Tell(kAreas));
    AWAIT(Tell(kBoss));
    AWAIT(AskForTap(kBegin));
    Route(FestivalEventCode::FTUE_FESTIVAL_AREA_SCREEN_CLICKED);
    AWAIT(AskForTap(kBegin));
    Complete();
}

Routine UIFestivalLevelSelectScreenTutorialOverlay::Script() {
    enum { kPasses, kTerms, kPrizes };
    // Looked up once, before the first step, because the last two steps both point at this tile.
    Ref<SceneObject> first = TileOf(*ParentScreen()->Owner().FindBelow<UIRecyclingList>(Inactive::Skip), 0);
    SendAnalyticsEvent("Flow.Festivals.Renown");
    AWAIT(Tell(kPasses));
    AWAIT(Tell(kTerms, first));
    AWAIT(AskForTap(kPrizes, first));
    SendAnalyticsEvent("Flow.Festivals.End");
    // Complete is called before the event is routed, so whoever handles the event runs after that
    // call.
    Complete();
    Route(FestivalEventCode::FTUE_FESTIVAL_COMPLETE);
}

}  // namespace gridlane
