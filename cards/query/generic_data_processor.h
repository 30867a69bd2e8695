// The interface of the three stages of a query: tokenizer, parser and interpreter.
#pragma once

#include <string_view>

namespace gridlane {

enum class ProcessingResult { SUCCESS, FAIL_INPUT_DATA_NULL_OR_EMPTY, FAIL_INPUT_DATA_NULL, FAIL_ILLEGAL_TOKENS };

/// Tells whether a stage has succeeded.
struct ProcessorResultHandler {
    ProcessingResult Result = ProcessingResult::SUCCESS;
    std::string_view Message = "SUCCESS!";

    explicit operator bool() const { return Result == ProcessingResult::SUCCESS; }
};

template <class TInputData, class TOutputData>
class IGenericDataProcessor {
public:
    virtual ~IGenericDataProcessor() = default;

    virtual ProcessorResultHandler ProcessData(const TInputData& inputData) = 0;
    /// The result of the last run. Move it out if you want to keep it.
    TOutputData& OutputData() { return m_outputData; }
    const TOutputData& OutputData() const { return m_outputData; }

protected:
    TOutputData m_outputData;
};

}  // namespace gridlane
