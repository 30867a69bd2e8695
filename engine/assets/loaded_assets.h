#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine {

/// All assets that are in memory now, each with its name.
std::vector<std::pair<std::string, std::shared_ptr<Object>>> LoadedAssets();

}  // namespace engine
