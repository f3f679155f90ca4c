// LobbySceneMgr: the scene behind the lobby and the family hall, by day or by night: its NPCs, the player's
// avatar and the other players in it. The scene outlives the visit: leaving the lobby hides it, and only
// features that need the room tear it down. The player stands where he stood when he comes back.
#pragma once

#include <map>

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Math.h"
#include "game/core/ESubSys.h"
#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/lobby/scene/NpcData.h"
#include "game/scene/LevelIdx.h"

class CommonBuildingsMgr;
class GameObject;
class LobbyNpc;

class LobbySceneMgr : public Shared, public IEventHandler, public Single<LobbySceneMgr> {
 public:
  LobbySceneMgr();

  // The level that the player is in: LOBBY or FAMILY, at night too.
  static inline LevelIdx m_curIdx = LevelIdx::LOBBY;

  // --- Levels. The callback gets the number of the scene, which after 18 o'clock is that of the night.
  static void LoadLobbyLevel(Callback<int> onLevelLoaded, bool showLoading, LevelIdx idx);
  void Init(double time);        // shows the scene, loading it when it isn't there
  bool IsOfAnotherHour() const;  // night has fallen since the scene was loaded, or it is day
  void Update(double time);
  void LateUpdate(double time);
  void HideSceneInfoAll();
  void DestroyAll();
  bool CheckLobbySceneGoExist() const { return static_cast<bool>(m_sceneGO); }
  void GetExitFamilyAction(Callback<> action) { m_exitFamilyBtn = action; }  // called after each loaded level
  void ShowSceneFake(bool show);  // stands still behind windows, as it was last seen
  bool IsSceneFake() const;
  void DestroySceneFake();

  // --- The player.
  // True when he stands at the NPC already; else he sets out, or will when the scene is there.
  bool CheckNeedOpenAndMove(Text npcName);
  void ShowPlayer(bool show);
  void ShowJoypad(bool show);
  void ResetPlayerPawnColliderName();
  void ResetMyPlayerPawn();
  bool IsBeside(Text npcName) const;  // the player touches that one
  static void ReSetLocalPos() { m_localPlayerPos = Vec3(); }
  void RecordEnterFamilyPos();
  void ChangeTitleName();

  // --- NPCs, by the names of their objects.
  Ref<LobbyNpc> GetNpc(Text name) const;
  Ref<GameObject> GetNpcByName(Text name) const;
  void SetNpc(Text name, bool show, bool canTake = false);  // its mark, as CalmTips has it
  void FollowTip(Text name);          // which is out then
  void AddLobbyNpc(Text name, Ref<LobbyNpc> npc);
  void CheckNpc(Text name);   // forgets it with its plate
  void RemoveNpc(Text part);  // all whose name contains it
  void ShowNpc(bool show);
  void ShowAllNpcUI(bool show);
  void CheckTwoShopOpen();
  void SetMoneyAndMysicShopShow();
  void SetTimeLimitNPCShowByType(NpcData::ENpcType type);
  void ShowNpcBubbles();
  void ShowRobberBubble(Text text);
  void SetSelectedParticle(const Ref<GameObject>& npc);
  void HideParticle();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  void AfterLoad(int level, bool showLoading, const Callback<int>& onLevelLoaded);
  void ResetSceneGO();
  void CheckAndInitInfo();
  void ShowScene();
  void InitMyPlayer();
  void CheckRequestPlayerState();
  void ShowFestivalRes(Text key);
  void AddFestival(const Ref<GameObject>& decoration);

  void InitNPC();
  void InitNpcCom(const Ref<GameObject>& npc);
  void InitLobbyNpcCom(const Ref<GameObject>& npc);
  void InitFamilyNpcCom(const Ref<GameObject>& npc);
  void DestroyNPCInfo();
  void UpdateLobbyNpcState();
  void UpdateFamilyNpcState();
  void SetMoneyAndMysicShop(NpcData::ENpcType type, GameClient::EShopType shop);
  void SetSpecialShopNpcHide(NpcData::ENpcType type, GameClient::EShopType shop);
  void ShowWhoComesAndGoes(const Ref<GameObject>& npc, bool isThere);
  void ShowDoubleRevenueTips();
  void ShowTimeLimitedFishingTips();
  // A sign over an NPC, made when it is first needed; it pops up anew each time.
  void ShowTip(Ref<GameObject>& tip, Text path, Text npcName, Text text);

  static inline Vec3 m_localPlayerPos, m_recordEnterFamilyPos;

  double m_preTime = 0;
  float m_timer = 0;
  Ref<CommonBuildingsMgr> m_runPlayerMgr;  // none while the scene isn't set up
  Ref<GameObject> m_sceneGO, m_parentObj, m_lobbySceneFake;
  Ref<GameObject> m_selectedParticle, m_selected;  // the ring round whom the player has chosen
  bool m_reloadLobbyLevel = false;
  std::uint8_t m_requestPlayerState = 0;  // after a teardown: 1 and 2, till the others are asked for
  Callback<> m_exitFamilyBtn;
  std::map<NpcData::ENpcType, Timer> m_timers;  // when the merchants leave
  Map<Text, Ref<LobbyNpc>> m_objToLobbyNpc;     // none until the NPCs were set up
  Map<int, Ref<GameObject>> m_typeToNpcObj = Map<int, Ref<GameObject>>::New();
  Ref<GameObject> m_doubleRevenueTipsObj, m_timeFishingTipsObj, m_mineTipsObj;
};
