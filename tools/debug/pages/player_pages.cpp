// The debug pages of what the player has: level, balances, and the gifts that time and videos bring.
#include "contracts/game/game_event_code.h"
#include "features/progression/daily_gift/daily_reward_manager.h"
#include "foundation/events/event_router.h"
#include "match/ladders/ladder_prize.h"
#include "network/requests/ad_requests.h"
#include "player/currency.h"
#include "player/player.h"
#include "player/player_ads.h"
#include "player/player_level.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

// Shows the player's level, balances, next daily gift and video bonus. The first two pages only
// read. The other two offer an unlock button while their reward isn't ready: the gift asks its
// manager, whereas the bonus sends a server request and passes the answer on as an event.
void DrawLevel(PlayerLevel& level) {
    DebugLine("Level : {0}  (Next Level: {1}XP)", level.Level(), level.XPRequiredToLevelUp());
    DebugLine("XP: {0}", level.XP());
    DebugLine("Trophies : {0}", level.EloScore());
}
const DebugPage s_level("Player Level", DebugPage::Player, &DrawLevel);

void DrawBalances(Currency& currency) {
    using enum CurrencyType;
    // Only the currencies in this list are shown, in this order; a further one has to be added
    // here.
    for (CurrencyType type : {Cash, Gold, FestivalPasses}) {
        DebugLine("{0}: {1}", type, currency.GetBalance(type));
    }
}
const DebugPage s_balances("Currency", DebugPage::Player, &DrawBalances);

void DrawGift(DailyRewardManager& gifts) {
    const std::shared_ptr<LadderPrize>& next = gifts.NextReward();
    // The next gift can be null, and the lines below read from it, so the page stops here.
    if (!next) {
        return DebugHint("No next gift is known.");
    }
    DebugLine("Reward: {0}", next->Type());
    DebugLine("Value: {0}", next->GetPrizeValueAsString());
    DebugLine("Total claims: {0}", gifts.TotalGiftsClaimed());
    DebugLine("Next reward: {0}", DebugTime(gifts.DateNextRewardAvailable()));
    // A gift that is due needs no unlocking, so the hint replaces the button. Otherwise the button
    // is there, but held back while an unlock is already requested.
    if (gifts.IsGiftAvailable()) {
        DebugHint("It is due.");
    } else if (ImmediateGui::Button("Unlock", !gifts.IsDebugUnlockRequested())) {
        gifts.DebugUnlock();
    }
}
const DebugPage s_gift("Daily Gift", DebugPage::Progress, &DrawGift);

void DrawVideoBonus(Player& player) {
    const PlayerAds& ads = *player.PlayerAds();
    DebugLine("Pips: {0}/{1}", ads.AdState(), PlayerAds::kNumPipsBeforeBonus);
    DebugLine("Videos watched: {0}", ads.TotalAdsWatched());
    if (ads.IsBonusReady()) {
        DebugHint("The bonus is ready.");
    } else if (ImmediateGui::Button("Unlock bonus now", DebugPages::CanSend())) {
        DebugPages::Send(DebugUnlockAdBonusRequest{}, "PlayerAds:DebugUnlockBonusNow - ", [](AdsDto& answer) {
            // The answer is only a reference here, so it is copied into a shared object that the
            // event's receivers can hold on to after this callback ends.
            Route(GameEventCode::Network_ReceivedAds, std::make_shared<AdsDto>(answer));
        });
    }
}
const DebugPage s_videoBonus("Video Bonus", DebugPage::Store, &DrawVideoBonus);

}  // namespace

}  // namespace gridlane
