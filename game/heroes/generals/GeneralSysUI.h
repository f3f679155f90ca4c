// The screen of the famous generals: their teams, three groups to a page, and how much faster they make the
// army.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Chosen.h"
#include "game/heroes/generals/GeneralInitData.h"
#include "game/ui/UIBase.h"

// A team: its three generals, or the player alone.
class GeneralTeamMgr : public Shared {
 public:
  using Choose = Callback<Ref<GeneralTeamData>, bool, int>;  // the team, whether it is the player, who else

  explicit GeneralTeamMgr(Ref<GameObject> cell);
  void Show(Ref<GeneralTeamData> data, Choose callBack);  // none hides it
  static Text GetFraneSprite(int stage);

 private:
  void ShowLord(const Ref<GameObject>& picture);
  void ShowGroup(int member, int generalId);
  bool WantsGift(int generalId) const;
  static void ShowFrameColor(int generalId, const Ref<GameObject>& frame);

  Ref<GameObject> m_cell, m_grid;
  Ref<GeneralTeamData> m_data;
  Choose m_callback;
};

class GeneralSysUI : public UIBase {
 public:
  explicit GeneralSysUI(GeneralTeamMgr::Choose callBack);
  void Show();
  void ShowPanel();
  void UpdateAllSpeed();
  void SetColliderActive(bool show) { m_root->Find("Collider")->SetActive(show); }
  void OnUpdate();

 private:
  void Turn(int pages);
  void OnRight(Ref<GameObject>);
  void OnLeft(Ref<GameObject>) { Turn(-1); }
  void OnBack(Ref<GameObject>);
  void ShowTips(Ref<GameObject>);
  void CloseTips(Ref<GameObject>);

  Chosen<int> m_page{"page", 1};  // the first of the three groups
  int m_number = 0;               // the speed of the whole army
  List<List<Ref<GeneralTeamMgr>>> m_groupList = m_groupList.New();
  GeneralTeamMgr::Choose m_callback;
  bool m_isClose = false;  // it folds up before it is left
};
