// What a screen's template costs to load: as it ships, and out of a bundle, whose file is opened for it each
// time.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/GameObject.h"

namespace {

const char* const screen = "LoginSys/LoginSys";

void Load(benchmark::State& state, const Text& file) {
  for (auto _ : state) {
    Ref<Bundle> bundle = file.IsNone() ? nullptr : Bundle::Open(file);
    Ref<Shared> tree = Assets::LoadAnew(screen, typeid(GameObject));
    if (!tree) state.SkipWithError("no such screen");
    if (bundle) bundle->Close(false);
    if (tree) tree.As<GameObject>()->Destroy();
  }
}

void LoadAsItShips(benchmark::State& state) {
  Load(state, nullptr);
}
BENCHMARK(LoadAsItShips)->Unit(benchmark::kMicrosecond);

void LoadFromBundle(benchmark::State& state) {
  Text file = Paths::Persistent() + "/login.bundle",
       tree = Files::Read(Assets::File("objects", screen, ".xml"));
  Files::Write(file, WritePack({{"objects/LoginSys/LoginSys.xml", tree}}));
  Load(state, file);
}
BENCHMARK(LoadFromBundle)->Unit(benchmark::kMicrosecond);

}  // namespace
