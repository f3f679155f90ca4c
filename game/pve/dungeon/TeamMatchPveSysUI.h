// What a team dungeon shows above its map: the time left, the boss's health, the player's runes, the team and
// what has just happened.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Atlas;
class BossHpUI;
class ItemNormalUI;
class Label;
class Material;
class Panel;
class TeamMatchPveSys;
class TweenPosition;
class Widget;
struct ItemNormalData;

// What one box of the team shows. The screen keeps none of it but the id, so a change needs a new
// Show.
struct TeamPvePersonBoxData : Shared {
  std::int64_t PlayerId = 0;
  // Show sets the shader of this material, grey for a dead player.
  Ref<Material> Head;
  Text PlayerName;
  bool Alive = false;
  List<Ref<ItemNormalData>> ItemList = List<Ref<ItemNormalData>>::New();
  // In seconds; anything below 1 means there is nothing to count.
  int RemainAliveTime = -1;
};

// A member of the team.
class TeamPvePersonBoxUI : public Shared {
 public:
  explicit TeamPvePersonBoxUI(Ref<GameObject> boxGO);
  void Show(Ref<TeamPvePersonBoxData> data);
  void Hide();
  void SetItemList(List<Ref<ItemNormalData>> items);
  // Show must have stopped the former count.
  void SetRemainTime(int remainTime);
  std::int64_t GetPlayerId() const { return m_playerId; }

 private:
  Ref<GameObject> m_boxGO;
  Ref<Widget> m_boxWidget;
  Ref<Label> m_alvieRemainTime;
  // 0 until the first Show, and kept after Hide.
  std::int64_t m_playerId = 0;
};

// A line of news, which sinks to its place and goes.
class LabelTweenPosBox : public Shared {
 public:
  explicit LabelTweenPosBox(Ref<GameObject> boxGO);
  void Show(Text content, Vec3 pos, Callback<> TweenFinish);
  void SetNewPos(Vec3 pos);
  // For a line that had a Show before, as it keeps that callback; index only sets how long the
  // text stays.
  void SetNewContent(Text content, int index);
  // Where the line is bound for, not where it is while it sinks.
  Vec3 GetTargetVector3() const { return m_targetPos; }
  Text GetContent() const;
  void Hide();
  bool Active() const;

 private:
  void Move(Vec3 from, float seconds);
  void OnFinish();

  Ref<GameObject> m_boxGO;
  Ref<Label> m_label;
  Ref<TweenPosition> m_tweenPos;
  // Called when the time has run out, but not on a plain Hide.
  Callback<> m_tweenFinishCall;
  // Kept equal to the tween's end, so that a line given new text stands where it was bound for.
  Vec3 m_targetPos;
};

// Holds the widgets and the running counts but no state of the match. The owner pushes in each
// change and must call Update for the boss's bar to advance.
class TeamMatchPveSysUI : public Shared {
 public:
  TeamMatchPveSysUI(Ref<GameObject> root, Ref<TeamMatchPveSys> callBack);

  void SetItemList(List<Ref<ItemNormalData>> items);
  void SetUpdateTeamInfo(List<Ref<TeamPvePersonBoxData>> team);
  void SetRemainTime(std::int64_t totalSeconds);
  void SetAliveRemainTime(int totalSeconds);
  void HideAliveBox();
  void SetBossBasicData(Text name, Ref<Atlas> useAtlas, Text sprite);
  void InitBossHpInfo(int totalHp, int curHp, int level);
  void SetHeroHp(int curHP, int totalHP);
  void SetDamage(int damage);
  void Update(double time);
  void ShowWarningStr(Text content);
  void ShowWarningBox(Text content);
  void SetSkipSelected(bool show);
  void Destroy();

 private:
  void OnWarningMoveFinish();

  Ref<GameObject> m_gameObject;
  Ref<Panel> m_panel;
  Ref<Label> m_remainTimeLabel, m_aliveRemainLabel;
  Ref<GameObject> m_aliveBox, m_warnBox;
  Ref<BossHpUI> m_bossHp;
  List<Ref<ItemNormalUI>> m_itemList = List<Ref<ItemNormalUI>>::New();
  List<Ref<TeamPvePersonBoxUI>> m_teamList = List<Ref<TeamPvePersonBoxUI>>::New();
  List<Ref<LabelTweenPosBox>> m_labelTweenList = List<Ref<LabelTweenPosBox>>::New();  // the uppermost first
  // The system holds this screen in turn, so the two point at each other until it lets go of
  // m_sysUI.
  Ref<TeamMatchPveSys> m_callBack;
  // Numbers of the tasks on m_panel, kept apart so that one count can be stopped without the
  // other.
  int m_remainTimeCoroutine = 0, m_aliveCoroutine = 0;
};
