#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine {

/// All that Assets keeps in memory, with their names.
std::vector<std::pair<std::string, std::shared_ptr<Object>>> LoadedAssets();

}  // namespace engine
