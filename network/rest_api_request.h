// One queued call of the game server.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "contracts/network/request_settings.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

struct RESTAPIRequest {
    using DictionaryAction = std::function<void(const Json&)>;
    using RawDataAction = std::function<void(const std::string&)>;

    std::string Url{};
    std::string Payload{};                         // without one it is a GET
    std::map<std::string, std::string> Headers{};  // those of the last attempt
    DictionaryAction SuccessCallback{};            // one of the two gets the answer
    RawDataAction RawDataSuccessCallback{};
    FailureAction FailureCallback{};
    int AttemptNumber = 1;
    int Renewals = 0;  // of the token, for its sake
    RequestPriority Priority = RequestPriority::Normal;
    int64_t RequestTime = Now();  // the older goes first among equal priorities
    std::shared_ptr<const TimeoutErrorSettings> TimeoutErrorRequestSettings = nullptr;  // none means the defaults

    bool IsUsingCorvexDto() const { return RawDataSuccessCallback != nullptr; }
    const TimeoutErrorSettings& Settings() const;
    void RefreshRequestTime() { RequestTime = Now(); }

private:
    static int64_t Now();  // steps of 100 ns since 1601
};

}  // namespace gridlane
