// Answers the requests about the season's pass, and adds its progress to all other answers.
#include "contracts/player/currency_type.h"
#include "network/requests/battle_pass_requests.h"
#include "network/requests/progression_requests.h"
#include "platform/time/time_utils.h"
#include "server/balances.h"
#include "server/game_server.h"
#include "server/progression/season_pass.h"

namespace gridlane {

namespace {

// Getting a pass isn't a mere lookup: its constructor starts the season or draws the goals of the
// day if that is due, and writes both to the player's record. Two calls within one request thus
// find the same state.
SeasonPass PassOf(Call& call) {
    return {*call.player, call.server.Now()};
}

constexpr const char* kProgress = "milestones' progress";
constexpr const char* kNewDay = "milestones' new day";

// Without deeds no pass is built at all, so such an answer neither begins a new day nor carries
// news.
SideData::News CountDeeds(Call& call) {
    if (call.player->Deeds().empty()) {
        return {};
    }
    // This comes before the counting because it may draw new goals: the first deeds of a day then
    // count for today's goals, not yesterday's.
    SeasonPass pass = PassOf(call);
    bool hasCounted = pass.CountDeeds();
    // A new day outranks mere progress, as TellProgress then sends the whole state, which holds
    // the progress too.
    return pass.HasBegunNewDay() ? SideData::News{kNewDay} : hasCounted ? SideData::News{kProgress} : SideData::News();
}

void TellProgress(Call& call, const SideData::News& news, RootGridlaneNetworkResponseDto& answer) {
    // After a new day the game needs the full state, since all goal indexes have changed.
    // Otherwise the progress is enough, and it is left out if the answer already carries the full
    // state.
    if (std::ranges::count(news, kNewDay) > 0) {
        answer.battlePassPlayerData = PassOf(call).State();
    } else if (std::ranges::count(news, kProgress) > 0 && !answer.battlePassPlayerData) {
        answer.battlePassData = PassOf(call).Progress();
    }
}
const SideData s_progress(&CountDeeds, &TellProgress);

// ---- Requests of the milestones

void Sync(Call& call, const MilestoneSyncRequest&, MilestoneSyncResponseDto& answer) {
    // If a season has just ended, this constructor has moved its unclaimed prizes to the left-over
    // ones, so they already show up below.
    SeasonPass pass = PassOf(call);
    answer.battlePass = pass.Describe();
    answer.leftOverPrizes = pass.LeftOverPrizes();
    answer.battlePassPlayerData = pass.State();
}
const Endpoint s_sync(&Sync);

void ClaimMilestonePrizes(Call& call, const ClaimMilestonePrizesRequest& request,
                          MilestoneClaimPrizeResponseDto& answer) {
    SeasonPass pass = PassOf(call);
    // The pass is that of the current season by now, so a request that still names an ended one is
    // refused here, before anything is claimed.
    pass.CheckSeason(request.battlePassId);
    SeasonPass::Cards cards = pass.ClaimAll(call);
    answer.individualCards = std::move(cards.single);
    answer.cardPackCards = std::move(cards.ofPacks);
    // Taken after ClaimAll, so that the prizes just claimed are marked in it.
    answer.battlePassPlayerData = pass.State();
}

// ---- Requests of the battle pass, on which the milestones are built

/// Calls `act` with the player's pass, after checking the season that the request names, and fills in what all these
/// answers have in common.
template <Request R, void (*act)(Call&, SeasonPass&, const R&, typename R::Answer&)>
void WithPass(Call& call, const R& request, typename R::Answer& answer) {
    SeasonPass pass = PassOf(call);
    // Only some requests name a season; for the others this check is compiled away.
    if constexpr (requires { request.battlePassId; }) {
        pass.CheckSeason(request.battlePassId);
    }
    // The action runs before the common fields are filled in, so that they show its result. If it
    // throws a Refusal, none of them is written.
    act(call, pass, request, answer);
    if constexpr (requires { answer.battlePass; }) {
        answer.battlePass = pass.Describe();
    }
    if constexpr (requires { answer.battlePassPlayerData; }) {
        answer.battlePassPlayerData = pass.State();
    }
    answer.requestId = StrictGUID(GUID::Generate().ToString());
    answer.serverTime = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
}

// There is nothing to do here, because WithPass fills in the description and the state wherever
// the answer has fields for them.
void GetData(Call&, SeasonPass&, const GetBattlePassDataRequest&, GetBattlePassDataResponse&) {}
const Endpoint s_getData(&WithPass<GetBattlePassDataRequest, GetData>);

void ClaimListed(Call& call, SeasonPass& pass, const ClaimBattlePassPrizesRequest& request,
                 BattlePassClaimPrizesResponse& answer) {
    pass.Claim(call, request.levelsToClaim);
    // This answer has the state under another name than the one WithPass looks for, so it is set
    // here, after the claim.
    answer.battlePassData = pass.State();
}

/// Two different requests share this path. The one with a list of prizes gets another kind of answer.
void ClaimPrizes(Call& call, WebAnswer& written) {
    // R is deduced from the request parameter of the function passed in. This way both kinds of
    // request are read, answered and written by the same three steps.
    auto answerWith = [&]<class R>(void (*answer)(Call&, const R&, typename R::Answer&)) {
        typename R::Answer record;
        answer(call, call.Read<R>(), record);
        return Endpoint::Write(call, record);
    };
    // The presence of the key decides, not its content: an empty list still goes to ClaimListed,
    // where Claim refuses it.
    written = call.payload.contains("levelsToClaim") ? answerWith(&WithPass<ClaimBattlePassPrizesRequest, ClaimListed>)
                                                     : answerWith(&ClaimMilestonePrizes);
}
// The path is given explicitly, as ClaimPrizes has no request type in its signature.
const Endpoint s_claimPrizes(ClaimMilestonePrizesRequest::kPath, &ClaimPrizes);

void ClaimAll(Call& call, SeasonPass& pass, const ClaimAllBattlePassPrizesRequest&,
              BattlePassClaimPrizesResponse& answer) {
    // This covers the current season only. Prizes left over from earlier ones are handed out by
    // ClaimMilestonePrizes.
    pass.Claim(call, pass.Claimable());
    answer.battlePassData = pass.State();
}
const Endpoint s_claimAll(&WithPass<ClaimAllBattlePassPrizesRequest, ClaimAll>);

/// Refuses if the price has changed since the player saw it.
void ChargeGold(Call& call, int price, int shownPrice) {
    // The amount charged is the server's own. If the player saw 90 and the price is 100, the
    // request ends here and no gold is taken.
    if (price != shownPrice) {
        throw Refusal(400, "That is not the price");
    }
    Charge(*call.player, {CurrencyType::Gold, price});
}

void BuyLevels(Call& call, SeasonPass& pass, const BuyBattlePassLevelsRequest& request, BuyBattlePassLevelsResponse&) {
    // PriceOfLevels refuses a count below 1 or beyond the levels that are left, so SkipLevels gets
    // a valid count.
    ChargeGold(call, pass.PriceOfLevels(request.noOfLevels), request.price);
    pass.SkipLevels(request.noOfLevels);
}
const Endpoint s_buyLevels(&WithPass<BuyBattlePassLevelsRequest, BuyLevels>);

// The result is a position that fits both the list of goals and the list of their progress, which
// run in parallel.
size_t PlaceOf(const SeasonPass& pass, int goalIndex, bool isWeekly) {
    if (isWeekly) {
        throw Refusal(400, "There are no weekly goals");
    }
    return pass.PlaceOfGoal(goalIndex);
}

void SwapGoal(Call& call, SeasonPass& pass, const SwapGoalRequest& request, BattlePassSwapGoalsResponse& answer) {
    // This is the same currency that TermsOf announces to the game as the one for swaps.
    if (request.currencyType != GetCurrencyServerName(CurrencyType::Gold)) {
        throw Refusal(400, "Goals are swapped for gold");
    }
    ChargeGold(call, SeasonPass::kGoldToSwapAGoal, request.price);
    size_t place = PlaceOf(pass, request.oldGoalIndex, request.isWeeklyGoal);
    pass.SwapGoal(place);
    // The new goal takes the place of the old one, so the same position now finds it.
    answer.newGoal = pass.Goals()[place];
    answer.battlePassData = pass.Progress();
}
const Endpoint s_swapGoal(&WithPass<SwapGoalRequest, SwapGoal>);

// ---- For debugging

void SetIsPro(Call&, SeasonPass& pass, const DebugSetIsProRequest& request, BattlePassSetIsProResponse&) {
    pass.State()->isPro = true;
    // A request without the flag doesn't take the veteran pass away again.
    pass.State()->isVeteran |= request.isVeteranPass;
}
const Endpoint s_setIsPro(&WithPass<DebugSetIsProRequest, SetIsPro>);

void ResetPass(Call&, SeasonPass& pass, const DebugResetPassProgressRequest&, ResetBattlePassProgressResponse&) {
    // This makes a new state, without claimed prizes. Today's goals stay but lose their progress,
    // and left-over prizes are kept.
    pass.BeginSeason();
}
const Endpoint s_resetPass(&WithPass<DebugResetPassProgressRequest, ResetPass>);

void AddPoints(Call&, SeasonPass& pass, const DebugAddPassPointsRequest& request, AddBattlePassPointsResponse&) {
    // A negative number takes points away, but never below 0.
    pass.AddPoints(request.pointsToAdd);
}
const Endpoint s_addPoints(&WithPass<DebugAddPassPointsRequest, AddPoints>);

void SetGoalPoints(Call&, SeasonPass& pass, const DebugSetGoalPointsRequest& request,
                   BattlePassSetGoalPointsResponse&) {
    // Reaching the target this way also pays the goal's points, while a goal that is already
    // complete stays as it is.
    pass.SetProgress(PlaceOf(pass, request.goalIndex, request.isWeeklyGoal), request.newGoalPoints);
}
const Endpoint s_setGoalPoints(&WithPass<DebugSetGoalPointsRequest, SetGoalPoints>);

void ResetGoals(Call&, SeasonPass& pass, const DebugResetGoalProgressRequest& request,
                BattlePassResetGoalProgressResponse&) {
    // DrawGoals clears the progress too, so one of the two calls is enough. Points that the old
    // goals have paid stay with the player in both cases.
    if (request.refreshDailyGoals) {
        pass.DrawGoals();
    } else {
        pass.ClearProgress();
    }
}
const Endpoint s_resetGoals(&WithPass<DebugResetGoalProgressRequest, ResetGoals>);

/// The request names the new goal by its row in the sheet.
void ForceSwap(Call&, SeasonPass& pass, const DebugSwapGoalRequest& request, BattlePassDebugSwapGoalResponse& answer) {
    size_t place = PlaceOf(pass, request.oldGoalIndex, request.isWeeklyGoal);
    // Since the row is given, none is drawn, and what the goal needs of the player isn't checked.
    // A row beyond the sheet or a goal that the player already has is still refused.
    pass.SwapGoal(place, request.newGoalIndex);
    answer.newGoalPassData = pass.Goals()[place];
    answer.newGoalPlayerData = (*pass.State()->dailyGoalProgress)[place];
}
const Endpoint s_forceSwap(&WithPass<DebugSwapGoalRequest, ForceSwap>);

}  // namespace

}  // namespace gridlane
