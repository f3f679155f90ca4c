// The goals to choose from: each place unfolds to the range of levels that suits the player. The list of
// teams filters by them, and the leader sets the team's goal with them.
#pragma once

class Toggle;
class SetUpGoalPanel;
class joinTeamSysUI;
struct TeamData;

// The buttons to choose by, of which those of the choice are marked.
class GoalButtons {
 public:
  void Add(int goal, Ref<GameObject> button);
  void Mark(int goal);

 private:
  std::vector<std::pair<int, Ref<GameObject>>> m_buttons;
  int m_chosen = 0;
};

// One range of levels. It tells its owner when it is chosen.
class BtnLevelSelect : public Shared {
 public:
  explicit BtnLevelSelect(Ref<GameObject> go);
  void Show(int scenedId, int minLv, int maxLV, Ref<SetUpGoalPanel> goal);
  void JoinShow(int scenedId, int minLv, int maxLV, Ref<joinTeamSysUI> sysui);

 private:
  void SetRange(int scene, int min, int max);
  void buttonClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  int m_sceneId = 0, m_minLevel = 0, m_maxLevel = 0;
  Ref<SetUpGoalPanel> m_goal;
  Ref<joinTeamSysUI> m_sysUI;
};

class ScenesSelected : public Shared {
 public:
  explicit ScenesSelected(Ref<GameObject> go);
  void Show(Ref<TeamData> data, Ref<SetUpGoalPanel> goal);
  void JoinTeamShou(Ref<TeamData> data, Ref<joinTeamSysUI> sysUI);

 private:
  struct Range {
    int min = 0, max = 0;  // 0 when none suits the player
  };
  Range FindRange() const;
  void SetData(const Ref<TeamData>& place);
  void Unfold(bool unfolds);
  void ShowTeamsAnywhere();
  void buttonClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject, m_table, m_arrow;
  bool m_isUnfolded = false;
  Ref<TeamData> m_data;
  Ref<joinTeamSysUI> m_sysUI;  // none on the panel of goals
  Ref<Toggle> m_tog;
};
