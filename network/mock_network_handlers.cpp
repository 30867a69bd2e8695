/*
 * Plays the server's part for both kinds of mock handler. A request routes Network_RequestStarted
 * at once; then a coroutine on one shared scene object waits a random moment and either runs the
 * success closure and routes Network_RequestSucceeded, or calls the failure action and routes
 * Network_RequestFailed. The two handlers differ mainly in that closure, which lets the subclass
 * set up a record or a Json object and hands it to the caller's success action.
 */
#include "network/mock_network_handlers.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "engine/program/random.h"
#include "engine/scene/scene.h"
#include "foundation/events/event_router.h"
#include "network/records/root_responses.h"
#include "network/side_data.h"
#include "platform/assets/coroutine_delegate.h"

namespace gridlane {

namespace {

using Mock = MockNetworkHandler;

// Looks the object up by name at each call, inactive ones included, so that no second one is
// created beside it. An object of this name must carry a CoroutineDelegate, since the result of
// Find is dereferenced at once.
CoroutineDelegate& Delegate() {
    Ref<SceneObject> object = Scene::FindObject(Mock::kGameObjectName, Inactive::Include);
    return object ? *object->Find<CoroutineDelegate>()
                  : SceneObject::Create(Mock::kGameObjectName).AddComponent<CoroutineDelegate>();
}

// Takes its strings and callbacks by value, because the coroutine still needs them after the call
// that started it has returned.
Routine AnswerLater(std::string endPoint, bool doQuietFail, std::function<void()> succeed, FailureAction fail) {
    AWAIT(Seconds(Random::Range(0.1f, 0.8f)));
    if (endPoint != Mock::kFailEndpointName) {
        // Runs before the event is routed, so that whoever hears the event finds the answer
        // already handled.
        succeed();
        Route(GameEventCode::Network_RequestSucceeded);
        co_return;
    }
    if (fail) {
        fail(Mock::kFailStatusCode, Mock::kFailMessage);
    }
    Route(GameEventCode::Network_RequestFailed,
          NetworkRequestFailedData{Mock::kFailStatusCode, Mock::kFailMessage, doQuietFail});
}

void Begin(const std::string& endPoint, bool isQuietRequest, bool doQuietFail, std::function<void()> succeed,
           FailureAction fail) {
    Route(GameEventCode::Network_RequestStarted, NetworkRequestStartedData{endPoint, isQuietRequest});
    Delegate().StartDelegateCoroutine(AnswerLater(endPoint, doQuietFail, std::move(succeed), std::move(fail)));
}

}  // namespace

DateTime MockNetworkHandler::ServerUtcDateTime() const {
    return Clock::UtcNow();
}

void MockNetworkHandler::SendRequest(const std::string& endPoint, const Json& payload, const RecordFormatter&,
                                     RecordAction successAction, FailureAction failureAction, bool isQuietRequest,
                                     RequestPriority, std::shared_ptr<const TimeoutErrorSettings>) {
    // Holds on to the handler through `self` and copies the rest, as it runs long after
    // SendRequest has returned.
    auto succeed = [self = Ref(this).Share(), endPoint, payload, successAction] {
        std::shared_ptr<Record> response;
        self->SetupMockResponse(endPoint, payload, response);
        // The cast gives null for a response that was never set and for a record of another type.
        // Then no player data is routed, but the success action still gets the response, even a
        // null one.
        if (const auto* answer = dynamic_cast<const RootGridlaneNetworkResponseDto*>(response.get())) {
            RoutePlayerData(*answer);
        }
        if (successAction) {
            successAction(response);
        }
    };
    // This interface has no flag for a quiet failure, so a quiet request also fails quietly.
    Begin(endPoint, isQuietRequest, isQuietRequest, succeed, std::move(failureAction));
}

void MockKeyedNetworkHandler::NetworkRequest(const std::string& endPoint, const Json& payload,
                                             std::function<void(const Json&)> successAction,
                                             FailureAction failureAction, bool isQuietRequest, bool doQuietFail) {
    auto succeed = [self = Ref(this).Share(), endPoint, payload, successAction] {
        Json response = Json::object();
        self->SetupMockResponse(endPoint, payload, response);
        if (successAction) {
            successAction(response);
        }
    };
    Begin(endPoint, isQuietRequest, doQuietFail, succeed, std::move(failureAction));
}

}  // namespace gridlane
