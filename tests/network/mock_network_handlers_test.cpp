/*
 * Sends a failing and a succeeding request through the typed and the keyed mock handler. The
 * callbacks and the listener on the global EventRouter append to the same string, so one
 * comparison checks what happened and in which order: the start, then the callback, then the event
 * for the result.
 */
#include "network/mock_network_handlers.h"

#include "contracts/game/game_event_code.h"
#include "engine/core/json.h"
#include "engine/program/test_frame.h"
#include "foundation/events/event_router.h"
#include "network/records/root_responses.h"

namespace gridlane {
namespace {

class Listener : public Object {
public:
    void OnEvent(EnumValue code) {
        // Leaves "RequestStarted " of GameEventCode.Network_RequestStarted. A text shorter than
        // the prefix would make substr throw.
        heard += ToText(code).substr(std::string_view("GameEventCode.Network_").size()) + " ";
    }
    std::string heard;

private:
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this, TypeOf<GameEventCode>(), &Listener::OnEvent);
};

class MockNetworkHandlersTest : public testing::Test, protected TestFrame {};

TEST_F(MockNetworkHandlersTest, AnswerLaterAndTellTheGame) {
    auto listener = std::make_shared<Listener>();
    auto typed = std::make_shared<MockNetworkHandler>();
    auto keyed = std::make_shared<MockKeyedNetworkHandler>();
    std::string& heard = listener->heard;
    auto answered = [&heard](const auto&) { heard += "answer "; };
    auto failed = [&heard](int status, const std::string& message) { heard += fmt::format("{} {} ", status, message); };
    for (const auto& [endPoint, result] :
         {std::pair("Fail", "-1 Mock Fail RequestFailed "), {"api/any", "answer RequestSucceeded "}}) {
        typed->NetworkRequest<RootGridlaneNetworkResponseDto>(endPoint, nullptr, answered, failed);
        RunFrames(1);
        // One frame brings the start but no answer yet. exchange empties the string, so the next
        // check sees just what is new.
        EXPECT_EQ(std::exchange(heard, ""), "RequestStarted ");
        RunSeconds(1);
        EXPECT_EQ(std::exchange(heard, ""), result);

        keyed->NetworkRequest(endPoint, Json::object(), answered, failed, false, false);
        RunSeconds(1);
        EXPECT_EQ(std::exchange(heard, ""), std::string("RequestStarted ") + result);
    }
    // Four requests later there is a single root object, so the requests don't leave one each
    // behind.
    EXPECT_EQ(Scene::Active().Roots().size(), 1u);
}

}  // namespace
}  // namespace gridlane
