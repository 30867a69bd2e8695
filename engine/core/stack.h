// Where exceptions were thrown.
#pragma once

#include <string>

namespace engine {

/// The calls that led to the throw of the exception being handled, one a line, the innermost first. Empty when that was
/// too many throws ago.
std::string StackOfCurrentException();

}  // namespace engine
