// Where the log's lines go in a program that a person starts.
#pragma once

#include <filesystem>

namespace engine {

/// From now on all lines go into the file. At a megabyte it begins anew, and only the one before it is kept. The
/// terminal gets warnings and errors, or with `isVerbose` all. An empty name: no file. Before other threads log.
void WriteLogTo(const std::filesystem::path& file, bool isVerbose);

}  // namespace engine
