// Races sets of cards on sets of races. An importer chooses them, and an exporter writes the results.
#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/enum_type.h"
#include "engine/core/guid.h"
#include "engine/scene/routine.h"
#include "match/simulation/challenge_stats.h"

namespace gridlane {

class ChallengeData;

/// One car with the variants of it that are to race.
struct CardsDataSet {
    const CardData* cardData = nullptr;
    CardRecordList cardsList{};
};

struct InputCardChallengeDataSet {
    std::string name{};
    std::vector<CardsDataSet> cardsDataSetList{};
    std::vector<std::shared_ptr<ChallengeData>> challengesList{};
};

struct InputData {
    std::vector<InputCardChallengeDataSet> inputCardChallengeDataSets{};
};

struct ChallengeResultDataSet {
    std::shared_ptr<CardRecord> cardRecord{};
    ChallengeStats challengeResult{};
};

/// One car on one race, its variants in their order.
struct CarChallengeResultDataSet {
    const CardData* cardData = nullptr;
    std::shared_ptr<ChallengeData> challengeData{};
    std::vector<ChallengeResultDataSet> challengeResultDataSet{};
};

struct OutputDataResultDataSet {
    std::string name{};
    /// The results of each race, found by its GUID, car after car.
    std::unordered_map<GUID, std::vector<CarChallengeResultDataSet>> challengeCarResultsDataSet{};
    std::vector<GUID> challenges{};  // in the order in which they were raced

    void Add(CarChallengeResultDataSet car);
};

struct OutputData {
    std::vector<OutputDataResultDataSet> outputResultsDataSet{};
};

class DataImporterBase {
public:
    virtual ~DataImporterBase() = default;
    virtual InputData Import() = 0;
};

class DataExporterBase {
public:
    virtual ~DataExporterBase() = default;
    virtual void Export(const OutputData& data) = 0;
};

struct MainDataProcessorResultHandler {
    NAMED_ENUM_IN_CLASS(ProcessingResult, int, SUCCESS, IN_PROGRESS, FAIL_INPUT_DATA_NULL, FAIL_CARDS_SETS_LIST_EMPTY,
                        FAIL_CHALLENGES_LIST_EMPTY, FAIL_TOO_LONG)

    ProcessingResult m_result = ProcessingResult::SUCCESS;
    std::string m_message = "SUCCESS!";
};

class MainDataProcessor {
public:
    using ProcessingResult = MainDataProcessorResultHandler::ProcessingResult;
    using Progress = std::function<void(size_t done, size_t all)>;

    /// Runs on all cores. A set without cards or races is skipped, with an error in the log. `progress` is called after
    /// every race of a set, in which all its cards take part.
    MainDataProcessorResultHandler ProcessData(const InputData* inputData, const Progress& progress = {});
    /// The same as a routine, which lets a frame run every half second. The input must live longer than the routine. A
    /// set that is passed by itself isn't skipped, even if it is empty.
    Routine ProcessDataAsync(const InputData* inputData);
    Routine ProcessDataAsync(const InputCardChallengeDataSet* inputData);
    /// The result of the last routine; none while it is running. A car with all its variants counts as one for each
    /// race.
    const std::optional<MainDataProcessorResultHandler>& ResultHandler() const { return m_resultHandler; }
    int ProcessedChallenges() const { return m_processedChallenges; }
    const gridlane::OutputData& OutputData() const { return m_outputData; }

private:
    static constexpr std::chrono::milliseconds kYieldTime{500};

    std::optional<MainDataProcessorResultHandler> Refusal(const InputData* inputData) const;
    bool ComplainIfEmpty(const InputCardChallengeDataSet& input, std::string_view method) const;
    Routine StepThrough(std::vector<const InputCardChallengeDataSet*> inputs,
                        std::optional<MainDataProcessorResultHandler> refusal);
    /// Lets all cards drive one race.
    static void RaceOn(const std::shared_ptr<ChallengeData>& challenge, const std::vector<CardsDataSet>& cars,
                       OutputDataResultDataSet& output);
    MainDataProcessorResultHandler Fail(ProcessingResult result, std::string_view variable,
                                        std::string_view complaint) const;

    gridlane::OutputData m_outputData;
    std::optional<MainDataProcessorResultHandler> m_resultHandler;
    int m_processedChallenges = 0;
};

}  // namespace gridlane
