/*
 * Wraps one player's club record for the length of a request: reads go through Get and writes
 * through Change. The time is fixed when the object is made, so the daily cap and the multiplier
 * are judged by the same instant. Points from battles pass through the cap in EarnInBattle and
 * then join the lifetime total in AddFactionPoints, which other callers can use directly. A broken
 * rule is thrown as a Refusal.
 */
#include "server/clubs/club_member.h"

#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "server/balances.h"
#include "server/features.h"

namespace gridlane {

using namespace war_rules;

struct PlayerClub : Record {
    GUID factionId;
    int32_t factionPoints = 0;
    // Counts only for the day in dayOfThosePoints. PointsOfToday reads it as 0 on another day, so
    // nothing has to reset it at midnight.
    int32_t dailyFactionPoints = 0;
    int64_t dayOfThosePoints = 0;  // in Unix seconds, as is the expiry below
    int64_t multiplierExpiry = 0;
    GUID joinedSeason;  // the last season that the player has joined
    OptionalList<GUID> seasonsFoughtIn;

    RECORD(PlayerClub, Record, factionId, factionPoints, dailyFactionPoints, dayOfThosePoints, multiplierExpiry,
           joinedSeason, seasonsFoughtIn)
};
FORMATTERS(PlayerClub)

ClubMember::ClubMember(ServerPlayer& player, DateTime now) : m_player(player), m_now(now) {}

const PlayerClub& ClubMember::Get() const {
    return m_player.Get<PlayerClub>();
}

PlayerClub& ClubMember::Change() {
    return m_player.Change<PlayerClub>();
}

GUID ClubMember::Id() const {
    return GUID(m_player.Id());
}

// ---- The faction

int ClubMember::Faction() const {
    return FactionOf(Get().factionId);
}

int ClubMember::RequireFaction() const {
    if (Faction() == kNoFaction) {
        throw Refusal(400, "Join a faction first");
    }
    return Faction();
}

void ClubMember::JoinFaction(int faction) {
    const auto& profile = m_player.Get<UserDto>();
    if (!Config().Admits(profile.raceQuota.value_or(0), profile.eloScore.value_or(0))) {
        throw Refusal(400, fmt::format("The clubs open at level {}", Config().ClubEventUnlockMinRQ));
    }
    if (Faction() != kNoFaction && Faction() != faction) {
        throw Refusal(400, "You have joined another faction");
    }
    Change().factionId = FactionId(faction);
}

void ClubMember::LeaveFaction() {
    // A default id is also what a new record starts with, so JoinFaction accepts another faction
    // again.
    Change().factionId = GUID();
}

std::shared_ptr<FactionPlayerDataDto> ClubMember::Standing() const {
    if (Faction() == kNoFaction) {
        return nullptr;
    }
    auto standing = std::make_shared<FactionPlayerDataDto>();
    standing->corvexId = m_player.Id();
    standing->factionId = Get().factionId.ToString();
    standing->factionPoints = FactionPoints();
    standing->dailyFactionPoints = PointsOfToday();
    standing->lastDailyFactionPointsReset = TimeUtils::BuildJavaScriptTimeString(m_now.Date());
    standing->multiplierExpiryDateTime =
        TimeUtils::BuildJavaScriptTimeString(DateTime::FromUnixSeconds(Get().multiplierExpiry));
    standing->clubRewardMultiplierForSoftCurrency1 =
        HoldsMultiplier() ? Config().ClubRewardMultiplierForSoftCurrency : 1;
    standing->clubRewardMultiplierForClubXP = HoldsMultiplier() ? Config().ClubRewardMultiplierForClubXP : 1;
    return standing;
}

// ---- Points

int ClubMember::FactionPoints() const {
    return Get().factionPoints;
}

int ClubMember::PointsOfToday() const {
    return Get().dayOfThosePoints == m_now.Date().UnixSeconds() ? Get().dailyFactionPoints : 0;
}

int ClubMember::EarnInBattle(int points) {
    // With a cap of 100 and 80 points today, 50 new points give clamp(20, 0, 50) = 20. The lower
    // bound keeps a cap that was lowered during the day from taking points away. The argument must
    // not be negative, since std::clamp needs its bounds in order.
    int earned = std::clamp(Config().ClubEventsDailyFactionPointsCap - PointsOfToday(), 0, points);
    // The count has to be written before the day: with the new day in place, PointsOfToday would
    // take yesterday's count for today's.
    Change().dailyFactionPoints = PointsOfToday() + earned;
    Change().dayOfThosePoints = m_now.Date().UnixSeconds();
    AddFactionPoints(earned);
    return earned;
}

void ClubMember::AddFactionPoints(int points) {
    Change().factionPoints += points;
}

bool ClubMember::HoldsMultiplier() const {
    // An expiry of 0, as in a new record, lies in the past. At the very second of the expiry the
    // multiplier no longer holds.
    return m_now.UnixSeconds() < Get().multiplierExpiry;
}

void ClubMember::BuyMultiplier() {
    RequireFaction();
    if (HoldsMultiplier()) {
        return;  // the game hasn't heard that it is paid for
    }
    Charge(m_player, {CurrencyType::Gold, Config().ClubRewardMultiplierHardCurrencyCost});
    Change().multiplierExpiry =
        (m_now + TimeSpan::FromMinutes(Config().ClubRewardMultiplierDurationMins)).UnixSeconds();
}

// ---- Seasons

bool ClubMember::HasJoined(const CalendarRun& season) const {
    return Get().joinedSeason == season.id;
}

void ClubMember::Join(const CalendarRun& season) {
    RequireFaction();
    Change().joinedSeason = season.id;
}

std::vector<CalendarRun> ClubMember::SeasonsFoughtIn() const {
    std::vector<CalendarRun> seasons;
    for (const GUID& id : *Get().seasonsFoughtIn) {
        // Ids that the calendar doesn't find are left out here but stay in the record.
        if (std::optional<CalendarRun> season = Seasons().Find(id)) {
            seasons.push_back(*season);
        }
    }
    return seasons;
}

void ClubMember::NoteFightIn(const CalendarRun& season) {
    // Looks before it changes, so that a second fight in a season neither adds a duplicate nor
    // calls Change.
    if (std::ranges::count(*Get().seasonsFoughtIn, season.id) == 0) {
        Change().seasonsFoughtIn.Edit().push_back(season.id);
    }
}

void ClubMember::ForgetSeason(const CalendarRun& season) {
    std::erase(Change().seasonsFoughtIn.Edit(), season.id);
}

}  // namespace gridlane
