// The races of one match, in their order.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/match/race_types.h"
#include "contracts/race_view/track_model_variant.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

class ChallengeData;

/// A row of the sheet "ChallengeSets". The matches of all modes name the set that they are raced on.
class ChallengeSetData {
    COLUMNS(ChallengeSetData, (m_guid), ("Event Name", m_name), (m_challengeGuids), (m_challengeVariants),
            (m_imageRequired), ("ImageRequired", SetImageRequired), (DefaultColumnMethod))
public:
    static constexpr size_t k_numChallenges = 5;

    const GUID& Guid() const { return m_guid; }
    const std::string& Name() const { return m_name; }
    const std::vector<GUID>& ChallengeGuids() const { return m_challengeGuids; }
    /// The scenery of each race.
    const std::vector<TrackModelVariant>& ChallengeVariants() const { return m_challengeVariants; }

    /// A race that doesn't exist is replaced by a random one, which then stays until the game ends. With the lessons
    /// for new players (FeatureSetManager::NewFTUE) a match has as many races as its set. Otherwise it always has five:
    /// short sets are filled up with random races, and the entries beyond five stay null.
    const std::vector<std::shared_ptr<ChallengeData>>& Challenges() const;
    /// Changeable when only some races are wet.
    WeatherType GetWeatherType() const;

private:
    void SetImageRequired(std::string_view cell) { m_imageRequired = cell == "1"; }
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    void AddChallenge(size_t number, std::string_view cell);
    void AddVariant(size_t number, std::string_view cell);
    void CheckImage(const ChallengeData& first) const;

    GUID m_guid;
    std::string m_name;
    std::vector<GUID> m_challengeGuids;
    std::vector<TrackModelVariant> m_challengeVariants;
    bool m_imageRequired = false;                                      // whether the first race needs a picture
    mutable std::vector<std::shared_ptr<ChallengeData>> m_challenges;  // empty until they are first asked for
};

class ChallengeSetList : public GuidTable<ChallengeSetData> {
    DESCRIBE(ChallengeSetList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<ChallengeSetData>& ChallengeSets() const { return Data(); }
};

struct ChallengeUtils {
    /// The scenery in whose picture the set is shown. It is a snowy one if the first race has snow.
    static TrackModelVariant GetVariantTypeForImageLookup(TrackModelVariant firstChallengeVariant,
                                                          const ChallengeData& firstChallenge);
};

}  // namespace gridlane
