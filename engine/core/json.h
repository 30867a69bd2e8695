// Untyped data: authored files, request bodies, saved lists. Keys keep their order.
#pragma once

#include <nlohmann/json.hpp>

#include "engine/core/json_fwd.h"
