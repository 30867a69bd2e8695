/*
 * Checks whom the event router calls, in which order, and what happens if handlers change the
 * subscriptions meanwhile. A route calls the handlers of the exact code first, then those of its
 * type and then those of everything. Removals wait until a running route ends, and a handler whose
 * owner is gone is skipped. Most tests use Listeners that write each call into a shared list, hold
 * their own subscriptions and can do something more from within the call.
 */
#include "foundation/events/event_router.h"

#include "foundation/events/event_utils.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

using ::testing::AllOf;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;

// Opened and the lamp's Lit share the number 3, so a router that looked at the number alone would
// mix them up.
NAMED_ENUM(DoorCode, int, Opened = 3, Closed)
NAMED_ENUM(LampCode, int, Lit = 3)

using Calls = std::vector<std::string>;

/// Records the events that it gets, and then does what the test wants.
class Listener : public Object {
public:
    Listener(Calls& calls, std::string name) : m_calls(calls), m_name(std::move(name)) {}

    void OnAnything() { Heard(""); }
    void OnCode(EnumValue code) { Heard(ToText(code)); }
    void OnEvent(EnumValue code, const Param& parameter) { Heard(ToText(code) + " " + parameter.ToString()); }
    void OnName(const std::string& name, const Param& parameter) { Heard(name + " " + parameter.ToString()); }

    std::function<void()> then = [] {};
    std::vector<RouterSubscription> subscriptions;

private:
    void Heard(const std::string& what) {
        m_calls.push_back(m_name + (what.empty() ? "" : " ") + what);
        std::function<void()> act = then;  // a copy, because the call may replace `then`
        act();
    }

    Calls& m_calls;
    std::string m_name;
};

class EventRouterTest : public ::testing::Test {
protected:
    std::shared_ptr<Listener> Make(const std::string& name) { return std::make_shared<Listener>(calls, name); }
    /// What is heard when the code is routed.
    Calls Route(EnumValue code) {
        // Each call starts with an empty list, so a result never contains earlier routes.
        calls.clear();
        router.RouteEvent(code);
        return calls;
    }
    void Hear(const std::shared_ptr<Listener>& who, std::vector<EnumValue> codes) {
        // The listener holds its own subscription, so it ends when the listener goes or its list
        // is cleared.
        who->subscriptions.push_back(router.Subscribe(who.get(), CodesFor<>(std::move(codes)), &Listener::OnAnything));
    }

    // The listeners keep a reference to this list, so it is declared before them and destroyed
    // after them.
    Calls calls;
    EventRouter router;
    std::shared_ptr<Listener> a = Make("a"), b = Make("b"), c = Make("c");
};

// The handlers subscribe in the opposite order to the expected calls, so the order must come from
// the kind of subscription. OnName takes names and isn't called for a code. The lamp's code
// reaches only the handler of everything, with "none" as its missing parameter.
TEST_F(EventRouterTest, CallsValueThenTypeThenEverythingWithWhatEachTakes) {
    auto all = router.Subscribe(a.get(), &Listener::OnEvent);
    auto byName = router.Subscribe(a.get(), &Listener::OnName);
    auto type = router.Subscribe(a.get(), TypeOf<DoorCode>(), &Listener::OnCode);
    auto value = router.Subscribe(a.get(), {DoorCode::Opened, DoorCode::Closed}, &Listener::OnAnything);
    router.RouteEvent(DoorCode::Opened, 7);
    EXPECT_THAT(calls, ElementsAre("a", "a DoorCode.Opened", "a DoorCode.Opened 7"));
    EXPECT_THAT(Route(LampCode::Lit), ElementsAre("a LampCode.Lit none"));
}

struct Knock {
    int times = 0;
};
// Each code names what it carries. With Nothing in its list, Moved may also come without a
// parameter; Sold may not.
EVENT_CODES(BellCode, (Rung, 1, Knock)(Moved, 2, Listener, Nothing)(Sold, 3, Listener))

/// Hears what the codes above are declared with.
class Porter : public Listener {
public:
    using Listener::Listener;
    void OnRung(const Knock& knock) { rung += knock.times; }
    void OnMoved(Listener* by) { movedBy.push_back(by); }
    void OnSold(const std::shared_ptr<Listener>& to) { owner = to; }

    int rung = 0;
    std::vector<Listener*> movedBy;
    std::shared_ptr<Listener> owner;
};

TEST_F(EventRouterTest, GivesAHandlerJustWhatTheEventCarries) {
    auto porter = std::make_shared<Porter>(calls, "p");
    auto rung = router.Subscribe(porter.get(), {BellCode::Rung}, &Porter::OnRung);
    auto moved = router.Subscribe(porter.get(), {BellCode::Moved}, &Porter::OnMoved);
    auto sold = router.Subscribe(porter.get(), {BellCode::Sold}, &Porter::OnSold);
    router.RouteEvent(BellCode::Rung, Param::Of(Knock{3}));
    // The event carries a shared pointer, and the handler takes a plain one. Without a parameter
    // it gets null.
    router.RouteEvent(BellCode::Moved, b);
    router.RouteEvent(BellCode::Moved);
    router.RouteEvent(BellCode::Sold, c);
    EXPECT_EQ(porter->rung, 3);
    EXPECT_THAT(porter->movedBy, ElementsAre(b.get(), nullptr));
    EXPECT_EQ(porter->owner, c);

    HeardLog log;
    router.RouteEvent(BellCode::Rung, true);  // as data might do
    router.RouteEvent(BellCode::Sold);
    EXPECT_THAT(log.Lines(), ElementsAre(AllOf(HasSubstr("BellCode.Rung"), HasSubstr("Knock")),
                                         AllOf(HasSubstr("BellCode.Sold"), HasSubstr("Listener"))));
    // The Sold event without a parameter was logged and didn't reach the handler, which would have
    // cleared the owner.
    EXPECT_EQ(porter->owner, c);
}

// Names are compared with their case, so "Horn" misses `b`. The handler without parameters hears
// names as well, but the one that takes a code never does.
TEST_F(EventRouterTest, RoutesNamesToThoseWhoTakeThem) {
    auto everything = router.Subscribe(a.get(), &Listener::OnAnything);
    auto codesOnly = router.Subscribe(a.get(), &Listener::OnEvent);
    auto name = router.Subscribe(b.get(), std::vector<std::string>{"bell", "horn"}, &Listener::OnName);
    router.RouteEvent("horn", true);
    router.RouteEvent("Horn");
    EXPECT_THAT(calls, ElementsAre("b horn True", "a", "a"));
}

TEST_F(EventRouterTest, AHandlerThatUnsubscribesDuringARouteIsStillCalledByIt) {
    Hear(a, {DoorCode::Opened});
    Hear(b, {DoorCode::Opened});
    // `b` is removed while the route is still on its way to it, so the first route calls it and
    // the second doesn't.
    a->then = [&] { b->subscriptions.clear(); };
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "b"));
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a"));
}

TEST_F(EventRouterTest, AHandlerWhoseOwnerIsGoneIsNeverCalled) {
    Hear(a, {DoorCode::Opened});
    // The subscription is held outside `b`, so the handler is still registered when its owner
    // goes. The router itself has to notice that.
    RouterSubscription outlivesItsOwner = router.Subscribe(b.get(), {DoorCode::Opened}, &Listener::OnAnything);
    Hear(c, {DoorCode::Opened});
    a->then = [&] { b.reset(); };
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "c"));
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "c"));
}

TEST_F(EventRouterTest, AnOwnerMayDropItselfInItsHandler) {
    Hear(a, {DoorCode::Opened});
    // The plain pointer is needed because `a` is null after the reset. It stays valid since the
    // router keeps the owner alive until its handler returns.
    a->then = [&, raw = a.get()] {
        a.reset();
        EXPECT_EQ(raw->subscriptions.size(), 1u);
    };
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a"));
    EXPECT_THAT(Route(DoorCode::Opened), IsEmpty());
}

TEST_F(EventRouterTest, ANewHandlerIsCalledByLaterPassesOnly) {
    Hear(a, {DoorCode::Opened});
    RouterSubscription sameCode, wholeType;
    a->then = [&] {
        // Only the first call subscribes the others.
        a->then = [] {};
        sameCode = router.Subscribe(b.get(), {DoorCode::Opened}, &Listener::OnAnything);
        wholeType = router.Subscribe(c.get(), TypeOf<DoorCode>(), &Listener::OnAnything);
    };
    // `b` joined the pass for the code that was already running and has to wait. The pass for the
    // type starts later, so it already includes `c`.
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "c"));
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "b", "c"));
}

TEST_F(EventRouterTest, NestedRoutesRunToTheirEndAndApplyRemovals) {
    Hear(a, {DoorCode::Opened});
    Hear(b, {DoorCode::Opened, DoorCode::Closed});
    Hear(c, {DoorCode::Closed});
    int nested = 0;
    a->then = [&] {
        if (nested++ == 0) {
            c->subscriptions.clear();
            router.RouteEvent(DoorCode::Closed);  // still calls `c`, because the removal isn't applied yet
            router.RouteEvent(DoorCode::Closed);
        }
    };
    // After `a`, the first nested route calls `b` and `c` and applies the removal at its end. The
    // second calls just `b`, and the last `b` belongs to the outer route.
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "b", "c", "b", "b"));
}

TEST_F(EventRouterTest, AnErrorIsLoggedOnceAndStopsNobody) {
    HeardLog log;
    for (const auto& who : {a, b, c}) {
        Hear(who, {DoorCode::Opened});
    }
    a->then = [] { throw std::runtime_error("the door sticks"); };
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "b", "c"));
    EXPECT_THAT(log.Lines(), ElementsAre(::testing::HasSubstr("the door sticks")));
}

TEST_F(EventRouterTest, RemovesOneOfTwoEqualHandlers) {
    Hear(a, {DoorCode::Opened});
    Hear(a, {DoorCode::Opened});
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a", "a"));
    a->subscriptions.back().Dispose();
    // Disposing twice must do nothing more. If it searched for an equal handler again, the first
    // subscription would go as well.
    a->subscriptions.back().Dispose();
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a"));
}

TEST_F(EventRouterTest, SubscriptionsThatSayKeepSurvive) {
    Hear(a, {DoorCode::Opened});
    Hear(a, {DoorCode::Closed});
    Hear(a, {LampCode::Lit});
    a->subscriptions[0].SetKeep(true);
    a->subscriptions[2].SetKeep(true);
    // This removes only the subscription to Closed, from the router and from the list. The plain
    // UnsubscribeEvent below ignores the keep mark and removes the rest.
    EventUtils::UnsubscribeEventWithKeep(a->subscriptions);
    EXPECT_EQ(a->subscriptions.size(), 2u);
    EXPECT_THAT(Route(DoorCode::Opened), ElementsAre("a"));
    EXPECT_THAT(Route(DoorCode::Closed), IsEmpty());
    EXPECT_THAT(Route(LampCode::Lit), ElementsAre("a"));
    EventUtils::UnsubscribeEvent(a->subscriptions);
    EXPECT_THAT(a->subscriptions, IsEmpty());
    EXPECT_THAT(Route(LampCode::Lit), IsEmpty());
}

TEST(RouterSubscription, MayOutliveItsRouter) {
    Calls calls;
    Listener listener(calls, "a");
    auto router = std::make_unique<EventRouter>();
    RouterSubscription subscription = router->Subscribe(&listener, {DoorCode::Opened}, &Listener::OnAnything);
    router.reset();
    // With the router gone there is nothing to unsubscribe from, and the call must not touch it.
    subscription.Dispose();
}

}  // namespace
}  // namespace gridlane
