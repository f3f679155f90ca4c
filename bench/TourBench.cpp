// A tour through all screens, as a player sees it: the longest frame, how many are longer than a thirtieth of
// a second, and what is left of it in memory.
#include <benchmark/benchmark.h>

#include <iostream>

#include "bench/Client.h"
#include "engine/scene/World.h"
#include "game/core/VornCore.h"
#include "tests/Tour.h"

namespace {

constexpr double smooth = 1 / 30.;

struct Frames {
  Text place;
  double began = 0, longest = 0, drawing = 0;
  int slow = 0;

  void Next() {
    double now = SecondsUsed(), used = now - std::exchange(began, now), drawn = std::exchange(drawing, 0);
    if (used < smooth) return;
    ++slow;
    longest = std::max(longest, used);
    std::cerr << place.View() << ": a frame of " << std::lround(used * 1000) << " ms, "
              << std::lround(drawn * 1000) << " of them for drawing" << std::endl;
  }
};

Frames* watched = nullptr;  // while a tour goes on
bool isSeen = false;        // from the login on, as by a player
[[maybe_unused]] const bool isHooked = [] {
  World::On(Phase::Input, [] {
    if (watched) watched->Next();
  });
  World::On(Phase::Draw, [] {
    if (!isSeen) return;
    double begin = SecondsUsed();
    DrawFrame();
    if (watched) watched->drawing += SecondsUsed() - begin;
  });
  return true;
}();

void TourThroughAllScreens(benchmark::State& state) {
  isSeen = true;
  GoToLobby();
  VornCore::HandleGMCmd("level 60");
  Player player("");
  player.Wait(2);  // what came with the level isn't part of the tour
  for (auto _ : state) {
    auto before = LiveObjects();
    Frames frames;
    Tour tour(player, [&](const Text& place) { frames.place = place; });
    frames.began = SecondsUsed();
    watched = &frames;
    tour.Go();
    watched = nullptr;
    std::int64_t left = 0;
    for (auto& [name, count] : LiveObjects()) {
      std::int64_t more = count - before[name];
      left += more;
      if (more > 0) std::cerr << more << " more " << name << std::endl;
    }
    state.counters["longest_ms"] = frames.longest * 1000;
    state.counters["slow_frames"] = frames.slow;
    state.counters["objects_left"] = static_cast<double>(left);
  }
  isSeen = false;
}
BENCHMARK(TourThroughAllScreens)->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
