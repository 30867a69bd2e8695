// Sets what a new player begins with, besides cards, and notes the days on which they play.
#include "foundation/sheets/design_table.h"
#include "network/records/boot_sync_records.h"
#include "platform/time/time_utils.h"
#include "player/player_default_user_profile.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

// Overwrites all that it sets except the used slots, so it must not run for somebody who has
// played already.
void BeginProfile(Call& call) {
    const PlayerDefaultUserProfileData& first = DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile();
    auto& profile = call.player->Change<UserDto>();
    profile.corvexId = call.player->Id();
    profile.registrationDate = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    profile.flags = 0;
    profile.raceQuota = first.MinLevel();
    profile.xp = first.XP();
    profile.eloScore = 0;
    profile.softCurrency1 = first.Cash();
    profile.hardCurrency1 = first.Gold();
    profile.hardCurrency2 = 1;
    profile.garageSlots = first.FreeSlots();
    profile.garageSlotsUsed = profile.garageSlotsUsed.value_or(0);  // the first cards may have been given already
}
const NewPlayerPart s_profile(&BeginProfile);

void CountVisit(Call& call, GameSyncResponseDto&) {
    // Keeps what stands before the "T", which is the date; a text without a "T" stays whole.
    auto day = [](const std::string& date) { return date.substr(0, date.find('T')); };
    auto& profile = call.player->Change<UserDto>();
    std::string now = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    // Has to come before lastLoginDate is overwritten below.
    profile.previousLoginDate = profile.lastLoginDate;
    // Compares dates, not hours: visits at 23:59 and 00:01 fall on two days, though two minutes
    // apart. lastActiveDate must still hold the earlier visit here.
    profile.activeDaysNew = day(*profile.lastActiveDate) != day(now);
    // A missing counter counts as 0, so the first new day makes it 1. A second visit on the same
    // day adds nothing.
    profile.activeDaysCounter = profile.activeDaysCounter.value_or(0) + (*profile.activeDaysNew ? 1 : 0);
    profile.lastLoginDate = profile.lastActiveDate = now;
}
const BootSyncPart s_visit(&CountVisit);

}  // namespace

}  // namespace gridlane
