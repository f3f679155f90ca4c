// MysteryValleySys: the mystery valley. Each of its scenes opens to some heroes only, and its stages lead
// through the preparation into battle. After one the player is back at the stages, else at the scenes.
#pragma once

#include "abi/BattleRecords.h"
#include "engine/scene/GameObject.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class CharacterAnimPlayer;
class MysteryValleySysUI;

class MysteryValleySys : public SubSysBase {
 public:
  MysteryValleySys();

  // The battle being prepared; 0 for none.
  static int RequestSceneID() { return m_requestSceneID; }
  static int RequestNodeID() { return m_requestNodeID; }
  static bool CheckShowRedTips();  // an open scene has tries left today
  // The text says how long it stays open, or why it is closed.
  static bool IsActivityOpen(int sceneId, Text& remainTime);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;

  void OnEnterScene(int sceneID);
  void OnEnterField(int fieldID);
  void OnBakcToLastSys();

 private:
  using Fields = Map<int, Ref<GameClient::SFightFieldData>>;

  void Fill();
  void FillScenes();
  void FillStages();
  void ShowScenePanel();
  void ShowFieldPanel();
  void InitFieldPlayerGo();
  void DestroyPlayerGo();

  static inline int m_requestSceneID = 0, m_requestNodeID = 0;

  Ref<GameObject> m_camera;
  Ref<MysteryValleySysUI> m_subSysUI;
  Ref<CharacterAnimPlayer> m_scenePlayer;                // the figure of the current scene
  Map<int, Ref<GameClient::SSceneData>> m_allSceneData;  // open ones first
  int m_curSceneID = 401;
  Chosen<bool> m_isField{"stages"};  // are shown, not the scenes
};
