// The server's figures for one race. Both cars are driven again on this device, and end with these figures.
#pragma once

#include "engine/core/json_fwd.h"

namespace gridlane {

struct PlayerResultDto;

struct ServerChallengeResult {
    /// The figures of one car.
    struct ResultData {
        float m_time = 0;      // seconds
        float m_distance = 0;  // metres
        float m_speed = 0;     // the highest, in m/s
        bool m_isDNF = false;

        ResultData() = default;
        ResultData(float time, float distance, float speed, bool isDNF)
            : m_time(time), m_distance(distance), m_speed(speed), m_isDNF(isDNF) {}
        /// Both constructors throw when a figure is missing.
        explicit ResultData(const PlayerResultDto& result);
        explicit ResultData(const Json& result);
    };

    ResultData m_player;
    ResultData m_opponent;

    /// Returns 0 and logs an error for anything but a number.
    static float CastToFloat(const Json& value);
};

}  // namespace gridlane
