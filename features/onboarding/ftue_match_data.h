// The match of one driving lesson.
#pragma once

#include <string>

#include "contracts/match/i_single_player_match_data.h"
#include "engine/core/object.h"

namespace gridlane {

class FtueMatchData : public Object, public ISinglePlayerMatchData {
public:
    std::string m_customImagePath;  // in place of the picture of its first race
};

}  // namespace gridlane
