/*
 * Groups the locations of the design sheet into campaigns and finds the location of a match. The
 * constructor builds the campaigns once; the lookups then search the default campaign. Campaigns
 * hold pointers into the location list, so that list must outlive them.
 */
#include "match/campaign/campaign_list.h"

#include <algorithm>

#include "contracts/game/module_table.h"
#include "engine/core/format.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"

namespace gridlane {

namespace {
const bool s_registered = ModuleTable::Register<CampaignList>();
}

// Compares by Guid and not by pointer, so another object with the same Guid is found too. Null and
// unknown locations give -1.
int CampaignData::FindLocationIndex(const LocationData* location) const {
    auto found = location ? std::ranges::find(m_locations, location->Guid(), &LocationData::Guid) : m_locations.end();
    return found == m_locations.end() ? -1 : static_cast<int>(found - m_locations.begin());
}

CampaignList::CampaignList() {
    if (const auto* locations = DesignTable<LocationList>()) {
        *this = CampaignList(*locations);
    }
}

CampaignList::CampaignList(const LocationList& locations) {
    std::vector<std::vector<const LocationData*>> groups;
    for (const LocationData& location : locations.Locations()) {
        // Groups keep the order in which their ids first appear: the ids 7, 3, 7, 5 give the
        // groups 7, 3 and 5, the first with two locations. front() is valid because a new group
        // gets its first member at once.
        auto group = std::ranges::find(groups, location.m_campaignGroupId,
                                       [](const auto& members) { return members.front()->m_campaignGroupId; });
        (group == groups.end() ? groups.emplace_back() : *group).push_back(&location);
    }
    for (size_t i = 0; i < groups.size(); ++i) {
        // The first campaign has the bare base name, the second ends in _1, the third in _2. The
        // picture is that of the group's first location.
        m_campaigns.emplace_back(kCampaignNameBase + (i == 0 ? "" : Format("_{0}", i)),
                                 groups[i].front()->GetLocationImagePath(), groups[i]);
    }
}

const LocationData* CampaignList::GetLocationData(const GUID& matchId) const {
    const std::vector<const LocationData*>& locations = DefaultCampaign().Locations();
    auto found = std::ranges::find_if(locations, [&](auto* location) { return location->IndexOfMatch(matchId) >= 0; });
    return found == locations.end() ? nullptr : *found;
}

CampaignList::ObjectiveDescriptionParams CampaignList::GetObjectiveDescriptionParams(const GUID& matchId) const {
    const LocationData* location = GetLocationData(matchId);
    if (!location) {
        return {};
    }
    // The index counts from 0, but the description from 1, so the first match of a location is
    // number 1.
    return {location->Region(), location->Name(), location->IndexOfMatch(matchId) + 1};
}

}  // namespace gridlane
