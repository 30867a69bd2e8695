// Which messages the player has seen, and which they have read. Each list is a small file in the data folder.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/members.h"

namespace gridlane {

struct SeenCampaign {
    std::string id{};
    int version = 0;
    MEMBERS(SeenCampaign, id, version)
    bool operator==(const SeenCampaign&) const = default;
};

/// Changes stay in memory until Save writes them to the file.
class SeenCampaigns {
public:
    /// The one list of "SeenCampaigns". Both clients of the campaign server share it, or each would erase what the
    /// other has saved.
    static std::shared_ptr<SeenCampaigns> Shared();
    /// Reads the file. A missing one is created, a damaged one counts as empty.
    explicit SeenCampaigns(std::string fileName);

    bool Has(const std::string& id) const;
    bool HasSince(const SeenCampaign& campaign) const;
    /// Does nothing when that version of the message is already in the list.
    void Add(const SeenCampaign& campaign);
    template <class Test>
    void RemoveIf(Test test) {
        std::erase_if(m_entries, test);
    }
    void Save() const;
    /// When the saved game is deleted. The file goes by itself.
    void Clear() { m_entries.clear(); }

private:
    std::string m_fileName;
    std::vector<SeenCampaign> m_entries;
};

}  // namespace gridlane
