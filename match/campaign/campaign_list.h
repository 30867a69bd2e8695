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
    /// -1 when there is no location, or it belongs to another campaign.
    int FindLocationIndex(const LocationData* location) const;

private:
    std::string m_name;
    std::string m_image_path;
    std::vector<const LocationData*> m_locations;
};

/// Locations with the same campaign group form one campaign. Most of the game uses only the first campaign.
class CampaignList : public Object {
public:
    static constexpr const char* kCampaignNameBase = "HOME_CAMPAIGN";

    /// What the text of an objective needs to name a match in the player's language.
    struct ObjectiveDescriptionParams {
        std::string region{};
        std::string location{};
        int matchNumber = -1;  // from 1
    };

    /// Makes the campaigns from the sheet "Locations".
    CampaignList();
    explicit CampaignList(const LocationList& locations);

    const std::vector<CampaignData>& Campaigns() const { return m_campaigns; }
    const CampaignData& DefaultCampaign() const { return m_campaigns.at(0); }

    /// Both search only the default campaign, and return null when the match isn't part of it.
    const LocationData* GetLocationData(const GUID& matchId) const;
    ObjectiveDescriptionParams GetObjectiveDescriptionParams(const GUID& matchId) const;

private:
    std::vector<CampaignData> m_campaigns;
};

}  // namespace gridlane
