// Exchanges with services other than the game server: one request, one answer, no retry.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/json.h"
#include "engine/scene/routine.h"
#include "engine/view/texture.h"

namespace gridlane {

/// Each exchange is a routine, which the caller starts on a component of its own. It always ends: a service that hasn't
/// answered within kPatience has failed.
struct RestService {
    using Headers = std::map<std::string, std::string>;
    using Parameters = std::vector<std::pair<std::string, std::string>>;
    /// The result is null unless the exchange succeeded and its body was JSON.
    using Answered = std::function<void(bool success, const Json& result)>;

    struct Download {
        std::shared_ptr<Texture> texture{};
        std::string error{};  // why there is no texture
    };

    static constexpr double kPatience = 10;  // seconds

    /// Without a payload (null) the request goes out as a GET.
    static Routine Post(std::string url, Json payload, Answered answered, Headers headers);
    /// The parameters are sent as they are: the caller escapes them.
    static Routine GetRequest(std::string url, Parameters parameters, Answered answered, Headers headers);
    /// Downloads a picture and decodes it on a worker. `download` must outlive the routine; stopping that aborts it.
    static Routine GetTexture(std::string url, Download& download);
};

}  // namespace gridlane
