/*
 * Measures what the engine itself costs for components, routines, references and templates, using
 * components that do no more than count. Each benchmark holds a TestFrame for its whole run. Those
 * about a running scene fill it before the timed loop and then step frames; those about creating,
 * starting or stopping do that work inside the loop. Items are objects, routines or uses, not
 * passes of the loop, so the time per item can be compared.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

constexpr int kMany = 10'000;

class Counter : public Component {
    DESCRIBE(Counter, Component)
public:
    Routine Waits() {
        while (true) {
            // About 31 years, so the routine never wakes during a run.
            AWAIT(Seconds(1e9));
        }
    }
    Routine Steps() {
        while (true) {
            AWAIT(NextFrame);
            ++count;
        }
    }
    // The co_return makes this a coroutine although it waits for nothing.
    Routine Ends() {
        ++count;
        co_return;
    }
    // Shows what awaiting a second routine adds to starting one.
    Routine EndsWithAPart() { AWAIT(Ends()); }

    int count = 0;
};
DESCRIBED(Counter)

class Worker : public Counter {
    DESCRIBE(Worker, Counter)
protected:
    void OnFrame() override { ++count; }
};
DESCRIBED(Worker)

template <class T>
T& Make() {
    return SceneObject::Create("object").AddComponent<T>();
}

void FrameOverComponents(benchmark::State& state) {
    TestFrame frame;
    for (int i = 0; i < kMany; ++i) {
        Make<Worker>();
        Make<Counter>();  // it has no hook, and so should cost nothing
    }
    for (auto _ : state) {
        TestFrame::RunFrames(1);
    }
    // Counts the workers alone: 10,000 per frame, though 20,000 components exist.
    state.SetItemsProcessed(state.iterations() * kMany);
}
BENCHMARK(FrameOverComponents);

void FrameOverRoutines(benchmark::State& state) {
    TestFrame frame;
    auto& host = Make<Counter>();
    for (int i = 0; i < kMany; ++i) {
        // With 0 all routines sleep, with 1 all resume in each frame; the difference is the price
        // of resuming.
        host.StartRoutine(state.range(0) ? host.Steps() : host.Waits());
    }
    for (auto _ : state) {
        TestFrame::RunFrames(1);
    }
    state.SetItemsProcessed(state.iterations() * kMany);
}
BENCHMARK(FrameOverRoutines)->ArgName("each_steps")->Arg(0)->Arg(1);

void StartAndEndRoutine(benchmark::State& state) {
    TestFrame frame;
    auto& host = Make<Counter>();
    for (auto _ : state) {
        host.StartRoutine(state.range(0) ? host.EndsWithAPart() : host.Ends());
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(StartAndEndRoutine)->ArgName("with_a_part")->Arg(0)->Arg(1);

void StartAndStopRoutine(benchmark::State& state) {
    TestFrame frame;
    auto& host = Make<Counter>();
    for (auto _ : state) {
        // No frame runs in between, so only starting and stopping are timed.
        host.StopRoutine(host.StartRoutine(host.Waits()));
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(StartAndStopRoutine);

void UseOfARef(benchmark::State& state) {
    TestFrame frame;
    std::vector<Ref<Counter>> refs;
    for (int i = 0; i < 1000; ++i) {
        refs.emplace_back(Make<Counter>());
    }
    for (auto _ : state) {
        for (const Ref<Counter>& ref : refs) {
            // The reference is followed anew for each use, which is the cost in question.
            ++ref->count;
        }
    }
    state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(UseOfARef);

void CreateAndDestroyObject(benchmark::State& state) {
    TestFrame frame;
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) {
            Make<Worker>().Owner().Destroy();
        }
        // Part of the timing: each object bears a hundredth of this frame.
        TestFrame::RunFrames(1);
    }
    state.SetItemsProcessed(state.iterations() * 100);
}
BENCHMARK(CreateAndDestroyObject);

/// A button of three components with its text.
void InstantiateTemplate(benchmark::State& state) {
    TestFrame frame;
    auto button = Assets::Get<ObjectTemplate>("MainButton");
    SceneObject& canvas = SceneObject::Create("canvas");
    canvas.AddComponent<Canvas>();
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) {
            button->Instantiate(&canvas).Destroy();
        }
        TestFrame::RunFrames(1);
    }
    state.SetItemsProcessed(state.iterations() * 100);
}
BENCHMARK(InstantiateTemplate);

}  // namespace
}  // namespace engine
