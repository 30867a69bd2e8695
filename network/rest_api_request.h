// A request to the game server.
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
    /// The queue's order. Only within a place do priority and age count.
    enum class Place : uint8_t {
        Token,   // for a token, which all others need
        Repeat,  // a change that the server may have made already; it knows it again until it has answered another one
        Login,
        Rest,
    };

    using DictionaryAction = std::function<void(const Json&)>;
    using RawDataAction = std::function<void(const std::string&)>;

    std::string Url{};
    std::string Payload{};                         // empty for a GET
    std::map<std::string, std::string> Headers{};  // the headers of the last attempt
    DictionaryAction SuccessCallback{};            // one of the two gets the answer
    RawDataAction RawDataSuccessCallback{};
    FailureAction FailureCallback{};
    int AttemptNumber = 1;
    int Renewals = 0;  // how often the token was renewed for this request
    Place QueuePlace = Place::Rest;
    RequestPriority Priority = RequestPriority::Normal;
    int64_t RequestTime = Now();  // among equal priorities the oldest request goes first
    std::shared_ptr<const TimeoutErrorSettings> TimeoutErrorRequestSettings = nullptr;  // null means the defaults

    bool IsUsingCorvexDto() const { return RawDataSuccessCallback != nullptr; }
    const TimeoutErrorSettings& Settings() const;
    void RefreshRequestTime() { RequestTime = Now(); }

private:
    static int64_t Now();  // in steps of 100 ns since 1601
};

}  // namespace gridlane
