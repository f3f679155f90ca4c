// The running client, once for all benchmarks that want it, and the window that shows it.
#pragma once

#include <benchmark/benchmark.h>

#include <functional>

#include "engine/base/SecondsUsed.h"

void GoToLobby();  // a new player
void DrawFrame();  // as it is now

// The time of frames, and how much of it goes into building the list of what to draw, and into drawing that.
void ShowFrames(
    benchmark::State& state, const std::function<void()>& before = [] {});
// By the painter and by a card, at 1280 x 720 and 2560 x 1440; with each of those numbers of others about.
void EachWindow(benchmark::internal::Benchmark* frame, const std::vector<std::int64_t>& others = {0});
