// One frame of a scene full of figures that move, and the finished list of what to draw.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"

namespace {

// Sets up a camera and rows of figures that play a motion, all below one root, so that destroying
// the root clears the whole army before the next size is tried. One benchmark steps the world
// without drawing; the other draws through the camera without stepping, and so draws the same
// moment again and again.
struct Army {
  explicit Army(int figures) {
    Clock::UseFixedSteps(1 / 60.);
    root = GameObject::Create("Army");
    Ref<GameObject> eye = GameObject::Create("Camera", root);
    eye->SetPosition({0, 20, -40});
    eye->SetEuler({25, 0, 0});
    camera = eye->Add<Camera>();
    Ref<GameObject> hero = Assets::Load<GameObject>("Hero");
    for (int i = 0; i < figures; ++i) {
      Ref<GameObject> figure = Instantiate(hero, root);
      // Twenty to a row, two apart both ways: figure 25 stands at x -10 and z 2.
      figure->SetPosition({static_cast<float>(i % 20 * 2 - 20), 0, static_cast<float>(i / 20 * 2)});
      figure->Get<Animator>()->Play("Rush");
    }
  }
  ~Army() { root->DestroyNow(); }

  Ref<GameObject> root;
  Ref<Camera> camera;
};

void StepFigures(benchmark::State& state) {
  Army army(static_cast<int>(state.range(0)));
  for (auto _ : state) World::Frame();
}

void DrawFigures(benchmark::State& state) {
  Army army(static_cast<int>(state.range(0)));
  for (auto _ : state) benchmark::DoNotOptimize(army.camera->Draw());
}

}  // namespace

BENCHMARK(StepFigures)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);
BENCHMARK(DrawFigures)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);
