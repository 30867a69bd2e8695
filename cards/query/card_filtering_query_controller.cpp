/*
 * Passes a query through tokenizer, parser and interpreter, and stops at the first stage that
 * fails. Both public methods share Run: each fills in one input list and takes the matching
 * result, which is empty after a failure.
 */
#include "cards/query/card_filtering_query_controller.h"

namespace gridlane {

std::optional<CardDataList> CardFilteringQueryController::ApplyFilterForCardData(std::string_view query,
                                                                                 const CardDataList& cars) {
    return Run(query, {.cardDataListToFilter = &cars}).filteredCardDataList;
}

std::optional<CardRecordList> CardFilteringQueryController::ApplyFilterForCardRecord(std::string_view query,
                                                                                     const CardRecordList& cards) {
    return Run(query, {.cardRecordListToFilter = &cards}).filteredCardRecordList;
}

CardFilteringInterpreterProcessorOutputData CardFilteringQueryController::Run(
    std::string_view query, CardFilteringInterpreterProcessorInputData input) {
    if (!m_tokenizer.ProcessData(query) || !m_parser.ProcessData(m_tokenizer.OutputData())) {
        return {};
    }
    // The parser still owns the tree, which the next query replaces.
    input.cardFilteringTree = m_parser.OutputData().get();
    if (!m_interpreter.ProcessData(input)) {
        return {};
    }
    // Moves the lists out instead of copying them.
    return std::move(m_interpreter.OutputData());
}

}  // namespace gridlane
