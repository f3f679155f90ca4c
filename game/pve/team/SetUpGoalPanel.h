// Where the leader says what the team sets out for, and for which levels.
#pragma once

#include "game/pve/team/ScenesSelected.h"

class SetUpGoalPanel : public Shared {
 public:
  explicit SetUpGoalPanel(Ref<GameObject> go);
  void Show();
  void SetScenesIdAndLv(int scenesId, int minLv, int maxLv);
  void SetLimits(int scenesId, int min, int max);  // of a place that suits the player

  GoalButtons choices;

 private:
  void LevelLimitLabelShow();
  void LevelLimit(Ref<GameObject> button);
  void OnAutomatch(Ref<GameObject>);
  void OnOk(Ref<GameObject>);
  void OnDestroy();

  Ref<GameObject> m_gameObject;
  bool m_searches = true;  // the team looks for members by itself
  int m_sceneId = 0;       // 0 for none
  int m_minLevel = 0, m_maxLevel = 0;
  int m_minLvLimit = 0, m_maxLvLimit = 0;  // of what is chosen
};
