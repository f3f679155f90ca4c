// The places of the live duels: a pass before which two camps fight, a feast, and a ground for
// riders. Each has an opening, a place where the player waits, and what happens as an opponent is found. The
// player's figure is made once for a place, and moved from one of these to the next.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/liveduels/PVPSysData.h"

class Animator;
struct PlayerVSDialogData;

namespace PVPNew {

class PVPSceneMgr : public Shared, public Single<PVPSceneMgr> {
 public:
  // ex: as it is for those who have fought often.
  void LoadPVPLevel(EPVPSysType type, Callback<Text> levelLoaded, bool ex);
  void LoadEmptyLevel(Callback<int> levelLoaded);
  void LoadLobbyLevel(Callback<int> levelLoaded);

  void LoadPVPOp(Callback<> opEnd, bool ex);  // that of the pass for old fighters ends only by DestroyOp
  void DestroyOp();
  void LoadPVPIdle(bool ex);
  void ChangePlayersState(EPlayerState state);
  void LoadPVPMatched(const Ref<PlayerVSDialogData>& rival, Callback<> endCall);
  void ShowMeatFX();
  void DestroyRes();

 private:
  using Done = Callback<Ref<Animator>>;

  void AttachPlayer(Ref<GameObject> place, Text controller, Done complete = nullptr);
  void AttachOthers();
  void AttachRival(const PlayerVSDialogData& rival, Ref<GameObject> place, Text controller);
  void SeatGuests();
  void OpenPass(Callback<> opEnd);
  void OpenPassForOldFighters();
  void Freeze();
  void ChangeSeats(EPlayerState state);
  void After(Timer& timer, float seconds, Callback<> what);

  EPVPSysType m_type = EPVPSysType::None;
  Ref<GameObject> m_opGo, m_idleGo, m_othersPosGo, m_playerGo, m_hulaoPassGo, m_meatFxGo;
  Ref<GameObject> m_matchedGos[2];  // face to face, and the charge
  List<Ref<GameObject>> m_meatGos = m_meatGos.New();
  List<Ref<GameObject>> m_others = m_others.New();
  int m_heroId = 0;  // of the player's figure, by which its controllers choose
  Timer m_timeIdForOp, m_timeIdForOpPlayer, m_timeIdForMatched1, m_timeIdForMatched2;
};

}  // namespace PVPNew
