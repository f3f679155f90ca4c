// Where members of a family inspire its team in a town, and see who did so most this week. What others buy
// shows within some seconds.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/inspiring/FamilyBigWarBuffItem.h"
#include "game/ui/CellPool.h"

class FightingValueChangeUI;

// A line about somebody who inspired the team. The screen lists none yet.
class FamilyBigWarBuffRecordItem : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const Text& recordLog);
};

class FamilyBigWarBuffUI : public UIWarBase {
 public:
  FamilyBigWarBuffUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);

  void InitUI();
  void InitBuffs(const List<int>& buffDataList, int townID);  // how far each has come
  void RefreshWeekRank(const Ref<PFamwarFamilyInspireRank>& inspireRank);
  void RefreshFightValue(std::int64_t fightValue);
  Text GetFightValue() const;
  // Counts up from one to the other.
  void ShowFightValueChange(std::int64_t last, std::int64_t now, float seconds);
  int GetTownId() const { return m_townID; }

  void OnBack();
  void Update(double time);
  void UpdateSec() override;
  void Destroy() override;

 protected:
  // What differs in the war across servers.
  virtual Ref<FamilyBigWarBuffItem> MakeItem(Ref<GameObject> go);
  virtual void OnHelp();

  struct Inspirer {
    Text name;
    int merit;
  };
  // Names with their server need more room.
  void ShowWeekRank(const List<Inspirer>& inspirers, bool hasServers = false);

  Ref<IFamilyBigWarSys> m_callback;

 private:
  Ref<FamilyBigWarBuffItem> ItemAt(int index);
  void LayOut(int count);  // the first ones are shown

  List<Ref<FamilyBigWarBuffItem>> m_buffItems = m_buffItems.New();
  CellPool<UIBase> m_weekRankItems;
  Ref<FightingValueChangeUI> m_fightNumValueChange;  // made when it is first needed
  float m_reqTimer = 0;
  int m_townID = 0;
};
