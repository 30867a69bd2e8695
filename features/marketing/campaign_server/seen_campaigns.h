// Which messages the player has seen or read: a small file in the data folder for each of the two.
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

/// Changes reach the file only with Save.
class SeenCampaigns {
public:
    /// The one list of "SeenCampaigns", for both clients: each would otherwise erase what the other has saved.
    static std::shared_ptr<SeenCampaigns> Shared();
    /// A missing file is made, a damaged one counts as empty.
    explicit SeenCampaigns(std::string fileName);

    bool Has(const std::string& id) const;
    bool HasSince(const SeenCampaign& campaign) const;
    /// Nothing happens when that very version is there.
    void Add(const SeenCampaign& campaign);
    template <class Test>
    void RemoveIf(Test test) {
        std::erase_if(m_entries, test);
    }
    void Save() const;
    /// The file too.
    void Delete();

private:
    std::string m_fileName;
    std::vector<SeenCampaign> m_entries;
};

}  // namespace gridlane
