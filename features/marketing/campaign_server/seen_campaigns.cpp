/*
 * Holds a list of message ids with their versions in memory and mirrors it to one file in the data
 * folder. The constructor loads the list, lookups and Add work on memory alone, and Save writes
 * the whole list back. Standard exceptions from reading or writing are caught and logged here, so
 * callers go on with what is in memory.
 */
#include "features/marketing/campaign_server/seen_campaigns.h"

#include <algorithm>

#include "foundation/log/debug_utils.h"
#include "foundation/shared_while_held.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/player_file.h"

namespace gridlane {

using SeenFile = ObjectFileSerialiser<std::vector<SeenCampaign>>;

static const PlayerFile s_seen("SeenCampaigns"), s_read("ReadCampaigns");

std::shared_ptr<SeenCampaigns> SeenCampaigns::Shared() {
    return SharedWhileHeld<SeenCampaigns>("SeenCampaigns");
}

SeenCampaigns::SeenCampaigns(std::string fileName) : m_fileName(std::move(fileName)) {
    try {
        if (auto entries = SeenFile::LoadData(DataFolder::Path() / m_fileName)) {
            m_entries = std::move(*entries);
        } else {
            Save();
        }
    } catch (const std::exception& error) {
        DebugUtils::LogError(this, error.what(), "LoadSeenCampaignsFile");
    }
}

bool SeenCampaigns::Has(const std::string& id) const {
    return std::ranges::count(m_entries, id, &SeenCampaign::id) > 0;
}

// An entry counts if its version is the same or later: with version 3 in the list, asking for 2 or
// 3 gives true, and asking for 4 gives false.
bool SeenCampaigns::HasSince(const SeenCampaign& campaign) const {
    return std::ranges::any_of(m_entries, [&](const SeenCampaign& seen) {
        return seen.id == campaign.id && seen.version >= campaign.version;
    });
}

// Compares id and version together, so one id can stand in the list once per version.
void SeenCampaigns::Add(const SeenCampaign& campaign) {
    if (std::ranges::count(m_entries, campaign) == 0) {
        m_entries.push_back(campaign);
    }
}

void SeenCampaigns::Save() const {
    try {
        SeenFile::SaveData(DataFolder::Path() / m_fileName, m_entries);
    } catch (const std::exception& error) {
        DebugUtils::LogError(this, error.what(), "SaveSeenCampaignsToFile");
    }
}

}  // namespace gridlane
