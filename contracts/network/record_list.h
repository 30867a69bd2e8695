// A list in an answer of the server.
#pragma once

#include <memory>
#include <vector>

namespace gridlane {

template <class T>
using RecordList = std::vector<std::shared_ptr<T>>;

}  // namespace gridlane
