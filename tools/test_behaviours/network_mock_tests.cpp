// The lab's scene "NetworkMocks": each of the two mock handlers gets a request that succeeds and one that fails.
#include "contracts/game/game_event_code.h"
#include "engine/core/log.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "foundation/events/router_subscription.h"
#include "network/formatters/member_formats.h"
#include "network/mock_network_handlers.h"
#include "network/records/record.h"

namespace gridlane {

namespace {

// Both handlers are tried with the same two names. The first is an arbitrary one, the second is
// the name that the mock itself defines for failures.
constexpr const char* kEndpoints[] = {"TestEndpoint", MockNetworkHandler::kFailEndpointName};

// Has no fields of its own: the typed request needs a response type, and nothing here reads the
// response.
struct MockResponseDto : Record {
    RECORD(MockResponseDto, Record)
};
FORMATTER(MockResponseDto)

class MockGenericNetworkHandlerTests : public Component {
    DESCRIBE(MockGenericNetworkHandlerTests, Component)
protected:
    void OnFirstFrame() override {
        for (const char* endpoint : kEndpoints) {
            // The null arguments leave this component without any answer, so a failed request
            // doesn't stop the loop.
            m_networkRequestHandler->NetworkRequest<MockResponseDto>(endpoint, nullptr, nullptr, nullptr);
        }
    }

private:
    std::shared_ptr<IGenericNetworkRequestHandler> m_networkRequestHandler = std::make_shared<MockNetworkHandler>();
};
DESCRIBED(MockGenericNetworkHandlerTests)

class MockKeyedNetworkHandlerTests : public Component {
    DESCRIBE(MockKeyedNetworkHandlerTests, Component)
protected:
    void OnFirstFrame() override {
        for (const char* endpoint : kEndpoints) {
            m_networkRequestHandler->NetworkRequest(endpoint, nullptr, nullptr, nullptr, false, false);
        }
    }

private:
    // Held by its interface, so the test can call only what the interface offers.
    std::shared_ptr<IKeyedNetworkRequestHandler> m_networkRequestHandler = std::make_shared<MockKeyedNetworkHandler>();
};
DESCRIBED(MockKeyedNetworkHandlerTests)

/// Logs the game's events, because the results of the requests appear only there.
class GameEventLog : public Component {
    DESCRIBE(GameEventLog, Component)
protected:
    void OnCreated() override {
        // Subscribes at creation, while the requests go out in OnFirstFrame, so that an answer
        // given at once can still be logged.
        m_subscription = EventRouter::Global().Subscribe(this, TypeOf<GameEventCode>(), &GameEventLog::OnEvent);
    }

private:
    void OnEvent(EnumValue code) { Log::Info(ToText(code)); }

    // A member, so that the subscription is kept for as long as the component and not just until
    // OnCreated returns.
    RouterSubscription m_subscription;
};
DESCRIBED(GameEventLog)

}  // namespace

}  // namespace gridlane
