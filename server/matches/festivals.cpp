/*
 * Answers the game's requests about festivals and plays their matches. A player's progress is kept
 * as one flat list of area records, which is grouped by festival whenever it is sent or checked.
 * Resolving a match finds its area and festival, refuses what is locked, takes the passes, races
 * through PlayMatch, counts the outcome in the area's record and then grants a prize if the match
 * was won. Passes won as prizes come in through GivePasses, up to the same cap that the game is
 * told.
 */
#include "server/matches/festivals.h"

#include "engine/core/entropy.h"
#include "features/festivals/progress/festival_player_data.h"
#include "foundation/sheets/design_table.h"
#include "match/festivals/festival_match_data_list.h"
#include "match/festivals/festival_prizes_data_list.h"
#include "match/festivals/festivals_data_list.h"
#include "network/formatters/member_formats.h"
#include "network/requests/festival_requests.h"
#include "player/player_default_user_profile.h"
#include "server/balances.h"
#include "server/features.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/matches.h"
#include "server/matches/prizes.h"

namespace gridlane {

// The areas of all festivals together. Which festival an area belongs to isn't stored;
// FestivalProgressOf works it out from the sheets.
struct PlayerFestivals : Record {
    OptionalRecords<LocationProgressDto> areas;

    RECORD(PlayerFestivals, Record, areas)
};
FORMATTERS(PlayerFestivals)

namespace {

constexpr int kPassesCap = 1000;

int UnlockLevel() {
    // Festivals have no level of their own here: they open at the one that the default profile
    // sets for events.
    return DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().EventsUnlockRQ();
}

std::shared_ptr<FestivalsConfigDto> Config() {
    auto config = std::make_shared<FestivalsConfigDto>();
    config->festivalPassesCap = kPassesCap;
    config->festivalsUnlockMinRQ = UnlockLevel();
    return config;
}

std::shared_ptr<FestivalProgressDto> ProgressRecord(const FestivalData& festival,
                                                    RecordList<LocationProgressDto> areas) {
    auto record = std::make_shared<FestivalProgressDto>();
    record->festivalId = festival.Guid().ToString();
    record->locations = std::move(areas);
    return record;
}

void SyncConfig(Call&, const FestivalConfigSyncRequest&, FestivalConfigSyncResponseDto& answer) {
    answer.festivalsConfig = Config();
}

void Sync(Call& call, const FestivalSyncRequest&, FestivalSyncResponseDto& answer) {
    answer.config = Config();
    answer.progress = FestivalProgressOf(*call.player);
}

void RefuseIfLocked(ServerPlayer& player, const FestivalData& festival, const FestivalAreaData& area, int matchIndex) {
    FestivalMainPlayerData progress;
    // The stored records of all festivals are loaded into the progress class, which then decides
    // what is open, so the rules for areas and matches aren't repeated here.
    progress.DeserializeFromServer(FestivalProgressOf(player));
    // A player without a stored level counts as level 0.
    if (player.Get<UserDto>().raceQuota.value_or(0) < UnlockLevel()) {
        throw Refusal(400, "Festivals open at a higher level");
    }
    if (progress.TotalStars() < festival.m_starsToUnlock) {
        throw Refusal(400, "That festival takes more stars");
    }
    if (!progress.GetFestivalPlayerData(festival.Guid()).IsAreaOpen(area.Guid()) ||
        !progress.GetAreaPlayerData(festival.Guid(), area.Guid()).IsMatchOpen(matchIndex)) {
        throw Refusal(400, "That match is still locked");
    }
}

std::shared_ptr<FestivalPrizeDto> Grant(Call& call, const FestivalPrizeData::PrizeEntryData& entry) {
    auto won = std::make_shared<FestivalPrizeDto>();
    won->prize = std::make_shared<FestivalPrizeDto>();
    won->prize->type = static_cast<int>(entry.m_prizeType);
    won->prize->value = entry.m_guid.ToString();
    // One prize of the entry's type is granted. A pack reports all its cards, any other prize at
    // most the first card, and a prize without cards sets neither field.
    RecordList<CardRecordDto> cards = GrantPrize(call, {entry.m_prizeType, 1, entry.m_guid});
    if (entry.IsCardPackType()) {
        won->cardPackCards = cards;
    } else if (!cards.empty()) {
        won->newCard = cards.front();
    }
    return won;
}

void Resolve(Call& call, const ResolveFestivalMatchRequest& request, ResolveFestivalMatchResponseDto& answer) {
    const FestivalMatchData* match = DesignTable<FestivalMatchDataList>()->GetEntryByGuid(request.matchId);
    const FestivalAreaData* area = DesignTable<FestivalAreaDataList>()->GetEntryByMatch(request.matchId);
    // An unknown match has no area and so no festival, which is why the check below tests the
    // festival but not the area.
    const FestivalData* festival = area ? DesignTable<FestivalsDataList>()->GetEntryByArea(area->Guid()) : nullptr;
    if (!match || !festival || !match->GetChallengeSetData() || !match->GetOpponentData() || !match->GetPrizeData()) {
        throw Refusal(400, "There is no such match");
    }
    int index = area->IndexOfMatch(request.matchId);
    RefuseIfLocked(*call.player, *festival, *area, index);
    // The passes are taken before the race, so a lost match costs them too.
    Charge(*call.player, {CurrencyType::FestivalPasses, match->m_cost});

    const FestivalPrizeData& prizes = *match->GetPrizeData();
    MatchTerms terms = MatchTerms::Of(MatchMode::Festival, *match);
    // MatchTerms::Of leaves the star points empty, and no prize board is named here, so the stars
    // of a win are worked out from these points.
    terms.starPoints = prizes.m_starPoints;
    PlayedMatch played = PlayMatch(call, terms, request.cardRecordIds);
    // This is the stored record itself, so what CountMatch changes is kept. It runs after a defeat
    // as well as after a win.
    std::shared_ptr<LocationProgressDto> progress = ChangeFestivalArea(*call.player, *area);
    int wins = CountMatch(*progress, index, area->NumMatches(), played);

    answer.resultData = played.resultData;
    answer.playerCards = played.playerCards;
    // Only the area that was just raced is sent back, not the whole festival.
    answer.progress = ProgressRecord(*festival, {progress});
    if (!played.IsWon()) {
        return;
    }
    // A win count of 1 means the first win, which gives the fixed prize. Later wins roll a number
    // below 100 and may give nothing, as ChancePrizeAt can return null.
    if (wins == 1) {
        answer.prize = Grant(call, prizes.m_initialPrizeData);
    } else if (const auto* car = prizes.ChancePrizeAt(static_cast<int>(Entropy()() % 100))) {
        answer.prize = Grant(call, *car);
    }
}

/// Gives passes. Passes above the cap are lost.
RecordList<CardRecordDto> GivePasses(Call& call, const EventPrizeData& prize) {
    std::optional<int32_t>& passes = call.player->Change<UserDto>().hardCurrency2;
    // With 990 passes and a prize of 25 the room is 10, so the player ends at 1000. The lower
    // bound of 0 keeps a balance that is already above the cap from being reduced.
    int room = std::max(kPassesCap - passes.value_or(0), 0);
    passes = passes.value_or(0) + std::min(prize.IntValue(), room);
    return {};
}

const Endpoint s_syncConfig(&SyncConfig);
const Endpoint s_sync(&Sync);
const Endpoint s_resolve(&Resolve);
const PrizeGiver s_passes(PrizeType::FestivalPasses, &GivePasses);

}  // namespace

RecordList<FestivalProgressDto> FestivalProgressOf(ServerPlayer& player) {
    RecordList<FestivalProgressDto> records;
    for (const FestivalData& festival : DesignTable<FestivalsDataList>()->Data()) {
        RecordList<LocationProgressDto> areas;
        // Copies pointers, not records, so the result shares the player's area records. A festival
        // without any raced area still gets a record, with an empty list.
        std::ranges::copy_if(*player.Get<PlayerFestivals>().areas, std::back_inserter(areas), [&](const auto& area) {
            return std::ranges::count(festival.m_festivalAreaGuids, GUID(*area->locationId)) > 0;
        });
        records.push_back(ProgressRecord(festival, std::move(areas)));
    }
    return records;
}

std::shared_ptr<LocationProgressDto> ChangeFestivalArea(ServerPlayer& player, const FestivalAreaData& area) {
    RecordList<LocationProgressDto>& areas = player.Change<PlayerFestivals>().areas.Edit();
    auto known = std::ranges::find_if(areas, [&](const auto& one) { return GUID(*one->locationId) == area.Guid(); });
    // An area without a record gets a new one, added to the stored list. Either way the caller
    // holds the stored record, and the pointer stays good even if the list grows later.
    return known != areas.end() ? *known : areas.emplace_back(NewLocationProgress(player, area.Guid()));
}

}  // namespace gridlane
