// The player's progress in the festivals: a tree of festivals, areas and matches. The server keeps it, and checks it
// with the same functions as the screens. Nothing of it is stored on the device.
#pragma once

#include <stdexcept>

#include "engine/core/guid.h"
#include "engine/core/json.h"
#include "network/records/campaign_records.h"

namespace gridlane {

class FestivalAreaData;
class FestivalData;

class FestivalPlayerDataException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct FestivalMatchPlayerData {
    static constexpr int kMaxStars = 3;

    GUID m_matchGuid{};
    int m_index = -1;  // the match's place in its area
    int m_starsWon = 0;
    int m_wins = 0;
    int m_attempts = 0;

    const GUID& Guid() const { return m_matchGuid; }
};

struct FestivalAreaPlayerData {
    explicit FestivalAreaPlayerData(const FestivalAreaData& area);

    GUID m_areaGuid;
    int m_matchesUnlocked = 0;
    std::vector<FestivalMatchPlayerData> m_festivalMatchesPlayerData;

    const GUID& Guid() const { return m_areaGuid; }
    /// Null if the match belongs to another area.
    const FestivalMatchPlayerData* GetMatchPlayerData(const GUID& match) const;
    /// The first match is always open.
    bool IsMatchOpen(int index) const { return index == 0 || index < m_matchesUnlocked; }

    int PlayerEarnedStarsForArea() const;
    int MaxPossibleStarsForArea() const;
    float AreaStarsCompleteRatio() const;
    bool AreaCompleted() const { return AreaStarsCompleteRatio() == 1; }
    /// The share of the area's matches that are open.
    float Progress() const;

    /// From the first value that the record lacks, everything stays as it was.
    void DeserializeFromServer(const LocationProgressDto& record);
    /// Throws if the dictionary lacks a value.
    void DeserializeFromServer(const Json& dictionary);
};

struct FestivalPlayerData {
    explicit FestivalPlayerData(const FestivalData& festival);

    GUID m_festivalGuid;
    std::vector<FestivalAreaPlayerData> m_festivalAreasPlayerData;  // in the festival's order, the boss's last

    const GUID& Guid() const { return m_festivalGuid; }
    /// Null if the area belongs to another festival.
    const FestivalAreaPlayerData* GetAreaPlayerData(const GUID& area) const;
    /// The boss's area opens when the player has all stars of the other areas. Those are open from the start.
    bool IsAreaOpen(const GUID& area) const;

    int TotalAreasCount() const { return static_cast<int>(m_festivalAreasPlayerData.size()); }
    int AreasCompletedCount() const;
    float Progress() const;
    int PreBossPlayerEarnedStars() const;
    int PreBossMaxPossibleStars() const;
    /// 1 if the festival has only a boss.
    float PreBossFestivalStarsProgressRatio() const;
    int EntireFestivalPlayerEarnedStars() const;
    int EntireFestivalMaxPossibleStars() const;
    float EntireFestivalStarsProgressRatio() const;
    bool AnyPlayerProgressInFestivals() const { return PreBossPlayerEarnedStars() > 0; }

    /// Both ignore areas that don't belong to this festival.
    void DeserializeFromServer(const FestivalProgressDto& record);
    void DeserializeFromServer(const Json& dictionary);
};

/// Each sync creates a new tree. A match changes its area in place, so pointers into the tree stay valid as long as it
/// lives.
class FestivalMainPlayerData : public Object {
public:
    /// Starts with all festivals of the sheets, and nothing played.
    FestivalMainPlayerData();

    const std::vector<FestivalPlayerData>& Festivals() const { return m_festivalsPlayerData; }
    /// Null if there is no such festival.
    const FestivalPlayerData* FindFestivalPlayerData(const GUID& festival) const;
    /// These throw FestivalPlayerDataException if there is no such entry.
    const FestivalPlayerData& GetFestivalPlayerData(const GUID& festival) const;
    const FestivalAreaPlayerData& GetAreaPlayerData(const GUID& festival, const GUID& area) const;
    FestivalAreaPlayerData& GetAreaPlayerData(const GUID& festival, const GUID& area);
    const FestivalMatchPlayerData& GetMatchPlayerData(const GUID& festival, const GUID& area, const GUID& match) const;
    /// The stars of all festivals together, which open the later festivals.
    int TotalStars() const;

    /// Ignores festivals that aren't in the sheets.
    void DeserializeFromServer(const RecordList<FestivalProgressDto>& records);

protected:
    std::vector<FestivalPlayerData> m_festivalsPlayerData;
};

}  // namespace gridlane
