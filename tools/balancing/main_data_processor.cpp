#include "tools/balancing/main_data_processor.h"

#include "foundation/log/debug_utils.h"
#include "match/races/challenge_data.h"
#include "match/simulation/race_batch.h"

namespace gridlane {

MainDataProcessor::Outcome MainDataProcessor::Fail(ProcessingResult result, std::string_view variable,
                                                   std::string_view complaint) const {
    std::string message = fmt::format("{} {} Cannot continue.", variable, complaint);
    DebugUtils::LogError(this, "[MainDataProcessor]::Import - " + message);
    return {result, message};
}

MainDataProcessor::Outcome MainDataProcessor::ProcessData(const InputData* inputData, const Progress& progress) {
    if (!inputData) {
        return Fail(ProcessingResult::FAIL_INPUT_DATA_NULL, "inputData", "is null.");
    }
    if (inputData->inputCardChallengeDataSets.empty()) {
        return Fail(ProcessingResult::FAIL_CARDS_SETS_LIST_EMPTY, "inputData.inputCardChallengeDataSets",
                    "collection is empty.");
    }
    m_outputData = {};
    for (const InputCardChallengeDataSet& input : inputData->inputCardChallengeDataSets) {
        if (input.cardsDataSetList.empty() || input.challengesList.empty()) {
            DebugUtils::LogError(this,
                                 "[MainDataProcessor]::ProcessData - inputDataSet.cardsDataSetList or "
                                 "inputDataSet.challengesList is empty. Check that your importer is setup or filling "
                                 "the data properly.");
            continue;
        }
        m_outputData.outputResultsDataSet.push_back(ProcessSet(input, progress));
    }
    return {};
}

OutputDataResultDataSet MainDataProcessor::ProcessSet(const InputCardChallengeDataSet& input,
                                                      const Progress& progress) const {
    std::vector<RaceEntry> entries;
    for (const auto& challenge : input.challengesList) {
        challenge->LoadTrackSplineNow();
        for (const CardsDataSet& cards : input.cardsDataSetList) {
            for (const auto& card : cards.cardsList) {
                entries.push_back({challenge.get(), card.get()});
            }
        }
    }
    std::vector<ChallengeStats> results = RaceAll(entries, true, [&](size_t done) {
        if (progress) {
            progress(done, entries.size());
        }
    });

    OutputDataResultDataSet output{.name = input.name};
    auto result = results.begin();
    for (const auto& challenge : input.challengesList) {
        for (const CardsDataSet& cards : input.cardsDataSetList) {
            CarChallengeResultDataSet car{.cardData = cards.cardData, .challengeData = challenge};
            for (const auto& card : cards.cardsList) {
                car.challengeResultDataSet.push_back({card, std::move(*result++)});
            }
            output.challengeCarResultsDataSet.push_back(std::move(car));
        }
    }
    return output;
}

}  // namespace gridlane
