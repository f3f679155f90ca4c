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
double cityWarCalls = 0, crossWarCalls = 0;

// In its first stage a war is an affair of the leader and the assistant.
bool Concerns(const Ref<PBroadcastFamWarStage>& war) {
  int stage = war ? war->StateId : 0, rank = stage == 1 ? GetFamilyRank() : 0;
  return rank == 1 || rank == 2 || (stage >= 2 && stage <= 4);
}

const InLobby cityWar({.button = "Button_FamBigWarBattle",
                       .opens = [] { WalkToHostOf(ELimitSystemType_FamWar); },
                       .isShown =
                           [] {
                             return cityWarCalls > 0 && Concerns(game_client_->famBigWarState) &&
                                    PubMethod::CheckSysOpen(ELimitSystemType_FamWar, true);
                           },
                       .hears = {{"FamilyBigWarStageSync",
                                  [](const FromServerData&) { cityWarCalls = calledFor; }}},
                       .atLogin = [] { cityWarCalls = calledFor; },
                       .updates = [] { cityWarCalls -= Clock::Delta(); }});
const InLobby crossWar({.button = "Button_FamCrossWar",
                        .opens = [] { WalkToHostOf(ELimitSystemType_FamCrossWar); },
                        .isShown =
                            [] {
                              return crossWarCalls > 0 && Concerns(game_client_->famCrossWarState) &&
                                     PubMethod::CheckSysOpen(ELimitSystemType_FamCrossWar, true);
                            },
                        .hears = {{"PSC_FamCrossWar_Stage_Sync",
                                   [](const FromServerData&) { crossWarCalls = calledFor; }}},
                        .atLogin = [] { crossWarCalls = calledFor; },
                        .updates = [] { crossWarCalls -= Clock::Delta(); }});

}  // namespace
