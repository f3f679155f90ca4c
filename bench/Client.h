// The running client, once for all benchmarks that want it, and the window that shows it.
#pragma once

#include <benchmark/benchmark.h>

#include <functional>

void StartClient();  // at the login screen, with nobody there
void GoToLobby();    // a new player

// From now on frames are shown in a window that wide, which nobody sees. The painter draws them, or a
// graphics card that does nothing with what it gets: only what the processor does counts.
void ShowIn(bool hasCard, int width);
void DrawFrame();      // as it is now
void ShowFrame();      // the next one
double SecondsUsed();  // by this thread

// The time of frames, and how much of it goes into building the list of what to draw, and into drawing that.
void ShowFrames(
    benchmark::State& state, const std::function<void()>& before = [] {});
// By the painter and by a card, at 1280 x 720 and 2560 x 1440; with each of those numbers of others about.
void EachWindow(benchmark::internal::Benchmark* frame, const std::vector<std::int64_t>& others = {0});
