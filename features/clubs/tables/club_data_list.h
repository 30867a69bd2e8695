// The three factions and how they look.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "ClubFactions". Pictures are referred to by name.
struct ClubData {
    NAMED_ENUM_IN_CLASS(ClubColour, int, RED, YELLOW, BLUE, NONE)

    /// The translated name.
    std::string ClubName() const;

    void SetColour(std::string_view hex);
    void SetSecondaryColour(std::string_view hex);
    void SetClubColour(std::string_view name);

    GUID m_id{};  // the same as on the server
    std::string m_clubNameLocalisationKey{};
    Color m_colour{};
    Color m_secondaryColour{};
    ClubColour m_clubColour = ClubColour::NONE;
    std::string m_hqShieldIcon{};
    std::string m_symbol{};
    std::string m_miniSymbol{};
    std::string m_playableAnimationTexture{};
    std::string m_factionLeaderSpriteFilename{};
    std::string m_factionSelectBackgroundFilename{};

    COLUMNS(ClubData, ("GUID", m_id), ("Name", m_clubNameLocalisationKey), ("Colour", SetColour),
            ("Secondary Colour", SetSecondaryColour), ("Colour Category", SetClubColour), ("Shield", m_hqShieldIcon),
            ("Symbol", m_symbol), ("Mini Symbol", m_miniSymbol), ("Playable Line", m_playableAnimationTexture),
            ("Leader", m_factionLeaderSpriteFilename), ("Background", m_factionSelectBackgroundFilename))
};

class ClubDataList : public Object, public IGoogleWorksheet {
    DESCRIBE(ClubDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<ClubData>& Clubs() const { return m_clubDataList; }
    /// Null if there is no such faction.
    const ClubData* FindClubData(const GUID& clubId) const;

private:
    std::vector<ClubData> m_clubDataList;
};

/// A row of the sheet "ClubVersus": the badge of a sector for which these two factions fight. It doesn't matter which
/// one attacks.
struct ClubVersusData {
    bool AreClubsContesting(const GUID& defender, const GUID& attacker) const;

    GUID m_defendingClub{};
    GUID m_attackingClub{};
    std::string m_versusIcon{};

    COLUMNS(ClubVersusData, ("Faction", m_defendingClub), ("Other Faction", m_attackingClub), ("Icon", m_versusIcon))
};

class ClubVersusDataList : public Object, public IGoogleWorksheet {
    DESCRIBE(ClubVersusDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// Empty if there is no such pair.
    std::string GetVersusSprite(const GUID& defender, const GUID& attacker) const;

private:
    std::vector<ClubVersusData> m_pairs;
};

}  // namespace gridlane
