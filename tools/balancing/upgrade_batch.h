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
    bool isWet = false;              // whether all surfaces are wet
    int upgradeLevels = kAllLevels;  // the highest level that is tried for each part
    bool useModifiedBraking = true;

    /// A card for each combination of the levels of engine, weight and chassis that the first tier has, beginning with
    /// no upgrades; the chassis changes fastest. Empty if the car doesn't exist.
    std::vector<std::shared_ptr<CardRecord>> GenerateCardList() const;
    /// Races all these cards, and returns a line for each in the same order.
    std::string Resolve() const;
};

/// Logs what a job has done, for whoever finds its files later.
class JobLog {
public:
    void Info(const std::string& message);
    void Error(const std::string& message);
    const std::string& Text() const { return m_text; }

private:
    std::string m_text;
};

/// Races one card on one race. Both are named in the first two lines of `folder`/input.txt. Writes <race>.csv or
/// <race>_WET.csv, and <race>_LOG.txt, even after an error. Returns whether all went well.
bool RunResolverBatch(const std::filesystem::path& folder, bool isWet);

/// Races each card on each race. Writes <race>_<card>.csv for every pair, and BatchResolverSubset_LOG.txt.
struct ResolverBatchSubset {
    int upgradeLevels = 3;
    std::vector<GUID> challengeSubset{};
    std::vector<GUID> cardSubset{};

    bool Run(const std::filesystem::path& folder) const;
};

}  // namespace gridlane
