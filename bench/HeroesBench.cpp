// The list of all heroes: how long the frame is in which it comes, and the longest one while it is scrolled
// from end to end, as a page in ten frames.
#include "bench/Client.h"
#include "engine/play/Player.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ChangeSysPara.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

double LongestFrame(int frames, const std::function<void()>& before) {
  double longest = 0;
  for (int i = 0; i < frames; ++i) {
    double began = SecondsUsed();
    before();
    World::Frame();
    DrawFrame();
    longest = std::max(longest, SecondsUsed() - began);
  }
  return longest * 1000;
}

void HeroList(benchmark::State& state) {
  GoToLobby();
  Player player("");
  for (auto _ : state) {
    PubMethod::ChangeSys(New<ChangeSysPara>(ESubSys::CARDSBAG));
    state.counters["coming_ms"] = LongestFrame(30, [] {});
    auto list = World::FindActive("Panel_HeroGameObjs")->Get<ScrollView>();
    state.counters["scrolling_ms"] = LongestFrame(120, [&] { list->Scroll(-0.4f); });
    player.Tap("CardBagSys/Button_Back");
    player.Until("LobbySystem", 60);
  }
}
BENCHMARK(HeroList)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
