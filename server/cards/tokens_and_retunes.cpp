// Upgrades that tokens pay for, and the one retune of a card.
#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/tune.h"
#include "contracts/cards/car_types.h"
#include "contracts/player/currency_amount.h"
#include "foundation/sheets/design_table.h"
#include "network/records/card_records.h"
#include "network/records/debug_responses.h"
#include "network/requests/card_care_requests.h"
#include "platform/time/time_utils.h"
#include "player/inventory/item_list.h"
#include "player/inventory/item_types.h"
#include "server/cards/workshop.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

namespace {

// Turns the levels of a request into a Tune, or refuses them with 400. Whether a certain card may
// get that tune is left to the callers.
Tune LegalTune(const std::vector<int>& levels) {
    std::optional<Tune> tune = Tune::FromLevels(levels);
    if (!tune) {
        throw Refusal(400, "No card can have these upgrades");
    }
    return *tune;
}

// Writes the tune without checking or charging anything. The callers must have settled before
// whether the card may have it and what it costs.
void SetTune(CardRecordDto& stored, const Tune& tune, DateTime now) {
    CardRecord card(stored, now);
    tune.ApplyTo(card);
    StoreUpgrades(stored, card);
}

// The token depends on the kind of step and on the tier of the car. Since the check for cars that
// take no tokens is made here, everything that asks for a token's id passes through it.
GUID TokenFor(const CardRecord& card, std::string_view type) {
    if (!TakesTokens(card)) {
        throw Refusal(400, "That car takes no tokens");
    }
    return DesignTable<ItemList>()->Token(type, card.CardData().Tier()).id;
}

/// Does one step and takes a token for it, whatever the step costs in cash.
template <class R>
void PayWithToken(Call& call, const R& request, FuseOrUpgradeTokenUseResponseDto& answer, std::string_view type,
                  CurrencyAmount (*step)(CardRecordDto&, CardUpgradeType, DateTime)) {
    // The step is UpgradePart or BeginFuse, which do their own checks and throw before the token
    // is taken. The cash price that they return is ignored.
    DateTime now = call.server.Now();
    answer.upgradedCard = KeptCard(*call.player, request.cardRecordId);
    CardRecord card(*answer.upgradedCard, now);
    // The game names the token it wants to spend, but it has to be the very one that this card and
    // this kind of step call for.
    if (request.tokenId != TokenFor(card, type)) {
        throw Refusal(400, "That token doesn't fit this step");
    }
    step(*answer.upgradedCard, PartNamed(request.part), now);
    ChangeItemCount(*call.player, request.tokenId, -1);
    CountDeed(*call.player, {.type = type == kFuseTokenType ? ObjectiveType::FuseCarAny : ObjectiveType::UpgradeCarAny,
                             .car = &card.CardData()});
    answer.inventory = HeldItems(*call.player);
}

void UpgradeCardWithToken(Call& call, const UpgradeCardWithTokenRequest& request,
                          FuseOrUpgradeTokenUseResponseDto& answer) {
    PayWithToken(call, request, answer, kUpgradeTokenType, &UpgradePart);
}
const Endpoint s_upgradeCardWithToken(&UpgradeCardWithToken);

void FuseCardWithToken(Call& call, const FuseCardWithTokenRequest& request, FuseOrUpgradeTokenUseResponseDto& answer) {
    PayWithToken(call, request, answer, kFuseTokenType, &BeginFuse);
}
const Endpoint s_fuseCardWithToken(&FuseCardWithToken);

/// The fuses of a turbo upgrade take no time.
void TurboUpgradeCard(Call& call, const TurboUpgradeCardRequest& request, TurboUpgradeResponseDto& answer) {
    DateTime now = call.server.Now();
    // IdleCard refuses a card whose fuse is still running, so the tokens are worked out from a
    // card that is at rest.
    answer.playerCard = IdleCard(*call.player, request.cardRecordId, now);
    CardRecord card(*answer.playerCard, now);
    Tune target = LegalTune(request.upgradeLevels);
    std::optional<TokenCount> tokens = Tune::Of(card).TokensToReach(target);
    // There are two conditions: the tune can be reached from the card's present one, and it is one
    // of the presets. A tune that is legal but not a preset is refused here.
    if (!tokens || std::ranges::none_of(kPresetTunes, [&](int code) { return Tune::Preset(code) == target; })) {
        throw Refusal(400, "That card can't be taken to this tune");
    }
    ChangeItemCount(*call.player, TokenFor(card, kUpgradeTokenType), -tokens->upgradeTokens);
    ChangeItemCount(*call.player, TokenFor(card, kFuseTokenType), -tokens->fuseTokens);
    // Each token counts as one deed. A target that takes 3 upgrade tokens and 2 fuse tokens counts
    // as 3 upgrades and 2 fuses.
    CountDeed(*call.player,
              {.type = ObjectiveType::UpgradeCarAny, .amount = tokens->upgradeTokens, .car = &card.CardData()});
    CountDeed(*call.player, {.type = ObjectiveType::FuseCarAny, .amount = tokens->fuseTokens, .car = &card.CardData()});
    // The tune is set in one go and not through BeginFuse, so no waiting time is written to the
    // card.
    SetTune(*answer.playerCard, target, now);
    answer.inventory = HeldItems(*call.player);
}
const Endpoint s_turboUpgradeCard(&TurboUpgradeCard);

// Checks in turn that the levels are legal, that the card may be retuned at all, and that the new
// tune is a permitted change from the present one. A retune costs neither cash nor tokens.
void RetuneCard(Call& call, const RetuneCardRequest& request, RetuneCardResponseDto& answer) {
    DateTime now = call.server.Now();
    answer.upgradedCard = IdleCard(*call.player, request.cardRecordId, now);
    CardRecord card(*answer.upgradedCard, now);
    Tune target = LegalTune(request.upgradeType);
    if (!card.CanBeRetuned()) {
        throw Refusal(400, "That card can't be retuned");
    }
    if (!Tune::Of(card).CanBeRetunedTo(target)) {
        throw Refusal(400, "A retune keeps a card's upgrade points and fuse points, and moves some of them");
    }
    // This time is the one trace that a retune leaves besides the new levels. Without it the card
    // wouldn't show that it has had its retune.
    answer.upgradedCard->lastRetunedAt = TimeUtils::BuildJavaScriptTimeString(now);
    SetTune(*answer.upgradedCard, target, now);
}
const Endpoint s_retuneCard(&RetuneCard);

// Skips the presets, the tokens and the rules for retunes. What remains is that the levels are
// legal and that the card isn't being fused.
void ForceCardUpgrade(Call& call, const DebugForceCardUpgradeRequest& request,
                      DebugForceCardUpgradeResponseDto& answer) {
    answer.upgradedCard = IdleCard(*call.player, request.cardRecordId, call.server.Now());
    SetTune(*answer.upgradedCard, LegalTune(request.upgradeType), call.server.Now());
}
const Endpoint s_forceCardUpgrade(&ForceCardUpgrade);

}  // namespace

}  // namespace gridlane
