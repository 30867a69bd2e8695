/*
 * Turns rows of a sheet into the sets of races that matches use. During the import,
 * DefaultColumnMethod passes the numbered cells to AddChallenge and AddVariant, which throw a
 * DataImportException when a cell can't be used. Only GUIDs are stored then. The races themselves
 * are looked up at the first call of Challenges() and kept, and GetWeatherType reads them through
 * that call. The table of races must be loaded before either step.
 */
#include "match/races/challenge_set_list.h"

#include <algorithm>

#include "engine/program/random.h"
#include "engine/view/texture.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/read_rows.h"
#include "match/races/challenge_list.h"
#include "platform/assets/resource_manager.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(ChallengeSetList)
static const bool s_sheet = RegisterSheet<ChallengeSetList>("ChallengeSets", {"Challenges"});

// Null entries are skipped, and whatever isn't Wet counts as dry. Two dry races, a wet one and a
// null give Changeable; a set without races gives Dry.
WeatherType ChallengeSetData::GetWeatherType() const {
    bool anyWet = false;
    bool anyDry = false;
    for (const std::shared_ptr<ChallengeData>& challenge : Challenges()) {
        if (challenge) {
            (challenge->GetWeatherType() == WeatherType::Wet ? anyWet : anyDry) = true;
        }
    }
    return !anyWet ? WeatherType::Dry : anyDry ? WeatherType::Changeable : WeatherType::Wet;
}

void ChallengeSetList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<ChallengeSetData>(sheet), sheet);
}

const std::vector<std::shared_ptr<ChallengeData>>& ChallengeSetData::Challenges() const {
    if (!m_challenges.empty()) {
        return m_challenges;
    }
    const auto* races = DesignTable<ChallengeList>();
    size_t numRaces = FeatureSetManager::NewFTUE() ? m_challengeGuids.size() : k_numChallenges;
    // Makes room for both counts. Without NewFTUE, three GUIDs give five entries, the last two
    // random, while seven GUIDs give seven entries, of which the loop fills the first five.
    m_challenges.resize(std::max(numRaces, m_challengeGuids.size()));
    for (size_t i = 0; races && i < numRaces; ++i) {
        if (i < m_challengeGuids.size()) {
            m_challenges[i] = races->GetEntryByGuid(m_challengeGuids[i]);
        }
        // Reached for a GUID without a race and for a place beyond the GUIDs. Each pick is
        // independent, so a race can occur twice in a set.
        if (!m_challenges[i] && !races->Challenges().empty()) {
            m_challenges[i] = Random::Pick(races->Challenges());
        }
    }
    return m_challenges;
}

namespace {

constexpr std::string_view kInvalidGuid =
    "Failed to parse {} to guid for {}, please verify the format is 00000000-0000-0000-0000-000000000000";

}  // namespace

/// Reads columns such as "Challenge GUID 1" and "Challenge Variant 1". They must be in the order of their numbers, with
/// the variants first.
void ChallengeSetData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    if (header == "Challenge Set GUID") {
        m_guid.Set(cell);
        if (!m_guid.IsValid()) {
            throw DataImportException(fmt::format(kInvalidGuid, cell, header));
        }
    } else if (cell.empty()) {
        // An empty cell: the set has fewer races than the sheet has columns.
    } else if (auto race = ColumnNumber(header, "Challenge GUID "); race > m_challengeGuids.size()) {
        // An empty optional compares less than any number, so other headers fall through to the
        // next test. A number not above the current count is ignored: after columns 1 and 2,
        // another column 2 changes nothing.
        AddChallenge(*race, cell);
    } else if (auto variant = ColumnNumber(header, "Challenge Variant "); variant > m_challengeVariants.size()) {
        AddVariant(*variant, cell);
    }
}

void ChallengeSetData::AddChallenge(size_t number, std::string_view cell) {
    GUID guid;
    guid.Set(cell);
    if (!guid.IsValid()) {
        throw DataImportException(fmt::format(kInvalidGuid, cell, fmt::format("Challenge {} GUID", number)));
    }
    const auto* races = DesignTable<ChallengeList>();
    std::shared_ptr<ChallengeData> challenge = races ? races->GetEntryByGuid(guid) : nullptr;
    if (!challenge) {
        throw DataImportException(
            fmt::format("Failed to find the challenge {} for challenge set {} - {}", cell, m_name, m_guid.ToString()));
    }
    // Keeps each race at the place of its column. If column 2 was empty, column 3 grows the list
    // from one entry to three and leaves a default GUID in the middle. The number must exceed the
    // present size, or entries would be cut off.
    m_challengeGuids.resize(number);
    m_challengeGuids.back() = guid;
    // The check runs at the first race column, so the flag and the variants must have been read by
    // then.
    if (number == 1 && m_imageRequired) {
        CheckImage(*challenge);
    }
}

void ChallengeSetData::AddVariant(size_t number, std::string_view cell) {
    std::optional variant = TypeOf<TrackModelVariant>().ValueOfAnyCase(cell);
    if (!variant) {
        throw DataImportException(
            fmt::format("ChallengeSet {} - {} Unknown challenge variant type: {}, please make sure the variant type "
                        "matches the TrackModelVariant.VariantTypes on client and has no spaces",
                        m_name, m_guid.ToString(), cell));
    }
    // Skipped columns become Temperate, the scenery that CheckImage also assumes for a set without
    // variants.
    m_challengeVariants.resize(number, TrackModelVariant::Temperate);
    m_challengeVariants.back() = static_cast<TrackModelVariant>(*variant);
}

void ChallengeSetData::CheckImage(const ChallengeData& first) const {
    const std::string& image = first.m_imageFilename;
    if (image.empty()) {
        throw DataImportException(
            fmt::format("Failed to import the image for {} - {} - Image name of the challenge 0 is empty", m_name,
                        m_guid.ToString()));
    }
    TrackModelVariant scenery = m_challengeVariants.empty() ? TrackModelVariant::Temperate : m_challengeVariants[0];
    std::string imageOfVariant = image + ToText(ChallengeUtils::GetVariantTypeForImageLookup(scenery, first));
    // One of the two pictures is enough: that of the scenery or the plain one.
    if (!ResourceManager::LoadResource<Texture>(imageOfVariant, false) &&
        !ResourceManager::LoadResource<Texture>(image, false)) {
        throw DataImportException(fmt::format(
            "Failed to import the image for {0} - {1} - Expecting an image: {2} or {3}. Make sure that {2} or {3} "
            "exists in the project",
            m_name, m_guid.ToString(), imageOfVariant, image));
    }
}

TrackModelVariant ChallengeUtils::GetVariantTypeForImageLookup(TrackModelVariant firstChallengeVariant,
                                                               const ChallengeData& firstChallenge) {
    // A single snow surface anywhere in the first race is enough to ask for the snowy form.
    if (std::ranges::find(firstChallenge.m_surfaces, SurfaceType::Snow) == firstChallenge.m_surfaces.end()) {
        return firstChallengeVariant;
    }
    switch (firstChallengeVariant) {
        case TrackModelVariant::Temperate:
            return TrackModelVariant::TemperateSnow;
        case TrackModelVariant::Alpine:
            return TrackModelVariant::AlpineSnow;
        // Other sceneries keep their own picture even with snow.
        default:
            return firstChallengeVariant;
    }
}

}  // namespace gridlane
