// The event bus beside plain calls, and a frame of the running client.
#include <benchmark/benchmark.h>

#include "bench/Client.h"
#include "engine/play/Player.h"
#include "game/config/PreserveSetting.h"
#include "game/core/GameEventMgr.h"
#include "game/lobby/scene/AILobbyPlayer.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"

namespace {

// Sends one event to fifty handlers through the bus, and then makes the same fifty calls straight
// on the handlers, so that the difference is the bus's own share. The benchmarks of the client
// time whole frames instead; they share one client, so what one of them changes there is still
// changed for the next.
constexpr int subscribers = 50;

class Counter : public Shared, public IEventHandler {
 public:
  // After the increment the count is at least 1, so the answer is true.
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
  // Holds the references that keep the counters alive; the handlers below are bare pointers to
  // them.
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
  StartClient();
  for (auto _ : state) ShowFrame();
}
BENCHMARK(IdleFrame)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

// The lobby among so many more players, all on the screen; a device shows as many as it can take.
void LobbyFrame(benchmark::State& state) {
  GoToLobby();
  auto people = CommonBuildingsMgr::GetInstance();
  auto shown = people->getPlayersByType(VNEnum::PlayerSceneEnum::LobbyPlayer);
  for (int id = 1; id <= state.range(2); ++id) {
    // Nothing here takes players out at the end, so one whom an earlier run left in the map must
    // not be made twice.
    if (shown.Contains(id)) continue;
    auto info = New<LobbyPlayerInfo>();
    info->m_playerID = id;
    // Types go round from 1 to 4: id 3 gives 4, and id 4 gives 1.
    info->m_playerType = id % 4 + 1;
    info->m_playerName = Str("Player", id);
    Callback<Ref<LobbyPlayerBase>> ready = {
        people.Get(), [=](Ref<LobbyPlayerBase> player) {
          // Rows of six, 3 apart across and 1.2 apart in depth: id 8 stands at x -2 and z -0.8.
          player->SetLocalPlayerPosNoMove({id % 6 * 3 - 8.f, 0, id / 6 * 1.2f - 2});
          shown.Set(id, player);
        }};
    New<AILobbyPlayer>(info, people->Get3DCamera(), ready);
  }
  ShowFrames(state);
  state.counters["others"] = shown.Count();
  if (const char* folder = std::getenv("PICTURES"))
    Player(folder).Picture(Str("lobby", state.range(2)).View());
}
BENCHMARK(LobbyFrame)->Apply([](auto* frame) { EachWindow(frame, {0, 30}); });

// The lobby with the cheapest graphics of the settings, the usual ones, and all that they offer.
void LobbyFrameBySettings(benchmark::State& state) {
  GoToLobby();
  // Level 0 turns all three switches off, 1 turns on the particles alone, and 2 adds the outlines
  // and the camera's effects.
  auto choose = [](int level) {
    auto settings = PreserveSetting::GetInstance();
    settings->SetRoleEffectLevel(level);
    settings->SetOpenParticleEffect(level > 0);
    settings->SetOpenOutLine(level > 1);
    settings->SetOpenCameraEffect(level > 1);
  };
  choose(static_cast<int>(state.range(0)));
  for (auto _ : state) ShowFrame();
  // The settings are one shared instance, so the usual level is put back for whatever runs next.
  choose(1);
}
BENCHMARK(LobbyFrameBySettings)->DenseRange(0, 2)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}  // namespace
