// What somebody waits for who has played before: the login's button and the town, from the program's start,
// when he touches the opening away. The program runs in a window of its own, in real time.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/device/Paths.h"

namespace {

namespace fs = std::filesystem;

// Plays the script with the program beside this one, in a home that stays from start to start.
bool Play(const std::string& script, const char* more) {
  fs::path home = fs::path(Paths::Home().String()) / "starts", file = fs::path(home) / "start.journey";
  fs::create_directories(home);
  std::ofstream(file) << script;
  fs::path client = fs::canonical("/proc/self/exe").parent_path() / "client";
  std::string command = "'" + client.string() + "' " + more + " --home '" + home.string() + "' --journey '" +
                        file.string() + "' >/dev/null 2>&1";
  return std::system(command.c_str()) == 0;
}

void SecondStart(benchmark::State& state, const char* arrives) {
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
    return state.SkipWithError("there is no display");
  std::string steps = (fs::current_path() / "tests/journeys/lobby.steps").string();
  static bool hasPlayed = Play("play " + steps + "\n", "--headless");
  for (auto _ : state) {
    if (!hasPlayed || !Play(std::string("tap Sprite_Ground\n") + arrives, ""))
      return state.SkipWithError("the start fails");
  }
}
BENCHMARK_CAPTURE(SecondStart, login, "until EnterGameBox\n")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SecondStart, town,
                  "until EnterGameBox\ntap EnterGameBox/Btn_EnterGame\nuntil LobbySystem\n")
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
