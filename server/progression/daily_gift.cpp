/*
 * Gives each player one gift a day from a repeating calendar. PrepareDailyGift draws the next gift
 * and stores it with its due time; a claim grants exactly that stored gift, notes its amount and
 * prepares the one after it. The place in the calendar follows from the number of claimed gifts
 * alone. Requests reach the stored gift through GiftsOf, which prepares a first one if there is
 * none yet.
 */
#include "server/progression/daily_gift.h"

#include "engine/core/entropy.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/records/prize_records.h"
#include "network/requests/progression_requests.h"
#include "platform/time/time_utils.h"
#include "server/calendar.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"
#include "server/progression/progression_sheets.h"

namespace gridlane {

/// What the days of this calendar have brought: gifts grow with the player, but not afterwards.
struct ReceivedGifts : Record {
    OptionalList<OptionalText> amounts;  // by day

    RECORD(ReceivedGifts, Record, amounts)
};

FORMATTERS(ReceivedGifts)

namespace {

// Chances are in percent. A day whose first row has this chance holds a known gift, and any other
// day is a mystery.
constexpr int kCertain = 100;

int DaysOfTheCalendar() {
    // Relies on the sheet having rows and on the last row belonging to the last day.
    return RowsOf<DailyGiftRow>().back().day;
}

std::shared_ptr<PrizeDto> DrawGift(int day, const PrizeGrowth& growth) {
    auto gift = std::make_shared<PrizeDto>();
    // The lot is 0 to 99, and the last row reached before it turns negative wins. With chances of
    // 70 and 30, a lot of 40 stops at the first row (40 - 70 = -30), while 85 leaves 15 and goes
    // on to the second.
    int lot = static_cast<int>(Entropy()() % kCertain);
    for (const DailyGiftRow& row : RowsOf<DailyGiftRow>()) {
        if (row.day == day && lot >= 0) {
            gift->type = static_cast<int>(row.prizeType);
            gift->value = growth.Of(row.prizeType, row.prizeValue);
            lot -= row.chance;
        }
    }
    return gift;
}

/// The amounts of this calendar's gifts, up to the next one.
std::vector<OptionalText> KnownAmounts(ServerPlayer& player, const DailyGiftPlayerDataDto& gifts) {
    std::vector<OptionalText> amounts = *player.Get<ReceivedGifts>().amounts;
    // Drops the amounts of the previous round. In a calendar of 7 days with 16 gifts claimed, 16 %
    // 7 = 2 amounts stay and the next gift's becomes the third. With 14 claimed, none stay.
    amounts.resize(static_cast<size_t>(gifts.totalGiftsClaimed % DaysOfTheCalendar()));
    amounts.push_back(gifts.nextGift->value);
    return amounts;
}

/// The calendar as the game gets it: with days counted from 0, and without the contents of the mysteries.
std::shared_ptr<DailyGiftConfigDto> DescribeCalendar(const std::vector<OptionalText>& known,
                                                     const PrizeGrowth& growth) {
    auto config = std::make_shared<DailyGiftConfigDto>();
    config->maxConsecutiveDays = DaysOfTheCalendar();
    RecordList<ConsecutiveDayDto>& days = config->consecutiveDays.emplace();
    std::vector<std::optional<int32_t>>& bigDays = config->bigPrizes.emplace();
    for (const DailyGiftRow& row : RowsOf<DailyGiftRow>()) {
        // A mystery has several rows, which must follow each other in the sheet. Only the first of
        // them describes the day.
        if (!days.empty() && days.back()->day == row.day - 1) {
            continue;
        }
        ConsecutiveDayDto& day = *days.emplace_back(std::make_shared<ConsecutiveDayDto>());
        day.day = row.day - 1;
        day.probability = row.chance;
        if (row.chance == kCertain) {
            day.type = static_cast<int>(row.prizeType);
            auto index = static_cast<size_t>(row.day - 1);
            // Days up to the next gift show the amount that was fixed when the gift was drawn.
            // Later days show what the player would get at their present growth.
            day.value = index < known.size() && known[index] ? known[index] : growth.Of(row.prizeType, row.prizeValue);
        }
        if (row.isBig) {
            bigDays.push_back(day.day);
        }
    }
    return config;
}

std::shared_ptr<DailyGiftPlayerDataDto> GiftsOf(Call& call) {
    if (!call.player->Get<DailyGiftPlayerDataDto>().nextGift) {
        PrepareDailyGift(*call.player, 0, call.server.Now().Date());
    }
    // A copy, so that ClaimGift can still read the claimed gift and the old count after the next
    // gift has been prepared.
    return std::make_shared<DailyGiftPlayerDataDto>(call.player->Get<DailyGiftPlayerDataDto>());
}

template <class Answer>
void AddGifts(Call& call, Answer& answer) {
    answer.dailyGift = GiftsOf(call);
    answer.dailyGiftConfig =
        DescribeCalendar(KnownAmounts(*call.player, *answer.dailyGift), PrizeGrowth(*call.player, call.server.Now()));
}
const BootSyncPart s_gifts(&AddGifts<GameSyncResponseDto>);

void TellGifts(Call& call, const DailyGiftRequest&, DailyGiftResponseDto& answer) {
    AddGifts(call, answer);
}
const Endpoint s_tellGifts(&TellGifts);

void ClaimGift(Call& call, const ClaimDailyGiftRequest&, DailyGiftResponseDto& answer) {
    DateTime now = call.server.Now();
    std::shared_ptr<DailyGiftPlayerDataDto> gifts = GiftsOf(call);
    if (now < TimeUtils::ParseJavaScriptISODateTimeString(*gifts->dateNextConsecutiveGiftAvailable)) {
        throw Refusal(400, "You have had today's gift");
    }
    answer.cards = GrantPrize(call, EventPrizeData(*gifts->nextGift));
    // Uses the count from before the claim, so the gift just granted is stored as the last amount.
    // This has to happen before the next gift is prepared.
    call.player->Change<ReceivedGifts>().amounts = KnownAmounts(*call.player, *gifts);
    CountDeed(*call.player, {ObjectiveType::CollectDailyLogin});
    // The next gift is due when the current day ends, not 24 hours after the claim, so claiming
    // late doesn't delay it.
    PrepareDailyGift(*call.player, gifts->totalGiftsClaimed + 1,
                     Calendar::Every("Days", TimeSpan::FromDays(1)).At(now).end);
    AddGifts(call, answer);
}
const Endpoint s_claimGift(&ClaimGift);

void UnlockGift(Call& call, const DebugUnlockDailyGiftRequest&, DailyGiftResponseDto& answer) {
    // The count stays the same, so the same day is drawn again and a mystery may turn out
    // differently.
    PrepareDailyGift(*call.player, GiftsOf(call)->totalGiftsClaimed, call.server.Now().Date());
    answer.dailyGift = GiftsOf(call);
}
const Endpoint s_unlockGift(&UnlockGift);

}  // namespace

void PrepareDailyGift(ServerPlayer& player, int totalGiftsClaimed, DateTime due) {
    auto& gifts = player.Change<DailyGiftPlayerDataDto>();
    gifts.userId = player.Id();
    // The consecutive counts simply equal the total, which is why a missed day breaks no streak.
    gifts.totalGiftsClaimed = gifts.consecutiveGiftsClaimed = gifts.maxConsecutiveGiftsClaimed = totalGiftsClaimed;
    gifts.dateNextGiftAvailable = gifts.dateNextConsecutiveGiftAvailable = TimeUtils::BuildJavaScriptTimeString(due);
    // Days in the sheet count from 1: with 7 days, 6 claimed gifts lead to day 7, and 7 lead back
    // to day 1.
    gifts.nextGift = gifts.nextConsecutiveGift =
        DrawGift(totalGiftsClaimed % DaysOfTheCalendar() + 1, PrizeGrowth(player));
}

}  // namespace gridlane
