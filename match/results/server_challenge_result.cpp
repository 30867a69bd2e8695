#include "match/results/server_challenge_result.h"

#include "engine/core/json.h"
#include "foundation/log/debug_utils.h"
#include "network/records/match_records.h"

namespace gridlane {

namespace {
constexpr std::string_view kDidNotFinish = "DNF";
}

ServerChallengeResult::ResultData::ResultData(const PlayerResultDto& result)
    : m_time(result.time.value()),
      m_distance(result.distance.value()),
      m_speed(result.speed.value()),
      m_isDNF(result.result == kDidNotFinish) {}

ServerChallengeResult::ResultData::ResultData(const Json& result)
    : m_time(CastToFloat(result.at("time"))),
      m_distance(CastToFloat(result.at("distance"))),
      m_speed(CastToFloat(result.at("speed"))),
      m_isDNF(result.at("result") == kDidNotFinish) {}

float ServerChallengeResult::CastToFloat(const Json& value) {
    if (value.is_number()) {
        return value.get<float>();
    }
    DebugUtils::LogErrorFromStatic(value.is_null() ? "Value is null!"
                                                   : fmt::format("Unable to cast value to float! Unexpected object "
                                                                 "type: {}",
                                                                 value.type_name()));
    return 0;
}

}  // namespace gridlane
