// How one comes to the two great wars. A button calls to each for a few minutes after a login and after
// each new stage.
#include "abi/ActivityEnums.h"
#include "abi/CityWarRecords.h"
#include "engine/scene/Clock.h"
#include "game/core/GameEvent.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entries[] = {{ELimitSystemType_FamWar, ESubSys::FamilyBigWarSys},
                               {ELimitSystemType_FamCrossWar, ESubSys::FamCrossWarSys}};

constexpr double calledFor = 180;  // seconds that the player spends in the lobby

// In its first stage a war is an affair of the leader and the assistant.
bool Concerns(const Ref<PBroadcastFamWarStage>& war) {
  int stage = war ? war->StateId : 0, rank = stage == 1 ? GetFamilyRank() : 0;
  return rank == 1 || rank == 2 || (stage >= 2 && stage <= 4);
}

template <ELimitSystemType war>
LobbyTraits ButtonOf(const char* button, Ref<PBroadcastFamWarStage> Client::*stage, const char* toldBy) {
  static double calls = 0;
  return {
      .button = button,
      .opens = [] { WalkToHostOf(war); },
      .isShown =
          [=] { return calls > 0 && Concerns((*game_client_).*stage) && PubMethod::CheckSysOpen(war, true); },
      .hears = {{toldBy, [](const FromServerData&) { calls = calledFor; }}},
      .atLogin = [] { calls = calledFor; },
      .updates = [] { calls -= Clock::Delta(); }};
}
const InLobby cityWar(ButtonOf<ELimitSystemType_FamWar>("Button_FamBigWarBattle", &Client::famBigWarState,
                                                        "FamilyBigWarStageSync"));
const InLobby crossWar(ButtonOf<ELimitSystemType_FamCrossWar>("Button_FamCrossWar", &Client::famCrossWarState,
                                                              "PSC_FamCrossWar_Stage_Sync"));

}  // namespace
