// The screen of the vaults, over the stage on which the boss of the chosen scene stands:
// a tab for each scene, and the stages of the chosen one.
#pragma once

#include "game/pve/valley/MysteryFieldInfoUI.h"
#include "game/ui/UIBase.h"

class ActivitySceneSys;
class ActivitySceneSysDropDialog;
class TweenPosition;

struct ActivityBossData {
  int m_sceneID = 0;
  Ref<Atlas> atlas;
  Text spriteName, m_bossName;
  Text m_openTime;  // what opens it; "" when it is open
};

struct ActivitySceneSysDropInfoData {
  Text m_sceneName, m_openTime;
  List<int> m_dataList = List<int>::New();  // items
};

class ActivityBossInfo : public Shared {
 public:
  ActivityBossInfo(Ref<GameObject> tab, Ref<ActivitySceneSys> callBack);
  void SetActivityBossData(const ActivityBossData& data);
  void PlayTween(int currentSceneID);  // the tab of that scene stands out

 private:
  Ref<GameObject> m_bossInfo;
  Ref<TweenPosition> m_tweenPos;
  int m_sceneID = 0;
};

class ActivitySceneSysUI : public UIBase {
 public:
  explicit ActivitySceneSysUI(Ref<ActivitySceneSys> callBack);

  void SetActivityScenePanel(const List<MysterySceneFieldData>& fields, const List<ActivityBossData>& bosses,
                             Text openDes, Text remainCount);
  void ToLastStage();  // that is open
  void PlayScenePanelTween(int currentSceneID);
  void ShowDialog(const List<ActivitySceneSysDropInfoData>& drops);

 private:
  MysteryFieldInfoUI::Fields m_activityFieldsList;
  List<Ref<ActivityBossInfo>> m_activityBossList = List<Ref<ActivityBossInfo>>::New();
  Ref<ActivitySceneSysDropDialog> m_dropDialog;
  Ref<GameObject> m_lastStage;
};
