#pragma once

#include <stdexcept>

namespace gridlane {

/// Raised for a cell of a design sheet that isn't accepted; ends the import of that sheet.
class DataImportException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace gridlane
