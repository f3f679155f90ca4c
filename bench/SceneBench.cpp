// Each runs with some objects and with ten times as many, which may take at most eleven times as long.
#include <benchmark/benchmark.h>

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

// Times what the world does with trees of objects: stepping them, finding one by name, destroying
// and copying them. Most trees come from MakeTree, whose cells carry a component that merely
// counts its frames. After a tree is destroyed one more frame is run, so that the next measurement
// does not start with its remains.
class Stepped : public Component {
 public:
  int frames = 0;
  void OnFrame() override { ++frames; }
};

// Rows of ten, as screens have them.
Ref<GameObject> MakeTree(int count) {
  // The root comes on top of the count: 500 makes 50 rows with nine cells each, so 500 objects
  // below it.
  Ref<GameObject> root = GameObject::Create("root");
  for (int i = 0; i < count / 10; ++i) {
    Ref<GameObject> row = GameObject::Create(Str("row", i), root);
    for (int j = 0; j < 9; ++j) GameObject::Create(Str("cell", i, "_", j), row)->Add<Stepped>();
  }
  return root;
}

void Frame(benchmark::State& state) {
  Clock::UseFixedSteps(0.03);
  Ref<GameObject> root = MakeTree(static_cast<int>(state.range(0)));
  for (auto _ : state) World::Frame();
  root->DestroyNow();
  World::Frame();
}
BENCHMARK(Frame)->Arg(500)->Arg(5000)->Arg(50000);

void FindByName(benchmark::State& state) {
  int count = static_cast<int>(state.range(0));
  Ref<GameObject> root = MakeTree(count);
  // The cell that was made last: for 500 objects it is "cell49_8".
  std::string last = Str("cell", count / 10 - 1, "_8").String();
  for (auto _ : state) benchmark::DoNotOptimize(root->Find(last));
  root->DestroyNow();
  World::Frame();
}
BENCHMARK(FindByName)->Arg(500)->Arg(5000)->Arg(50000);

void DestroyTree(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    Ref<GameObject> root = MakeTree(static_cast<int>(state.range(0)));
    state.ResumeTiming();
    root->Destroy();
    // Let go while the time still runs, so that this reference does not keep the tree alive beyond
    // the measured frame.
    root = nullptr;
    World::Frame();
  }
}
BENCHMARK(DestroyTree)->Arg(500)->Arg(5000)->Arg(50000);

void DestroyOneByOne(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    Ref<GameObject> root = GameObject::Create("root");
    // All hang directly on the root, not in rows, so the loop below takes up to 50,000 children
    // from the front of a single list.
    for (int i = 0; i < state.range(0); ++i) GameObject::Create("child", root)->Add<Stepped>();
    state.ResumeTiming();
    while (root->ChildCount()) root->Child(0)->DestroyNow();
    World::Frame();
    state.PauseTiming();
    root->DestroyNow();
    state.ResumeTiming();
  }
}
BENCHMARK(DestroyOneByOne)->Arg(500)->Arg(5000)->Arg(50000);

void InstantiateTree(benchmark::State& state) {
  Ref<GameObject> original = MakeTree(static_cast<int>(state.range(0)));
  for (auto _ : state) {
    Ref<GameObject> copy = Instantiate(original);
    state.PauseTiming();
    // Each copy goes before the next is made, outside the timing, so that copies do not pile up.
    copy->Destroy();
    World::Frame();
    state.ResumeTiming();
  }
  original->Destroy();
  World::Frame();
}
BENCHMARK(InstantiateTree)->Arg(200)->Arg(2000);

}  // namespace
