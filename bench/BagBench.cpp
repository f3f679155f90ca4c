// A screen on which nothing moves.
#include "bench/Client.h"
#include "engine/play/Player.h"
#include "game/core/ChangeSysPara.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

// Times frames of the open bag, then taps its way back to the lobby, since GoToLobby walks there
// only once and later benchmarks count on being there.
void BagFrame(benchmark::State& state) {
  GoToLobby();
  PubMethod::ChangeSys(New<ChangeSysPara>(ESubSys::BAG));
  Player player("");
  player.Until("BagSystemRoot");
  player.Wait(3);
  ShowFrames(state);
  player.Tap("BagSystemRoot/Button_Back");
  player.Until("LobbySystem", 60);
}
BENCHMARK(BagFrame)->Apply([](auto* frame) { EachWindow(frame); });

}  // namespace
