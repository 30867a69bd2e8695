// The last stage of a card query: keeps the cars and cards that match its tree.
#pragma once

#include <optional>

#include "cards/query/card_filtering_tree.h"
#include "cards/query/generic_data_processor.h"

namespace gridlane {

struct CardFilteringInterpreterProcessorInputData {
    const ICardFilteringValidator* cardFilteringTree = nullptr;
    const CardDataList* cardDataListToFilter = nullptr;
    const CardRecordList* cardRecordListToFilter = nullptr;
};

/// The cars and cards that match, in their old order. A list is missing if there was nothing to filter.
struct CardFilteringInterpreterProcessorOutputData {
    std::optional<CardDataList> filteredCardDataList{};
    std::optional<CardRecordList> filteredCardRecordList{};
};

class CardFilteringInterpreter final : public IGenericDataProcessor<CardFilteringInterpreterProcessorInputData,
                                                                    CardFilteringInterpreterProcessorOutputData> {
public:
    ProcessorResultHandler ProcessData(const CardFilteringInterpreterProcessorInputData& input) override;
};

}  // namespace gridlane
