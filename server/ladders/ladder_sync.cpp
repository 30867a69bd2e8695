// Tells the game which ladders are on, and where the player stands on them.
#include <algorithm>

#include "foundation/sheets/design_table.h"
#include "match/ladders/ladder_utils.h"
#include "match/prizes/event_prize_data.h"
#include "network/requests/ladder_requests.h"
#include "platform/time/time_utils.h"
#include "player/player_default_user_profile.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/ladders/ladder_progress.h"
#include "server/matches/computer_hands.h"
#include "server/player_language.h"
#include "server/progression/prize_growth.h"
#include "server/store/flexible_packs.h"

namespace gridlane {

namespace {

std::shared_ptr<LadderCategoryDto> CategoryRecord(const LadderCategoryRow& category) {
    auto record = std::make_shared<LadderCategoryDto>();
    record->id = category.id.ToString();
    record->name = category.name;
    record->description = category.description;
    record->analyticsName = category.analyticsName;
    record->imageName = category.picture;
    record->priority = category.priority;
    return record;
}

// A prize with a valid id sends the id as its value and the amount beside it. One without an id
// sends the amount itself as the value, in text, and counts as one piece. So an amount of 500
// without an id becomes value "500" with amount 1, while two of an item become its id with amount
// 2.
std::shared_ptr<LadderPrizeDto> PrizeRecord(const LadderPrizeRow& prize) {
    auto record = std::make_shared<LadderPrizeDto>();
    record->prizeType = static_cast<int>(prize.type);
    record->prizeValue = prize.id.IsValid() ? prize.id.ToString() : std::to_string(prize.amount);
    record->prizeAmount = prize.id.IsValid() ? prize.amount : 1;
    record->prizeMaxClaims = prize.maxClaims;
    return record;
}

// Splits the zone's rules into two parallel lists: the number at a position tells how many cards
// the query at that position asks for. Both are filled in the same pass and must stay in step. The
// queries travel as one JSON array in a text field, the numbers as a real list. The id is made
// from the name alone, so zones need different names to be told apart.
std::shared_ptr<LadderZoneFlexibleCriterionDto> CriteriaRecord(const LadderZoneRow& zone, const std::string& name) {
    auto record = std::make_shared<LadderZoneFlexibleCriterionDto>();
    Json queries = Json::array();
    std::vector<int32_t>& counts = record->flexibleCriteriaRequired.emplace();
    for (const LadderZoneRow::Rule& rule : zone.rules) {
        queries.push_back(rule.query);
        counts.push_back(rule.cards);
    }
    record->flexibleCriteriaId = IdFromName(name).ToString();
    record->flexibleCriteriaZoneAnalyticsName = name;
    record->filteringQueryString = queries.dump();
    return record;
}

/// Sets the items that a ladder or a rung costs.
void SetCost(auto& record, const GUID& item, int count) {
    // A count of zero or less leaves the record as it was, so something that is free carries no
    // item, amount or consumption flag.
    if (count > 0) {
        record.inventoryItemRequirement = item.ToString();
        record.inventoryItemAmount = count;
        record.inventoryItemConsumed = true;
    }
}

// Fills three lists with one entry per zone, in the design's order. They belong together by
// position, so a zone may not be skipped in just one of them.
void AddZones(LadderDto& record, const LadderDesign& design) {
    record.zoneSize = design.zoneSize;
    auto& sets = record.challengeSetIds.emplace();
    auto& limits = record.zoneEligibility.emplace();
    auto& criteria = record.zoneFlexibleCriteria.emplace();
    for (const LadderZoneRow& zone : design.zones) {
        sets.push_back(zone.challengeSet.ToString());
        limits.emplace_back(std::make_shared<LadderZoneEligibilityDto>())->targetRQ = zone.handRating;
        // The set of this zone has already been added, so the numbering starts at 1: the zones of
        // a ladder with the key "abc" are named "abc1", "abc2" and so on. Building this before the
        // push would shift the names, and with them the ids made from them.
        criteria.push_back(CriteriaRecord(zone, design.key + std::to_string(sets.size())));
    }
}

// Prizes and costs are both looked up by rung, counted from 0. One PrizeGrowth, made for this
// player and moment, serves all rungs of the ladder.
void AddRungs(LadderDto& record, const LadderDesign& design, Call& call) {
    PrizeGrowth growth(*call.player, call.server.Now());
    auto& prizes = record.rungPrizes.emplace();
    auto& costs = record.rungEligibility.emplace();
    for (int rung = 0; rung < design.NumRungs(); ++rung) {
        // The inner list is created before anything is put into it, so a rung without prizes still
        // sends an empty list and the later rungs keep their positions.
        std::ranges::transform(PrizesOfRung(*call.player, growth, design, rung),
                               std::back_inserter(prizes.emplace_back().emplace()), &PrizeRecord);
        // A free rung gets a record too, which SetCost then leaves empty. Without it the costs of
        // later rungs would slide down to earlier ones.
        SetCost(*costs.emplace_back(std::make_shared<LadderRungEligibilityDto>()), design.entryItem,
                design.CostOf(rung));
    }
}

// The requirements are worked out for this player and this moment, so the record can't be shared
// between players. The cost set here is for the ladder as a whole; AddRungs sets those of the
// single rungs, in the same item.
void AddTerms(LadderDto& record, const LadderDesign& design, Call& call) {
    const auto& levels = DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile();
    record.rqMin = levels.LadderUnlockRQ();
    record.rqMax = levels.MaxLevel();
    record.ticketAttemptsBased = true;
    record.maxTickets = LadderData::kDefaultMaxAttemptsValue;
    record.challengeUnlockRequirements = RequirementRecords(*call.player, design.unlock, call.server.Now());
    record.challengeHideRequirements = RequirementRecords(*call.player, design.reveal, call.server.Now());
    SetCost(record, design.entryItem, design.entryCost);
}

// The id and dates come from the run, the rest from the design and the player. The opponents are
// left unset here: Sync adds them for a single ladder, and SyncAll sends its list without them.
std::shared_ptr<LadderDto> LadderRecord(Call& call, const LadderRun& run) {
    const LadderDesign& design = run.design;
    auto record = std::make_shared<LadderDto>();
    record->id = run.id.ToString();
    record->startDateTime = TimeUtils::BuildJavaScriptTimeString(run.start);
    record->endDateTime = TimeUtils::BuildJavaScriptTimeString(run.end);
    record->name = InLanguageOf(*call.player, design.nameEN, design.nameDE);
    record->bossStartQuote = InLanguageOf(*call.player, design.greetingEN, design.greetingDE);
    record->bossEndQuote = InLanguageOf(*call.player, design.farewellEN, design.farewellDE);
    record->analyticsName = design.key;
    record->category = design.category.ToString();
    record->priority = design.priority;
    record->characterImage = design.picture;
    record->bossQuoteImage = design.bossPicture;
    record->packId = design.pack.ToString();
    AddTerms(*record, design, call);
    AddZones(*record, design);
    AddRungs(*record, design, call);
    return record;
}

/// The packs among the ladder's prizes and in its offer that the game doesn't know from its own sheets.
RecordList<FlexibleCardPackDto> FlexiblePacksOf(const LadderDesign& design) {
    // Goes through the packs and not through the prizes, so a pack that several rungs give is
    // still sent only once.
    RecordList<FlexibleCardPackDto> packs;
    std::ranges::copy_if(FlexiblePacks(), std::back_inserter(packs), [&](const auto& pack) {
        GUID id(*pack->id);
        auto givesIt = [&](const auto& prizes) { return std::ranges::count(prizes, id, &LadderPrizeRow::id) > 0; };
        return id == design.pack || std::ranges::any_of(design.prizes, givesIt);
    });
    return packs;
}

void SyncAll(Call& call, const LadderSyncAllRequest& request, LadderSyncAllResponseDto& answer) {
    auto& ladders = answer.ladders.emplace();
    auto& progress = answer.ladderPlayerData.emplace();
    for (const LadderRun& run : LadderRun::ListedAt(call.server.Now())) {
        ladders.push_back(LadderRecord(call, run));
        progress.push_back(LadderProgressOf(*call.player, run, call.server.Now()));
    }
    // A ladder for which LadderProgressOf gave null has no entry after this. The progress list can
    // therefore be shorter than the list of ladders, and the two can't be matched by position.
    std::erase(progress, nullptr);
    std::ranges::transform(DesignTable<LadderCategoryList>()->Data(),
                           std::back_inserter(answer.ladderCategories.emplace()), &CategoryRecord);
    answer.inventoryItems = InventoryOf(*call.player, request.inventoryItemChecksum);
}

/// Also answers for a ladder that has just ended: the game sees that from its dates.
void Sync(Call& call, const LadderSyncRequest& request, LadderSyncResponseDto& answer) {
    LadderRun run = LadderRun::WithId(request.ladderId);
    // For a ladder that has begun or ended, the difference isn't positive, so it stays below a
    // positive limit and gets through. A ladder exactly at the limit is still refused.
    if ((run.start - call.server.Now()).Days() >= LadderUtils::kLadderDisplayInAdvanceDaysValue) {
        throw Refusal(400, "That challenge isn't announced yet");
    }
    answer.ladder = LadderRecord(call, run);
    // All hands go into one flat list, rung after rung, with nothing between them. If each hand
    // has five cards, position 7 holds the third card of the second rung's hand. The order of both
    // loops is therefore part of what the game receives.
    auto& opponents = answer.ladder->opponents.emplace();
    for (const CardRecordList& hand : run.Opponents()) {
        for (const std::shared_ptr<CardRecord>& card : hand) {
            opponents.push_back(Stripped(*card));
        }
    }
    answer.ladderPlayerData = LadderProgressOf(*call.player, run, call.server.Now());
    answer.flexibleCardPacks = FlexiblePacksOf(run.design);
}

// Nothing else in the program can name the two handlers, as they are local to this source. Without
// these objects they would never be called.
const Endpoint s_syncAll(&SyncAll);
const Endpoint s_sync(&Sync);

}  // namespace

}  // namespace gridlane
