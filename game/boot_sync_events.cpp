/*
 * Spreads one boot sync answer over the game's events, each part under its own code. Absent
 * records send nothing, while the deck and the wishlists are routed in either case. The packs to
 * open take another way: they go directly to the pop-up service. The event for the whole answer
 * comes last.
 */
#include "game/boot_sync_events.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/store/i_webshop_popup_service.h"
#include "foundation/events/event_router.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"
#include "network/records/ftue_records.h"
#include "network/records/progression_records.h"
#include "network/records/rewarded_ad_records.h"
#include "network/records/store_records.h"

namespace gridlane {

namespace {

// T is deduced from the record alone, because type_identity_t keeps the code out of it. The code
// must then convert to CodeFor<T>.
template <class T>
void RouteIfSet(std::type_identity_t<CodeFor<T>> code, const std::shared_ptr<T>& record) {
    if (record) {
        Route(code, record);
    }
}

// Unlike RouteIfSet, this routes an absent list too, as an empty Param, so the event is raised in
// both cases.
void RouteListOrNothing(EnumValue code, const auto& list) {
    EventRouter::Global().RouteEvent(code, list ? Param::Of(*list) : Param());
}

}  // namespace

void RouteBootSync(const std::shared_ptr<GameSyncResponseDto>& answer) {
    using enum GameEventCode;
    RouteListOrNothing(Network_ReceivedPlayerDeck, answer->playerDeck);
    if (answer->packsToOpen) {
        // The service is also handed the deck service, at a point where the deck's own event has
        // already been routed.
        Game::Find<IWebshopPopupService>()->RefreshData(*answer->packsToOpen, Game::Find<IPlayerDeckService>());
    }
    RouteIfSet(Network_ReceivedUserProfile, answer->user);
    RouteIfSet(Network_ReceivedAds, answer->ads);
    RouteIfSet(Network_ReceivedTutorialProgress, answer->ftueProgress);
    if (answer->manufacturers) {
        std::vector<std::string> names;
        for (const OptionalText& name : *answer->manufacturers) {
            names.push_back(*name);
        }
        // The names are copied out of their OptionalText wrappers, so the event carries plain
        // strings, which are moved into it.
        Route(Network_ReceivedUserPrizeCarData, std::move(names));
    }
    RouteIfSet(Network_ReceivedDailyRewardPlayerData, answer->dailyGift);
    RouteIfSet(Network_ReceivedDailyRewardConfig, answer->dailyGiftConfig);
    RouteIfSet(Network_ReceivedRewardedAdConfig, answer->rewardedAd);
    RouteIfSet(Network_RecievedProgressiveAdsConfig, answer->rewardedAdList);
    if (answer->configVars) {
        // Of `configVars`, only this one value is routed by itself.
        Route(Network_ReceivedTermsOfServiceDate, *answer->configVars->TosDate);
    }
    RouteListOrNothing(Network_WishlistSync, answer->wishlists);
    // Has a code of its own apart from `ftueProgress`, so an answer with both raises two events.
    RouteIfSet(Network_NewFtueDataReceived, answer->ftueProgressV2);
    // Must stay last: it tells that the parts above have been routed. It carries the whole answer,
    // with the parts that have no event of their own.
    Route(Network_BootSyncComplete, answer);
}

}  // namespace gridlane
