// Races a car in every combination of its upgrades, for balancing cars and tracks.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

struct UpgradeRace {
    static constexpr int kAllLevels = 99;

    GUID card{};
    GUID challenge{};
    bool isWet = false;              // after rain on every surface
    int upgradeLevels = kAllLevels;  // the highest that is tried for each part
    bool useModifiedBraking = true;

    /// Engine, weight and chassis at each level that the first tier knows, from the bare car on; the chassis changes
    /// fastest. None for a car that doesn't exist.
    std::vector<std::shared_ptr<CardRecord>> GenerateCardList() const;
    /// A line for each of them, in that order.
    std::string Resolve() const;
};

/// What a job did, for whoever finds its files later.
class JobLog {
public:
    void Info(const std::string& message);
    void Error(const std::string& message);
    const std::string& Text() const { return m_text; }

private:
    std::string m_text;
};

/// One card on one race, both named in the first two lines of `folder`/input.txt. Writes <race>.csv, or <race>_WET.csv,
/// and <race>_LOG.txt beside it, also after an error. Returns whether all went well.
bool RunResolverBatch(const std::filesystem::path& folder, bool isWet);

/// Each card on each race: <race>_<card>.csv for every pair, and BatchResolverSubset_LOG.txt.
struct ResolverBatchSubset {
    int upgradeLevels = 3;
    std::vector<GUID> challengeSubset{};
    std::vector<GUID> cardSubset{};

    bool Run(const std::filesystem::path& folder) const;
};

}  // namespace gridlane
