/*
 * Builds closures that change a player's data on the server, and applies nothing itself: a Gift
 * takes effect only when it is run with a player and a server. Plain figures are overwritten
 * through one template, while cards go through a helper that also widens the garage. Gifts build
 * on what earlier ones left, so emptying the garage has to come before the cards that should stay.
 */
#include "tools/play/gifts.h"

#include "cards/card_list.h"
#include "foundation/sheets/design_table.h"
#include "platform/time/time_utils.h"
#include "server/game_server.h"
#include "server/player_cards.h"

namespace gridlane::gifts {

namespace {

template <class Member>
Gift InProfile(Member UserDto::* figure, int value) {
    return [=](ServerPlayer& player, GameServer&) { player.Change<UserDto>().*figure = value; };
}

void Park(ServerPlayer& player, const CardData& car, DateTime now) {
    GiveCard(player, car, now);
    auto& profile = player.Change<UserDto>();
    // Only ever raises the slots: 10 slots with 11 used become 11, while 20 slots stay 20.
    profile.garageSlots = std::max(profile.garageSlots, profile.garageSlotsUsed);
}

}  // namespace

Gift Level(int level) {
    return InProfile(&UserDto::raceQuota, level);
}
Gift Cash(int balance) {
    return InProfile(&UserDto::softCurrency1, balance);
}
Gift Gold(int balance) {
    return InProfile(&UserDto::hardCurrency1, balance);
}
Gift FestivalPasses(int balance) {
    return InProfile(&UserDto::hardCurrency2, balance);
}
Gift GarageSlots(int slots) {
    return InProfile(&UserDto::garageSlots, slots);
}

Gift RegisteredDaysAgo(int days) {
    return [days](ServerPlayer& player, GameServer& server) {
        player.Change<UserDto>().registrationDate =
            TimeUtils::BuildJavaScriptTimeString(server.Now() - TimeSpan::FromDays(days));
    };
}

Gift EmptyGarage() {
    return [](ServerPlayer& player, GameServer&) {
        // Cards and the count of used slots are reset together, because Park measures the slots
        // against that count.
        player.Change<PlayerCards>().cards = RecordList<CardRecordDto>();
        player.Change<UserDto>().garageSlotsUsed = 0;
    };
}

const CardData& CarNamed(const std::string& name) {
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        if (car->FullDisplayNameYearInBrackets().find(name) != std::string::npos) {
            return *car;
        }
    }
    throw std::invalid_argument("There is no car " + name);
}

Gift Card(std::string name) {
    // The name is looked up when the gift is made, so an unknown car throws here and not when the
    // gift is run.
    return [car = &CarNamed(name)](ServerPlayer& player, GameServer& server) { Park(player, *car, server.Now()); };
}

Gift Cards(int count) {
    return [count](ServerPlayer& player, GameServer& server) {
        const CardDataList& cars = DesignTable<CardList>()->NormalCards();
        for (int i = 0; i < count; ++i) {
            // Spreads the picks evenly over the sheet: 4 cards from 100 cars take the indices 0,
            // 25, 50 and 75. With more cards than cars, some repeat.
            Park(player, *cars[i * cars.size() / count], server.Now());
        }
    };
}

}  // namespace gridlane::gifts
