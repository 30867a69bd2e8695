// What the game asks of its server, declared once for the client that sends it and the endpoint that answers it:
//
//   struct SellCardRequest {
//       GUID cardRecordId{};
//       POST_REQUEST(SellCardRequest, "api/game/sellcard", SellCardResponseDto, cardRecordId)
//   };
//   struct LadderSyncRequest {
//       GUID ladderId{};
//       GET_REQUEST(LadderSyncRequest, "api/game/laddersync_v2/{ladderId}", LadderSyncResponseDto, ladderId)
//   };
//
// A member that the path names, also as "?key={member}", travels there; the others are the payload, under their own
// names. Members are numbers, bools, texts, GUIDs, plain structs with MEMBERS, and vectors of these. A std::optional is
// left out while it is empty; any other member must be there.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/member_json.h"
#include "engine/core/members.h"
#include "foundation/guid_json.h"

namespace gridlane {

enum class RequestMethod { Get, Post };

/// The last line of the struct: its name, the path, the record that answers it, and its members.
#define GET_REQUEST(Type, path, AnswerType, ...) GRIDLANE_REQUEST(Get, Type, path, AnswerType, __VA_ARGS__)
#define POST_REQUEST(Type, path, AnswerType, ...) GRIDLANE_REQUEST(Post, Type, path, AnswerType, __VA_ARGS__)

#define GRIDLANE_REQUEST(method, Type, path, AnswerType, ...)       \
    static constexpr RequestMethod kMethod = RequestMethod::method; \
    static constexpr std::string_view kPath = path;                 \
    using Answer = AnswerType;                                      \
    MEMBERS(Type __VA_OPT__(, ) __VA_ARGS__)

template <class T>
concept Request = std::same_as<decltype(T::kMethod), const RequestMethod>;

template <class T>
inline constexpr bool kMayBeLeftOut = false;
template <class T>
inline constexpr bool kMayBeLeftOut<std::optional<T>> = true;

/// A request as it is sent.
struct RequestMessage {
    std::string address;
    Json payload;  // null for a GET

    template <Request R>
    static RequestMessage Of(const R& request) {
        Json members = Json::object();
        R::Members([&]<class T>(const char* name, T R::* member) {
            if constexpr (!kMayBeLeftOut<T>) {
                members[name] = request.*member;
            } else if (request.*member) {
                members[name] = *(request.*member);
            }
        });
        return Compose(R::kMethod, R::kPath, std::move(members));
    }

private:
    /// Raises std::logic_error when path and members don't fit each other.
    static RequestMessage Compose(RequestMethod method, std::string_view path, Json members);
};

}  // namespace gridlane
