// ActivitySceneSys: the vaults, one of equipment and one of runes. Each has three scenes, before which a boss
// stands on a small stage; their stages lead through the preparation into battle.
#pragma once

#include "abi/BattleRecords.h"
#include "abi/EnumNames.h"
#include "engine/scene/GameObject.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/pve/vaults/ActivitySceneSysPara.h"
#include "game/pve/vaults/ActivitySceneSysUI.h"

class VNAnimatorController;

class ActivitySceneSys : public SubSysBase {
 public:
  ActivitySceneSys();
  static bool CheckShowRedTips(ActivitySceneType type);  // there are tries and stamina left
  static bool IsActivityOpen(int sceneId);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;

  void OnClickScene(int sceneID);
  void OnClickField(int fieldID);
  void OnInfoBtn();
  void OnBackBtn();

 private:
  GameClient::ELimitSystemType GetSystem() const;
  void ChooseScene(bool forward);
  void PresentScene();
  void Fill();
  void InstantiateBoss();
  void OnEnterAnimEndToIdleAnim();
  void DropBoss();

  Ref<ActivitySceneSysUI> m_sceneSysUI;
  Map<int, Ref<GameClient::SSceneData>> m_sceneDataDic;  // of this vault
  Ref<GameObject> m_createRoleScene, m_camera, m_bossObj;
  Ref<VNAnimatorController> m_animatorController;
  ActivitySceneType m_sceneType = ActivitySceneType::ItemActivityScene;
  int m_currentSceneID = 0;
  Timer m_playerIdleAnimID;  // the timer that ends the boss's entry
};
