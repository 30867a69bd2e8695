/*
 * Pays out a prize by looking up the handler registered for its kind and letting it change the
 * player's profile or cards. The common kinds register here, and other features add theirs through
 * PrizeGiver objects; both share one map. A handler returns the cards it has created, so balances,
 * levels and experience give an empty list. GrantPrize doesn't swap a prize for cash at the
 * highest level: whoever wants that asks CashInPlaceOf beforehand.
 */
#include "server/matches/prizes.h"

#include <map>

#include "cards/card_data_utils.h"
#include "foundation/sheets/design_table.h"
#include "player/player_default_user_profile.h"
#include "player/player_level_list.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

namespace {

using Cards = RecordList<CardRecordDto>;

// Created at the first call, so that a PrizeGiver in any source file can register during static
// initialization, whatever the order of the files.
std::map<PrizeType, PrizeGiver::Handler>& Givers() {
    static std::map<PrizeType, PrizeGiver::Handler> givers;
    return givers;
}

int MaxLevel() {
    return DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().MaxLevel();
}

template <std::optional<int32_t> UserDto::* Balance, ObjectiveType kDeed = ObjectiveType::None>
Cards GiveAmount(Call& call, const EventPrizeData& prize) {
    std::optional<int32_t>& balance = call.player->Change<UserDto>().*Balance;
    // Added in 64 bits and capped, since an int32_t sum could overflow: 2147483600 + 100 becomes
    // 2147483647. A missing balance counts as 0.
    balance = static_cast<int32_t>(std::min<int64_t>(int64_t{balance.value_or(0)} + prize.IntValue(), INT32_MAX));
    CountDeed(*call.player, {kDeed, prize.IntValue()});
    return {};
}

Cards GiveLevels(Call& call, const EventPrizeData& prize) {
    std::optional<int32_t>& level = call.player->Change<UserDto>().raceQuota;
    level = std::min(level.value() + prize.IntValue(), MaxLevel());
    return {};
}

/// The profile holds the experience since the last level. At the highest level the bar stays full.
Cards GiveExperience(Call& call, const EventPrizeData& prize) {
    auto& profile = call.player->Change<UserDto>();
    int& level = profile.raceQuota.value();
    int& xp = profile.xp.emplace(profile.xp.value_or(0) + prize.IntValue());
    // Reads `level` by reference, so the loop must subtract the cost of the old level before it
    // moves on. If levels 3 and 4 cost 100 and 150, 280 points at level 3 become level 5 with 30
    // left.
    auto needed = [&level] { return DesignTable<PlayerLevelList>()->GetPlayerLevelData(level)->XPRequiredToLevelUp(); };
    for (; level < MaxLevel() && xp >= needed(); ++level) {
        xp -= needed();
    }
    xp = std::min(xp, needed());
    return {};
}

Cards GiveCars(Call& call, const CardDataList& cars) {
    if (cars.empty()) {
        throw Refusal(500, "The prize has no cars");
    }
    Cards cards;
    for (const CardData* car : cars) {
        cards.push_back(GiveCard(*call.player, *car, call.server.Now(), CardServerState::kHeld));
    }
    return cards;
}

Cards GiveCar(Call& call, const EventPrizeData& prize) {
    const CardData* car = CardDataUtils::PickCardOrCardOfGroup(prize.Guid());
    return GiveCars(call, car ? CardDataList{car} : CardDataList());
}

const PrizeGiver s_givers[] = {
    {PrizeType::XP, &GiveExperience},
    {PrizeType::RaceQuota, &GiveLevels},
    {PrizeType::Cash, &GiveAmount<&UserDto::softCurrency1, ObjectiveType::EarnCashAnywhere>},
    {PrizeType::Gold, &GiveAmount<&UserDto::hardCurrency1, ObjectiveType::EarnGoldAnywhere>},
    {PrizeType::GarageSlots, &GiveAmount<&UserDto::garageSlots>},
    {PrizeType::Card, &GiveCar},
    {PrizeType::GroupCard, &GiveCar},
};

}  // namespace

Cards GrantPrize(Call& call, const EventPrizeData& prize) {
    auto giver = Givers().find(prize.Type());
    if (giver == Givers().end()) {
        throw Refusal(500, "Nobody gives prizes of the kind " + ToText(prize.Type()));
    }
    return giver->second(call, prize);
}

std::optional<int> CashInPlaceOf(ServerPlayer& player, const EventPrizeData& prize) {
    constexpr int kCashForExperience = 3;
    // A missing level compares as lower than any number, so such a player keeps the prize as it
    // is.
    if (player.Get<UserDto>().raceQuota < MaxLevel()) {
        return std::nullopt;
    }
    if (prize.Type() == PrizeType::RaceQuota) {
        int aLevel = DesignTable<PlayerLevelList>()->GetPlayerLevelData(MaxLevel())->XPRequiredToLevelUp();
        // With 500 points for that level, two levels are worth 2 * 500 * 3 = 3000 cash.
        return prize.IntValue() * aLevel * kCashForExperience;
    }
    return prize.Type() == PrizeType::XP ? std::optional(prize.IntValue() * kCashForExperience) : std::nullopt;
}

PrizeGiver::PrizeGiver(PrizeType type, Handler handler) {
    Givers()[type] = handler;
}

}  // namespace gridlane
