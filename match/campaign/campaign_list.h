// Which campaigns there are, and the locations of each.
#pragma once

#include <string>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

class LocationList;

class CampaignData : public Object {
public:
    CampaignData(std::string name, std::string imagePath, std::vector<const LocationData*> locations)
        : m_name(std::move(name)), m_image_path(std::move(imagePath)), m_locations(std::move(locations)) {}

    /// The key of a text.
    const std::string& Name() const { return m_name; }
    const std::string& ImagePath() const { return m_image_path; }
    const std::vector<const LocationData*>& Locations() const { return m_locations; }
    /// -1 for none, and for a location of another campaign.
    int FindLocationIndex(const LocationData* location) const;

private:
    std::string m_name;
    std::string m_image_path;
    std::vector<const LocationData*> m_locations;
};

/// Locations with the same campaign group make one campaign. Most of the game knows only the first.
class CampaignList : public Object {
public:
    static constexpr const char* kCampaignNameBase = "HOME_CAMPAIGN";

    /// How the text of an objective names a match, in the player's language.
    struct ObjectiveDescriptionParams {
        std::string region{};
        std::string location{};
        int matchNumber = -1;  // from 1
    };

    /// Of the game's own locations.
    CampaignList();
    explicit CampaignList(const LocationList& locations);

    const std::vector<CampaignData>& Campaigns() const { return m_campaigns; }
    const CampaignData& DefaultCampaign() const { return m_campaigns.at(0); }

    /// Both look in the default campaign only. Null when the match isn't there.
    const LocationData* GetLocationData(const GUID& matchId) const;
    ObjectiveDescriptionParams GetObjectiveDescriptionParams(const GUID& matchId) const;

private:
    std::vector<CampaignData> m_campaigns;
};

}  // namespace gridlane
