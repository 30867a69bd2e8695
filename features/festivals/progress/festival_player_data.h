// How far the player has come in the festivals: a tree of festivals, areas and matches. The server keeps it and asks it
// the same questions as the screens do; nothing of it is stored on the device.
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
    int m_index = -1;  // in its area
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
    /// Null for a match of another area.
    const FestivalMatchPlayerData* GetMatchPlayerData(const GUID& match) const;
    /// The first always is.
    bool IsMatchOpen(int index) const { return index == 0 || index < m_matchesUnlocked; }

    int PlayerEarnedStarsForArea() const;
    int MaxPossibleStarsForArea() const;
    float AreaStarsCompleteRatio() const;
    bool AreaCompleted() const { return AreaStarsCompleteRatio() == 1; }
    /// The share of its matches that are open.
    float Progress() const;

    /// Both throw for a record that lacks a value.
    void DeserializeFromServer(const LocationProgressDto& record);
    void DeserializeFromServer(const Json& dictionary);
};

struct FestivalPlayerData {
    explicit FestivalPlayerData(const FestivalData& festival);

    GUID m_festivalGuid;
    std::vector<FestivalAreaPlayerData> m_festivalAreasPlayerData;  // as the festival lists them: the boss's is last

    const GUID& Guid() const { return m_festivalGuid; }
    /// Null for an area of another festival.
    const FestivalAreaPlayerData* GetAreaPlayerData(const GUID& area) const;
    /// The boss waits for every star of the other areas; those are all open from the start.
    bool IsAreaOpen(const GUID& area) const;

    int TotalAreasCount() const { return static_cast<int>(m_festivalAreasPlayerData.size()); }
    int AreasCompletedCount() const;
    float Progress() const;
    int PreBossPlayerEarnedStars() const;
    int PreBossMaxPossibleStars() const;
    /// 1 for a festival that has only its boss.
    float PreBossFestivalStarsProgressRatio() const;
    int EntireFestivalPlayerEarnedStars() const;
    int EntireFestivalMaxPossibleStars() const;
    float EntireFestivalStarsProgressRatio() const;
    bool AnyPlayerProgressInFestivals() const { return PreBossPlayerEarnedStars() > 0; }

    /// Both pass over the areas that aren't its own.
    void DeserializeFromServer(const FestivalProgressDto& record);
    void DeserializeFromServer(const Json& dictionary);
};

/// Each sync makes a new one; a match changes its area in place. Its branches stay where they are while it lives.
class FestivalMainPlayerData : public Object {
public:
    /// All festivals of the sheets, with nothing played.
    FestivalMainPlayerData();

    const std::vector<FestivalPlayerData>& Festivals() const { return m_festivalsPlayerData; }
    /// Null when there is none.
    const FestivalPlayerData* FindFestivalPlayerData(const GUID& festival) const;
    /// These throw FestivalPlayerDataException then.
    const FestivalPlayerData& GetFestivalPlayerData(const GUID& festival) const;
    const FestivalAreaPlayerData& GetAreaPlayerData(const GUID& festival, const GUID& area) const;
    FestivalAreaPlayerData& GetAreaPlayerData(const GUID& festival, const GUID& area);
    const FestivalMatchPlayerData& GetMatchPlayerData(const GUID& festival, const GUID& area, const GUID& match) const;
    /// Of all festivals together: they open the later ones.
    int TotalStars() const;

    /// Passes over the festivals that the sheets don't have.
    void DeserializeFromServer(const RecordList<FestivalProgressDto>& records);

protected:
    std::vector<FestivalPlayerData> m_festivalsPlayerData;
};

}  // namespace gridlane
