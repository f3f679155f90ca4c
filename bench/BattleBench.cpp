// A battle of twelve heroes who fight by themselves.
#include <benchmark/benchmark.h>

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "bench/Client.h"
#include "engine/play/Player.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/battle/flow/FieldSysPara.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

void Frames(int most, const std::function<bool()>& done) {
  for (int i = 0; i < most && !done(); ++i) World::Frame();
  if (!done()) Throw("the battle hangs");
}

bool IsFighting() {
  return VornCore::GetInstance()->CurSubSys() == ESubSys::FIELD;
}

// The film of the very first start, but with the campaign behind it.
void BeginBattle() {
  GoToLobby();
  auto core = VornCore::GetInstance();
  VornCore::HandleGMCmd("startShowField");
  Frames(10, [&] { return core->field_data_ && core->field_data_->field_type_ == ESceneType_Show; });
  auto battle = New<FieldSysPara>(true);
  battle->m_fieldID = core->field_data_->field_id_;
  battle->m_teamID = static_cast<std::uint8_t>(core->local_corp_id_);
  battle->m_sceneType = ESceneType_Normal;
  core->GetDataMgr()->m_localTeamID = battle->m_teamID;
  PubMethod::ChangeSys(battle);
  Frames(3000, [] { return BattleCharactorMgr::GetInstance()->GetHeroIDList().Count() == 12; });
}

bool IsOver() {
  auto heroes = BattleCharactorMgr::GetInstance()->GetHeros().Values();
  return heroes.FindIndex(
             [](auto& hero) { return hero->GetCurStateType() == EBattleHeroStateType::CELEBRATE; }) >= 0;
}

void LeaveBattle() {
  Player player("");
  player.Until("Btn_Continue", 60);
  player.Tap("Btn_Continue");
  Frames(3000, [] { return !IsFighting(); });
}

// From its beginning to the result. "speed": how many times faster than it is watched.
void WholeBattle(benchmark::State& state) {
  double played = 0;
  for (auto _ : state) {
    state.PauseTiming();
    BeginBattle();
    double begin = Clock::GameTime();
    state.ResumeTiming();
    Frames(30 * 600, &IsOver);
    state.PauseTiming();
    played += Clock::GameTime() - begin;
    LeaveBattle();
    state.ResumeTiming();
  }
  state.counters["speed"] = benchmark::Counter(played, benchmark::Counter::kIsRate);
}
BENCHMARK(WholeBattle)->Unit(benchmark::kMillisecond);

// One frame in the midst of it: blows, sparks, numbers and states.
void BattleFrame(benchmark::State& state) {
  BeginBattle();
  ShowFrames(state, [&] {
    if (!IsOver()) return;
    state.PauseTiming();
    LeaveBattle();
    BeginBattle();
    state.ResumeTiming();
  });
  while (!IsOver()) World::Frame();
  LeaveBattle();
}
BENCHMARK(BattleFrame)->Apply([](auto* frame) { EachWindow(frame); });

// The same while that is to be seen: great skills are cast as often as can be.
void FramesOf(benchmark::State& state, const std::function<bool()>& isSeen) {
  BeginBattle();
  ShowFrames(state, [&] {
    if (isSeen()) return;
    state.PauseTiming();
    VornCore::HandleGMCmd("rage 10");
    Frames(30 * 600, [&] { return isSeen() || IsOver(); });
    if (IsOver()) {
      LeaveBattle();
      BeginBattle();
    }
    state.ResumeTiming();
  });
  while (!IsOver()) World::Frame();
  LeaveBattle();
}

// Somebody casts one, and fills the screen.
void GreatSkillFrame(benchmark::State& state) {
  FramesOf(state, [] { return static_cast<bool>(World::FindActive("Caster")); });
}
BENCHMARK(GreatSkillFrame)->Apply([](auto* frame) { EachWindow(frame); });

// Its blow falls.
void GreatBlowFrame(benchmark::State& state) {
  FramesOf(state, [] { return Camera::Main()->backdrop && !World::FindActive("Caster"); });
}
BENCHMARK(GreatBlowFrame)->Apply([](auto* frame) { EachWindow(frame); });

// The field comes back.
void AfterBlowFrame(benchmark::State& state) {
  FramesOf(state, [] { return Camera::Main()->dusk > 0; });
}
BENCHMARK(AfterBlowFrame)->Apply([](auto* frame) { EachWindow(frame); });

}  // namespace
