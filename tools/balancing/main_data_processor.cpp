/*
 * Races the cards of each input set on the set's challenges and groups the results by race, then
 * by car. ProcessData does this in one go, while both forms of ProcessDataAsync pass their sets to
 * the routine StepThrough, which pauses between races. Either way RaceOn handles one race: it lays
 * out the cards in a flat list for RaceAll and deals the results back to their cars. The results
 * gather in m_outputData, which is replaced only when a run isn't refused.
 */
#include "tools/balancing/main_data_processor.h"

#include "foundation/log/debug_utils.h"
#include "match/races/challenge_data.h"
#include "tools/balancing/race_batch.h"

namespace gridlane {

void OutputDataResultDataSet::Add(CarChallengeResultDataSet car) {
    // try_emplace leaves an existing list alone, so a race that is already known just gets one
    // more car. The separate list of GUIDs is needed because the map has no order of its own.
    auto [race, isNew] = challengeCarResultsDataSet.try_emplace(car.challengeData->Guid());
    if (isNew) {
        challenges.push_back(race->first);
    }
    race->second.push_back(std::move(car));
}

MainDataProcessorResultHandler MainDataProcessor::Fail(ProcessingResult result, std::string_view variable,
                                                       std::string_view complaint) const {
    // For a null input this gives "inputData is null. Cannot continue." The log gets it with a
    // prefix, the caller without.
    std::string message = fmt::format("{} {} Cannot continue.", variable, complaint);
    DebugUtils::LogError(this, "[MainDataProcessor]::Import - " + message);
    return {result, message};
}

std::optional<MainDataProcessorResultHandler> MainDataProcessor::Refusal(const InputData* inputData) const {
    // Must come before the second check, which dereferences the pointer. Sets that are empty
    // themselves are no reason to refuse.
    if (!inputData) {
        return Fail(ProcessingResult::FAIL_INPUT_DATA_NULL, "inputData", "is null.");
    }
    if (inputData->inputCardChallengeDataSets.empty()) {
        return Fail(ProcessingResult::FAIL_CARDS_SETS_LIST_EMPTY, "inputData.inputCardChallengeDataSets",
                    "collection is empty.");
    }
    return std::nullopt;
}

bool MainDataProcessor::ComplainIfEmpty(const InputCardChallengeDataSet& input, std::string_view method) const {
    bool isEmpty = input.cardsDataSetList.empty() || input.challengesList.empty();
    if (isEmpty) {
        DebugUtils::LogError(
            this, fmt::format("[MainDataProcessor]::{} - inputDataSet.cardsDataSetList or "
                              "inputDataSet.challengesList is empty. Check that your importer is setup or filling "
                              "the data properly.",
                              method));
    }
    return isEmpty;
}

MainDataProcessorResultHandler MainDataProcessor::ProcessData(const InputData* inputData, const Progress& progress) {
    if (std::optional<MainDataProcessorResultHandler> refusal = Refusal(inputData)) {
        return *refusal;
    }
    m_outputData = {};
    for (const InputCardChallengeDataSet& input : inputData->inputCardChallengeDataSets) {
        if (ComplainIfEmpty(input, "ProcessData")) {
            // A skipped set leaves no entry in the output, so positions there can differ from
            // those in the input.
            continue;
        }
        OutputDataResultDataSet output{.name = input.name};
        for (size_t race = 0; race < input.challengesList.size(); ++race) {
            RaceOn(input.challengesList[race], input.cardsDataSetList, output);
            if (progress) {
                // Counts within the set. Two sets of 2 and 3 races report 1/2, 2/2, 1/3, 2/3, 3/3.
                progress(race + 1, input.challengesList.size());
            }
        }
        m_outputData.outputResultsDataSet.push_back(std::move(output));
    }
    return {};
}

Routine MainDataProcessor::ProcessDataAsync(const InputData* inputData) {
    std::vector<const InputCardChallengeDataSet*> inputs;
    // A null input ends the loop at once, and Refusal then supplies the failure that the routine
    // reports.
    for (size_t i = 0; inputData && i < inputData->inputCardChallengeDataSets.size(); ++i) {
        if (!ComplainIfEmpty(inputData->inputCardChallengeDataSets[i], "ProcessDataAsync")) {
            inputs.push_back(&inputData->inputCardChallengeDataSets[i]);
        }
    }
    return StepThrough(std::move(inputs), Refusal(inputData));
}

Routine MainDataProcessor::ProcessDataAsync(const InputCardChallengeDataSet* inputData) {
    if (!inputData) {
        return StepThrough({}, Refusal(nullptr));
    }
    // Only logs. The set still gets an entry in the output, with its name and no results.
    ComplainIfEmpty(*inputData, "ProcessDataAsync");
    return StepThrough({inputData}, std::nullopt);
}

Routine MainDataProcessor::StepThrough(std::vector<const InputCardChallengeDataSet*> inputs,
                                       std::optional<MainDataProcessorResultHandler> refusal) {
    // Also clears the result of an earlier run, since without a refusal this is empty.
    m_resultHandler = refusal;
    if (refusal) {
        co_return;
    }
    m_outputData = {};
    m_processedChallenges = 0;
    auto yieldAt = std::chrono::steady_clock::now() + kYieldTime;
    for (const InputCardChallengeDataSet* input : inputs) {
        OutputDataResultDataSet output{.name = input->name};
        for (const auto& challenge : input->challengesList) {
            RaceOn(challenge, input->cardsDataSetList, output);
            // Three cars on four races make 12, however many variants each car has.
            m_processedChallenges += static_cast<int>(input->cardsDataSetList.size());
            // The time is checked only between races, so a long race can overrun it.
            if (std::chrono::steady_clock::now() > yieldAt) {
                AWAIT(NextFrame);
                // Measured from the return, so the time spent waiting for the frame doesn't count.
                yieldAt = std::chrono::steady_clock::now() + kYieldTime;
            }
        }
        m_outputData.outputResultsDataSet.push_back(std::move(output));
    }
    // Set last: whoever sees a success here finds the output complete.
    m_resultHandler = MainDataProcessorResultHandler();
}

void MainDataProcessor::RaceOn(const std::shared_ptr<ChallengeData>& challenge, const std::vector<CardsDataSet>& cars,
                               OutputDataResultDataSet& output) {
    // RaceAll needs the track loaded, and its threads only read the challenge through a const
    // pointer.
    challenge->LoadTrackSplineNow();
    std::vector<RaceEntry> entries;
    for (const CardsDataSet& cards : cars) {
        for (const auto& card : cards.cardsList) {
            entries.push_back({challenge.get(), card.get()});
        }
    }
    std::vector<ChallengeStats> results = RaceAll(entries);
    // The loops below must visit cars and cards in the order of those above, because results are
    // matched by position alone. Cars with 2 and 3 variants take results 0 to 1 and 2 to 4.
    auto result = results.begin();
    for (const CardsDataSet& cards : cars) {
        CarChallengeResultDataSet car{.cardData = cards.cardData, .challengeData = challenge};
        for (const auto& card : cards.cardsList) {
            car.challengeResultDataSet.push_back({card, std::move(*result++)});
        }
        output.Add(std::move(car));
    }
}

}  // namespace gridlane
