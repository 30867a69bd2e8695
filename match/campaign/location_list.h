// The places that the campaign leads through. Each has its matches, and a boss waits in the last one.
#pragma once

#include <string>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "engine/core/describe.h"
#include "engine/core/json_fwd.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

/// A row of the sheet "Locations".
class LocationData : public Object {
public:
    GUID m_locationGuid;
    std::string m_name;  // keys of texts, like the quotes
    std::string m_region;
    int m_unlockOrder = 0;  // from 1
    int m_starsToUnlock = 0;
    int m_rqToUnlock = 0;
    GUID m_campaignGroupId;
    std::string m_imageLink;
    std::string m_achievementId;
    std::string m_bossImage;
    GUID m_bossCarGuid;
    std::string m_bossFullName;
    std::string m_bossShortName;
    std::string m_bossShortQuote;
    std::string m_bossLongQuote;
    std::string m_bossOutroQuote;
    std::vector<GUID> m_matchGuids;

    const GUID& Guid() const { return m_locationGuid; }
    const std::string& NameID() const { return m_name; }
    // The texts in the player's language.
    std::string Name() const;
    std::string Region() const;
    std::string BossShortQuote() const;
    std::string BossLongQuote() const;
    std::string BossOutroQuote() const;

    const std::string& GetLocationImagePath() const { return m_imageLink; }
    std::string GetLocationLockedImagePath() const { return m_imageLink + "Locked"; }
    const std::string& GetBossImagePath() const { return m_bossImage; }

    int NumMatches() const { return static_cast<int>(m_matchGuids.size()); }
    /// The matches in their order. For one that doesn't exist the list has null, and an error is logged.
    const std::vector<const MatchData*>& Matches() const;
    /// The position of the match in this location, from 0; -1 for a match of another location.
    int IndexOfMatch(const GUID& match) const;

    // What the location asks of the player. The game and the server both use these rules: the stars open the location,
    // and the level (RQ) opens the campaign that begins with it.
    bool IsUnlockedByStars(int stars) const { return stars >= m_starsToUnlock; }
    bool IsUnlockedByRQ(int raceQuota) const { return raceQuota >= m_rqToUnlock; }

    /// Reads name, unlock order and picture from a server's description of the location. Throws when one is missing.
    void SetData(const Json& location);

    COLUMNS(LocationData, ("Location GUID", m_locationGuid), ("Name", m_name), ("Region", m_region),
            ("Unlock Order", m_unlockOrder), ("Stars To Unlock", m_starsToUnlock), ("RQ To Unlock", m_rqToUnlock),
            ("Campaign Group ID", m_campaignGroupId), ("Image Link", m_imageLink), ("Achievement ID", m_achievementId),
            ("Boss Image", m_bossImage), ("Boss Car GUID", m_bossCarGuid), ("Boss Full Name", m_bossFullName),
            ("Boss Short Name", m_bossShortName), ("Boss Short Quote", m_bossShortQuote),
            ("Boss Long Quote", m_bossLongQuote), ("Boss Outro Quote", m_bossOutroQuote), (m_matchGuids),
            (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    mutable std::vector<const MatchData*> m_matches;  // empty until they are first asked for
};

class LocationList : public GuidTable<LocationData> {
    DESCRIBE(LocationList, Object)
public:
    /// If two rows have the same GUID, the later one gets a new GUID.
    void SetEntries(const Sheet& sheet) override;

    /// The locations in unlock order.
    const std::vector<LocationData>& Locations() const { return Data(); }
    /// Both return null when there is no such location.
    const LocationData* GetEntryByUnlockOrder(int unlockOrder) const;
    const LocationData* GetEntryByMatch(const GUID& match) const;
};

}  // namespace gridlane
