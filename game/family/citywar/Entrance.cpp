// How one comes to the two great wars. A button calls to each for a few minutes after a login and after
// each new stage.
#include "abi/ActivityEnums.h"
#include "abi/CityWarRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "engine/scene/Clock.h"
#include "game/core/AccountResets.h"
#include "game/core/Changes.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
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

// --- What the family's towns give after the war, until the player has fetched it there. The server tells of
// one town after the other; in the war's own screen these answers are about the chosen town.

List<int> townsToVisit = List<int>::New();
std::int64_t askedFor = 0;  // the family, since the stage began
int changesSeen = 0;        // a war that is closed to it opens with one
const AtReLogin forget([] { townsToVisit.Clear(), askedFor = 0; });

bool HasGoods() {
  auto war = game_client_->famBigWarState;
  return IsInFamily() && townsToVisit.Count() && war && war->StateId != ToInt(EActState::EBW_PreBattle) &&
         war->StateId != ToInt(EActState::EBW_Battle);
}

void AskForTowns() {
  std::int64_t family = IsInFamily() ? game_client_->family_player_->family_id_ : 0;
  if (family == askedFor || std::exchange(changesSeen, Changes::Count()) == Changes::Count()) return;
  if (family && !PubMethod::CheckSysOpen(ELimitSystemType_FamWar, true)) return;
  askedFor = family;
  if (family) VornCore::HandleGMCmd("famwarMyCity");
}

void OnOwnTowns(const FromServerData& told) {
  auto towns = told.Get<Ref<PFamMyCityList>>(0)->AllCities;
  townsToVisit.RemoveAll([&](int id) { return !towns.Find([=](auto& town) { return town->cityid == id; }); });
  if (VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY) return;
  for (const auto& town : towns) VornCore::HandleGMCmd(Str("famwarRewardInfo ", town->cityid));
}

void OnGoods(const FromServerData& told) {
  auto goods = told.Get<Ref<PFamRewardInfo>>(0);
  townsToVisit.Remove(goods->cityid);
  if (goods->reward && !goods->got) townsToVisit.Add(goods->cityid);
}

LobbyTraits WithGoods(LobbyTraits button) {
  button.waits = &HasGoods;
  // In the family's hall their host stands in sight, and the row has no room for more.
  button.isShown = [isCalling = button.isShown] {
    return isCalling() || (HasGoods() && LobbySceneMgr::m_curIdx != LevelIdx::FAMILY);
  };
  button.updates = [update = button.updates] { update(), AskForTowns(); };
  button.hears.push_back({"FamilyBigWarStageSync", [](const FromServerData&) { askedFor = 0; }});
  button.hears.push_back({"PSC_FamWar_MyCity_Sync", &OnOwnTowns});
  button.hears.push_back({"PSC_FamWar_RewardInfo_Resp", &OnGoods});
  return button;
}

const InLobby cityWar(WithGoods(ButtonOf<ELimitSystemType_FamWar>("Button_FamBigWarBattle",
                                                                  &Client::famBigWarState,
                                                                  "FamilyBigWarStageSync")));
const InLobby crossWar(ButtonOf<ELimitSystemType_FamCrossWar>("Button_FamCrossWar", &Client::famCrossWarState,
                                                              "PSC_FamCrossWar_Stage_Sync"));

}  // namespace
