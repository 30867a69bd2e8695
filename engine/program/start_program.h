// Starts other programs, which then run beside this one.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

/// `words` are the program and its arguments. No shell reads them, so nothing in them has a special meaning. Returns
/// false when there is no such program. `failed` runs on the main thread if it ends with an error.
bool StartProgram(std::vector<std::string> words, std::function<void()> failed = nullptr);

}  // namespace engine
