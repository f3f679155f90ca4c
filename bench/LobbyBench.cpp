// The town, alone and full of people.
#include "bench/Client.h"
#include "engine/play/Player.h"
#include "game/lobby/scene/AILobbyPlayer.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"

namespace {

// The lobby among so many more players, all on the screen; a device shows as many as it can take.
void LobbyFrame(benchmark::State& state) {
  GoToLobby();
  auto people = CommonBuildingsMgr::GetInstance();
  auto shown = people->getPlayersByType(VNEnum::PlayerSceneEnum::LobbyPlayer);
  for (int id = 1; id <= state.range(2); ++id) {
    if (shown.Contains(id)) continue;
    auto info = New<LobbyPlayerInfo>();
    info->m_playerID = id;
    info->m_playerType = id % 4 + 1;
    info->m_playerName = Str("Player", id);
    Callback<Ref<LobbyPlayerBase>> ready = {
        people.Get(), [=](Ref<LobbyPlayerBase> player) {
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

}  // namespace
