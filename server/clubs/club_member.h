// A player in the club war: their faction, their points, the multiplier of their rewards and their seasons.
#pragma once

#include "network/records/club_records.h"
#include "server/clubs/war_rules.h"

namespace gridlane {

class ServerPlayer;
struct PlayerClub;

/// Made for each request, and only valid during it.
class ClubMember {
public:
    ClubMember(ServerPlayer& player, DateTime now);

    GUID Id() const;
    /// kNoFaction before they have joined one.
    int Faction() const;
    /// Refuses a player without a faction.
    int RequireFaction() const;
    /// Refuses a player whose level is too low for the clubs, or who belongs to another faction.
    void JoinFaction(int faction);
    /// For developers only. The player keeps their points.
    void LeaveFaction();
    /// The player's standing as the game gets it; null without a faction.
    std::shared_ptr<FactionPlayerDataDto> Standing() const;

    int FactionPoints() const;
    /// Adds the points, as far as the day's cap allows, and returns how many were added.
    int EarnInBattle(int points);
    /// For points that other features give as prizes: they only raise the rank, and no cap applies.
    void AddFactionPoints(int points);

    bool HoldsMultiplier() const;
    void BuyMultiplier();

    bool HasJoined(const CalendarRun& season) const;
    void Join(const CalendarRun& season);
    /// The seasons in which the player has fought and may still have something to claim, the oldest first.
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
