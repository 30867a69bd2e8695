// The matches that the player of a career could play next, in each mode.
#pragma once

#include <optional>

#include "tools/play/career/errand.h"
#include "tools/play/career/tactician.h"
#include "tools/play/journey.h"

namespace gridlane {

class Diary;
class FestivalData;
class MatchData;
struct FestivalMatchPlayerData;

/// Each function returns none if the mode is still closed, or has no match that the player can pay for and hope to win.
/// They spend no gold on tickets or attempts.
class RacingErrands {
public:
    RacingErrands(Journey& journey, Tactician& tactician, const Diary& diary)
        : m_journey(journey), m_tactician(tactician), m_diary(diary) {}

    /// The first match of the campaign that isn't won yet, even if it is locked; null after the last boss.
    static const MatchData* NextHurdle();

    /// Opens the map, because a game that has just started knows nothing of the festivals before.
    Errand LookAtMap();
    std::optional<Errand> Hurdle();
    /// Repeats an earlier match of the campaign that still has stars or prizes to give.
    std::optional<Errand> Replay();
    std::optional<Errand> Festival();
    std::optional<Errand> Rung();
    std::optional<Errand> Event();
    std::optional<Errand> ClubMatch();

private:
    Errand CampaignMatch(const MatchData& match, int defeats);
    bool IsWorthItsPasses(const FestivalMatchPlayerData& played);
    Errand FestivalMatch(const FestivalData& festival, const FestivalMatchPlayerData& played);
    /// `way` has the steps to the hand screen. The errand is done once a match has been played.
    Errand Match(std::string name, Errand::Steps way, std::function<CardRecordList()> chooseHand);
    std::string SectorToFightIn();

    Journey& m_journey;
    Tactician& m_tactician;
    const Diary& m_diary;
};

}  // namespace gridlane
