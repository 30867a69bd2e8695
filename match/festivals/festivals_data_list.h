// The festivals, and the areas that each is made of.
#pragma once

#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

/// A row of the sheet "Festivals": a series of areas, the last of which is the boss's.
class FestivalData {
public:
    GUID m_festivalGuid;
    std::string m_nameLocalisationKey;
    std::string m_imageLink;
    int m_passesToUnlock = -1;  // passes that the player must have; they aren't spent
    int m_starsToUnlock = 0;    // won in all festivals together
    int m_unlockOrder = 0;
    std::vector<GUID> m_festivalAreaGuids;

    const GUID& Guid() const { return m_festivalGuid; }
    /// The name in the player's language.
    std::string Name() const;
    int NumAreas() const { return static_cast<int>(m_festivalAreaGuids.size()); }

    COLUMNS(FestivalData, ("Festival GUID", m_festivalGuid), ("Name", m_nameLocalisationKey),
            ("Image Link", m_imageLink), ("Passes To Unlock", m_passesToUnlock), ("Stars to Unlock", m_starsToUnlock),
            ("Unlock Order", m_unlockOrder), (m_festivalAreaGuids), (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
};

class FestivalsDataList : public GuidTable<FestivalData> {
    DESCRIBE(FestivalsDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// Null for an area that belongs to no festival.
    const FestivalData* GetEntryByArea(const GUID& area) const;
};

/// A row of the sheet "FestivalAreas": up to ten matches. Winning a match unlocks the next one.
class FestivalAreaData {
public:
    GUID m_locationGuid;
    std::string m_nameLocalisationKey;
    std::string m_regionLocalisationKey;
    int m_unlockOrder = 0;
    int m_starsToUnlock = 0;
    std::string m_imageLink;
    std::string m_imageLockedLink;
    std::string m_achievementId;
    std::string m_bossImage;
    GUID m_bossCarGuid;
    std::string m_bossFullName;  // keys of texts, like the quotes
    std::string m_bossShortName;
    std::string m_bossShortQuote;
    std::string m_bossLongQuote;
    std::string m_bossOutroQuote;
    std::vector<GUID> m_matchGuids;

    const GUID& Guid() const { return m_locationGuid; }
    // The texts in the player's language.
    std::string Name() const;
    std::string Region() const;
    std::string BossShortQuote() const;
    std::string BossLongQuote() const;
    std::string BossOutroQuote() const;

    const std::string& GetLocationImagePath() const { return m_imageLink; }
    std::string GetLocationLockedImagePath() const {
        return m_imageLockedLink.empty() ? m_imageLink + "Locked" : m_imageLockedLink;
    }
    const std::string& GetBossImagePath() const { return m_bossImage; }
    int NumMatches() const { return static_cast<int>(m_matchGuids.size()); }
    /// The position of the match in this area, from 0; -1 for a match of another area.
    int IndexOfMatch(const GUID& match) const;

    COLUMNS(FestivalAreaData, ("Location GUID", m_locationGuid), ("Name", m_nameLocalisationKey),
            ("Region", m_regionLocalisationKey), ("Unlock Order", m_unlockOrder), ("Stars To Unlock", m_starsToUnlock),
            ("Image Link", m_imageLink), ("Image Locked Link", m_imageLockedLink), ("Achievement ID", m_achievementId),
            ("Boss Image", m_bossImage), ("Boss Car GUID", m_bossCarGuid), ("Boss Full Name", m_bossFullName),
            ("Boss Short Name", m_bossShortName), ("Boss Short Quote", m_bossShortQuote),
            ("Boss Long Quote", m_bossLongQuote), ("Boss Outro Quote", m_bossOutroQuote), (m_matchGuids),
            (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
};

/// The areas are sorted by unlock order.
class FestivalAreaDataList : public GuidTable<FestivalAreaData> {
    DESCRIBE(FestivalAreaDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// Both return null when there is no such area.
    const FestivalAreaData* GetEntryByUnlockOrder(int unlockOrder) const;
    const FestivalAreaData* GetEntryByMatch(const GUID& match) const;
};

}  // namespace gridlane
