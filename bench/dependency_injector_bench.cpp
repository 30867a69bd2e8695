// Injection of what a screen is made of: some components with services, many without.
#include <benchmark/benchmark.h>

#include "foundation/dependency_injector.h"

namespace gridlane {
namespace {

// Each N makes a type of its own, so that many services can be bound side by side.
template <int N>
class Service : public Object {};

class Screen : public Object {
    DESCRIBE(Screen, Object, a, b, c, d, e, f, g, h)
public:
    Use<Service<0>> a;
    Use<Service<1>> b;
    Use<Service<2>> c;
    Use<Service<3>> d;
    Use<Service<4>> e;
    Use<Service<5>> f;
    Use<Service<6>> g;
    Use<Service<7>> h;
};
DESCRIBED(Screen)

class BenchLabel : public Object {
    // Has a described field but no Use, so there is no service to inject.
    DESCRIBE(BenchLabel, Object, text)
public:
    std::string text;
};
DESCRIBED(BenchLabel)

template <class T>
void InjectOne(benchmark::State& state) {
    LightDependencyInjector game;
    // Binds Service<0> to Service<79>. Screen uses the first eight, so its services are found
    // among 80.
    [&]<int... N>(std::integer_sequence<int, N...>) {
        (game.Bind<Service<N>>(std::make_shared<Service<N>>()), ...);
    }(std::make_integer_sequence<int, 80>());
    T object;
    for (auto _ : state) {
        // From the second round on, the object has been injected before.
        game.Inject(object);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(InjectOne<Screen>)->Name("Inject/eight services");
BENCHMARK(InjectOne<BenchLabel>)->Name("Inject/none");

}  // namespace
}  // namespace gridlane
