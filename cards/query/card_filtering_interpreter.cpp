/*
 * Runs a finished query tree over a list of cars, a list of cards or both, and keeps the matches
 * in the output data. The two lists are filtered independently by the tree's two tests. Null
 * entries are dropped before the tree sees them.
 */
#include "cards/query/card_filtering_interpreter.h"

#include "cards/card_upgrade_resolver.h"

namespace gridlane {

namespace {

CardDataList ApplyFilterCardData(const ICardFilteringValidator& tree, const CardDataList& cars) {
    CardDataList found;
    std::ranges::copy_if(cars, std::back_inserter(found),
                         [&tree](const CardData* car) { return car && tree.IsCardDataValid(*car); });
    return found;
}

CardRecordList ApplyFilterCardRecord(const ICardFilteringValidator& tree, const CardRecordList& cards) {
    // The tree is asked once, and the calculation gets the whole list before the first card is
    // tested.
    if (tree.NeedsTestDrives()) {
        CardUpgradeResolver::CalculateAhead(cards);
    }
    CardRecordList found;
    std::ranges::copy_if(cards, std::back_inserter(found),
                         [&tree](const auto& card) { return card && tree.IsCardRecordValid(*card); });
    return found;
}

}  // namespace

// Only a missing tree is a failure, and it leaves the output of the previous run untouched.
ProcessorResultHandler CardFilteringInterpreter::ProcessData(const CardFilteringInterpreterProcessorInputData& input) {
    if (!input.cardFilteringTree) {
        return {ProcessingResult::FAIL_INPUT_DATA_NULL, "Inputdata is null. Cannot continue."};
    }
    // Clearing first keeps an earlier run's lists from passing for this one's. A list that is
    // missing or empty on input stays missing in the output, while one without matches gives an
    // empty list.
    m_outputData = {};
    if (input.cardDataListToFilter && !input.cardDataListToFilter->empty()) {
        m_outputData.filteredCardDataList = ApplyFilterCardData(*input.cardFilteringTree, *input.cardDataListToFilter);
    }
    if (input.cardRecordListToFilter && !input.cardRecordListToFilter->empty()) {
        m_outputData.filteredCardRecordList =
            ApplyFilterCardRecord(*input.cardFilteringTree, *input.cardRecordListToFilter);
    }
    return {};
}

}  // namespace gridlane
