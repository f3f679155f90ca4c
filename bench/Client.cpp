#include "bench/Client.h"

#include <SDL2/SDL.h>
#include <time.h>

#include <cstdlib>
#include <utility>

#include "engine/device/Memory.h"
#include "engine/device/Settings.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "game/core/VornCore.h"
#include "tests/NewPlayer.h"

static Ref<Screen> window;

// From now on frames are shown in a window that wide, which nobody sees. The painter draws them, or a
// graphics card that does nothing with what it gets: only what the processor does counts.
static void ShowIn(bool hasCard, int width) {
  window = nullptr;
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  setenv("GALLIUM_NOOP", "1", true);
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");  // as where nobody names a renderer
  hasCard ? SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl") : SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
  window = Screen::Open("bench", width, width * 9 / 16);
  unsetenv("GALLIUM_NOOP");  // for the programs that are started from here
}

void GoToLobby() {
  static bool isThere = false;
  if (std::exchange(isThere, true)) return;
  Memory::KeepReady();
  Clock::UseFixedSteps(1 / 30.);
  Settings::SetInt("FirstMovieBattle_", 1);  // the battle before the first login is over
  Stage::ShowOn(Screen::Headless());
  ShowIn(false, 1280);
  Player::OnDo(&VornCore::HandleGMCmd);
  Scenes::Load("Start");
  Player player("");
  player.Until("Btn_GameStart", 60);
  WalkFromStartToLobby(player, "桃園の志");
}

void DrawFrame() {
  window->Show(Stage::Draw());
}

void ShowFrames(benchmark::State& state, const std::function<void()>& before) {
  ShowIn(state.range(0) == 1, static_cast<int>(state.range(1)));
  for (int i = 0; i < 30; ++i) {
    World::Frame();
    DrawFrame();
  }
  double building = 0, drawing = 0;
  for (auto _ : state) {
    before();
    World::Frame();
    double begin = SecondsUsed();
    Ref<DrawList> list = Stage::Draw();
    double built = SecondsUsed();
    window->Show(list);
    building += built - begin, drawing += SecondsUsed() - built;
  }
  auto each = [](double seconds) {
    return benchmark::Counter(seconds * 1e6, benchmark::Counter::kAvgIterations);
  };
  state.counters["building_us"] = each(building);
  state.counters["drawing_us"] = each(drawing);
}

void EachWindow(benchmark::internal::Benchmark* frame, const std::vector<std::int64_t>& others) {
  frame->ArgNames({"card", "width", "others"})->ArgsProduct({{false, true}, {1280, 2560}, others});
  frame->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);
}
