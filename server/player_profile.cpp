// What a new player begins with, besides cards.
#include "foundation/time/time_utils.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

void BeginProfile(Call& call) {
    auto& profile = call.player->Change<UserDto>();
    profile.corvexId = call.player->Id();
    profile.registrationDate = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    profile.flags = 0;
    profile.raceQuota = 100;  // the level: what the five cards of a hand may be rated together
    profile.xp = 0;
    profile.eloScore = 1500;
    profile.softCurrency1 = 5000;
    profile.hardCurrency1 = 100;
    profile.hardCurrency2 = 1;
    profile.garageSlots = 100;
    profile.garageSlotsUsed = profile.garageSlotsUsed.value_or(0);  // the first cards may have come before
}
const NewPlayerPart s_profile(&BeginProfile);

}  // namespace

}  // namespace gridlane
