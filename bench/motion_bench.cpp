// What moving things cost a frame, without the work of the graphics card.
#include <benchmark/benchmark.h>

#include "engine/animation/animator.h"
#include "engine/assets/assets.h"
#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/sliding_content.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "engine/view/particle_emitter.h"
#include "engine/view/particle_renderer.h"
#include "engine/view/window.h"

namespace engine {
namespace {

/// Each object fades and slides again and again, as screens do.
void TwoThousandAnimatedObjects(benchmark::State& state) {
    TestFrame frame;
    // A copy, because the changes below must not reach the animation that Assets hands out. All
    // 2000 animators share this one copy.
    auto animation = std::make_shared<Animation>(*Assets::Get<Animation>("Screen"));
    // Without the loop the state would come to its end, and later frames would measure objects at
    // rest.
    animation->states[0].loops = true;
    animation->states[0].behaviours.clear();
    for (int i = 0; i < 2000; ++i) {
        SceneObject& object = SceneObject::Create("object");
        object.MakeRect();
        object.AddComponent<CanvasGroup>();
        object.AddComponent<SlidingContent>();
        SceneObject::Create("content", &object);
        auto& animator = object.AddComponent<Animator>();
        animator.SetAnimation(animation);
        animator.Play(animation->states[0].name);
    }
    for (auto _ : state) {
        TestFrame::RunFrames(1);
    }
    // Counts objects, not frames: 100 frames are 200,000 items.
    state.SetItemsProcessed(state.iterations() * 2000);
}
BENCHMARK(TwoThousandAnimatedObjects)->Unit(benchmark::kMillisecond);

// Measures particles that are updated and prepared for drawing, while drawing itself is off.
void FiveThousandParticles(benchmark::State& state) {
    TestFrame frame;
    Window::Get();
    Graphics::SetDrawing(false);
    SceneObject::Create("camera").AddComponent<Camera>();
    SceneObject& effect = SceneObject::Create("effect");
    effect.GetTransform().SetPosition({0, 0, 10});
    auto& emitter = effect.AddComponent<ParticleEmitter>();
    effect.AddComponent<ParticleRenderer>();
    AuthoredReader("bench").ReadFields(emitter, ParseJson(R"({"rate": 5000, "most": 5000})"));
    // Lets the emitter fill up before the timing starts; otherwise the first frames would have few
    // particles and look cheap.
    TestFrame::RunSeconds(1);
    for (auto _ : state) {
        TestFrame::RunFrames(1);
    }
    // Takes the number of particles alive after the last frame as the number for all frames: with
    // 4,900 alive, 200 frames would count as 980,000 items.
    state.SetItemsProcessed(state.iterations() * static_cast<int64_t>(emitter.Particles().size()));
    // The switch is global and would stay off for later benchmarks.
    Graphics::SetDrawing(true);
}
BENCHMARK(FiveThousandParticles)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
