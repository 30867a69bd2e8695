// Where the log's lines go in a program that a person starts.
#pragma once

#include <filesystem>

namespace engine {

/// From now on all lines go into the file. When it reaches a megabyte a new one begins, and only the one before it is
/// kept. The terminal gets warnings and errors, or every line with `isVerbose`. An empty name means no file. Call it
/// before other threads log.
void WriteLogTo(const std::filesystem::path& file, bool isVerbose);

}  // namespace engine
