// The map of the families' war, with all its towns, while the player moves it.
#include <benchmark/benchmark.h>

#include "bench/Client.h"
#include "engine/play/Player.h"
#include "engine/scene/World.h"
#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

void MapFrame(benchmark::State& state) {
  GoToLobby();
  PubMethod::ChangeSys(New<ChangeSysPara>(ESubSys::FamilyBigWarSys));
  Player player("");
  player.Until("Label_StateDesc", 60);
  auto camera = World::FindActive("Scene_BigWar_Camera");
  float step = 2;
  for (auto _ : state) {
    Vec3 at = camera->Position();
    if (std::abs(at.x) > 200) step = std::copysign(2.f, -at.x);
    camera->SetPosition(at + Vec3{step, 0, 0});
    ShowFrame();
  }
  player.Tap("Btn_Back");
  player.Until("LobbySystem", 60);
}
BENCHMARK(MapFrame)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}  // namespace
