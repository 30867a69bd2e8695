#include "tools/balancing/every_car.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "engine/core/file.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/string_utils.h"
#include "match/races/challenge_list.h"
#include "match/results/challenge_resolver.h"

namespace gridlane {

InputData EveryCarImporter::Import() {
    InputCardChallengeDataSet everything{.name = "Every car"};
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        everything.cardsDataSetList.push_back({car, {std::make_shared<CardRecord>(*car, true)}});
    }
    for (const auto& challenge : DesignTable<ChallengeList>()->Challenges()) {
        if (challenge->IncludeInBatch()) {
            everything.challengesList.push_back(challenge);
        }
    }
    return {{std::move(everything)}};
}

namespace {

struct Ranked {
    const CarChallengeResultDataSet* car;
    const ChallengeStats* stats;
};

void WriteRace(std::vector<Ranked> cars, std::string& table) {
    const ChallengeData& challenge = *cars.front().car->challengeData;
    std::ranges::stable_sort(cars, [&](const Ranked& a, const Ranked& b) {
        return ChallengeResolver::FindWinner(challenge, *a.stats, *b.stats) == ChallengeWinner::Car1;
    });
    int rank = 0;
    for (const auto& [car, stats] : cars) {
        table += fmt::format(
            "{},{},{},{},{},{},{},{:.3f},{:.1f},{:.2f},{:.2f}\n", StringUtils::EscapeCsvValue(challenge.Name()), ++rank,
            StringUtils::EscapeCsvValue(car->cardData->FullDisplayName()), car->cardData->Guid().ToString(),
            car->cardData->Tier(), car->cardData->HandRating(), stats->m_DNF ? "DNF" : "Finished", stats->m_timeTaken,
            stats->m_distanceTravelled, stats->m_highestSpeedReached, stats->m_finalSpeed);
    }
}

}  // namespace

void RankingExporter::Export(const OutputData& data) {
    std::string table = "Race,Rank,Car,CarGUID,Tier,Hand Rating,Result,Time,Distance,Speed,Final Speed\n";
    for (const OutputDataResultDataSet& set : data.outputResultsDataSet) {
        std::vector<Ranked> race;
        for (const CarChallengeResultDataSet& car : set.challengeCarResultsDataSet) {
            if (!race.empty() && race.front().car->challengeData != car.challengeData) {
                WriteRace(std::exchange(race, {}), table);
            }
            for (const ChallengeResultDataSet& variant : car.challengeResultDataSet) {
                race.push_back({&car, &variant.challengeResult});
            }
        }
        if (!race.empty()) {
            WriteRace(std::move(race), table);
        }
    }
    File::Write(m_file, table);
}

}  // namespace gridlane
