// A player in the club war: their faction, their points, the multiplier of their rewards and their seasons.
#pragma once

#include "network/records/club_records.h"
#include "server/clubs/war_rules.h"

namespace gridlane {

class ServerPlayer;
struct PlayerClub;

/// Lives for one request.
class ClubMember {
public:
    ClubMember(ServerPlayer& player, DateTime now);

    GUID Id() const;
    /// kNoFaction before they have joined one.
    int Faction() const;
    /// Refuses a player who has none.
    int RequireFaction() const;
    /// Refuses a player who is too low for the clubs, and one who has another faction.
    void JoinFaction(int faction);
    /// For developers only. Their points stay.
    void LeaveFaction();
    /// Null without a faction.
    std::shared_ptr<FactionPlayerDataDto> Standing() const;

    int FactionPoints() const;
    /// Adds as many points as the day's cap has room for, and returns how many.
    int EarnInBattle(int points);
    /// Prizes of other features count for the rank only.
    void AddFactionPoints(int points);

    bool HoldsMultiplier() const;
    void BuyMultiplier();

    bool HasJoined(const CalendarRun& season) const;
    void Join(const CalendarRun& season);
    /// Those in which they have taken a place in a battle and may have something to claim, the oldest first.
    std::vector<CalendarRun> SeasonsFoughtIn() const;
    void NoteFightIn(const CalendarRun& season);
    void ForgetSeason(const CalendarRun& season);

private:
    const PlayerClub& Get() const;
    PlayerClub& Change();
    int PointsOfToday() const;

    ServerPlayer& m_player;
    DateTime m_now;
};

}  // namespace gridlane
