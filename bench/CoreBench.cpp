// The event bus beside plain calls, and a frame of the running client.
#include <benchmark/benchmark.h>

#include "engine/device/Paths.h"
#include "engine/draw/Screen.h"
#include "engine/play/Player.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "game/core/GameEventMgr.h"

namespace {

constexpr int subscribers = 50;

class Counter : public Shared, public IEventHandler {
 public:
  bool HandleMessage(Ref<GameEvent>) override { return ++m_count; }
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  std::int64_t m_count = 0;
};

void SendToFifty(benchmark::State& state) {
  auto bus = New<GameEventMgr>();
  for (int i = 0; i < subscribers; ++i)
    bus->RegisterHandler(Ref<IEventHandler>(New<Counter>()), {EventMainType::Joypad});
  auto event = New<GameEvent>(EventMainType::Joypad, nullptr);
  for (auto _ : state) bus->SendEvent(event);
}
BENCHMARK(SendToFifty);

void CallFifty(benchmark::State& state) {
  std::vector<Ref<Counter>> counters;
  for (int i = 0; i < subscribers; ++i) counters.push_back(New<Counter>());
  std::vector<IEventHandler*> handlers;
  for (auto& counter : counters) handlers.push_back(counter.Get());
  auto event = New<GameEvent>(EventMainType::Joypad, nullptr);
  for (auto _ : state) {
    for (IEventHandler* handler : handlers) benchmark::DoNotOptimize(handler->HandleMessage(event));
  }
}
BENCHMARK(CallFifty);

// The login screen, with nobody there.
void IdleFrame(benchmark::State& state) {
  static bool isThere = false;
  if (!std::exchange(isThere, true)) {
    Clock::UseFixedSteps(1 / 30.);
    Paths::UseFreshHome();
    Stage::ShowOn(Screen::Headless());
    Scenes::Load("Start");
    Player("").Until("Btn_GameStart", 60);
  }
  for (auto _ : state) World::Frame();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
