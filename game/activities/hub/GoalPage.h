// GoalPage: a welfare page that asks for things to be done until its activity ends, each with its reward. The
// native library has the rows; the server tells how far the player is with each. The page is a tree like
// "WelfareSys/GoalPage", a row one like "WelfareSys/GoalItem". A page of its own says what is different:
//
//   class VipDayManager : public GoalPage { ... };
//   const WelfareTab tab({ActivityType_DailyVip}, &TheOne<VipDayManager>);
#pragma once

#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/EnumNames.h"
#include "game/activities/common/GoalRow.h"
#include "game/activities/hub/WelfarePage.h"

class GoalPage : public WelfarePage {
 public:
  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;
  void Enter(ActivityType type) override;  // says so when it is over

 protected:
  using State = RewardState::Code;
  struct Row {
    int id = 0;
    Text description;
    List<Ref<GameClient::PlayerReward>> rewards;
    Text jump = "";  // the systems to go to, with "#" between them
    int target = 0;  // what the progress is counted to, where the server doesn't tell it
    int limit = 0;   // how often it can be collected: what is left of it stands beside every state
  };
  struct Goals {
    ActivityType activity;
    int open = RewardState::Open;  // a row's state at first; one more when its reward can be collected, then
                                   // one more
    int closed;                    // the toast when it is over
    int refused = 0;               // the one when a reward can't be collected
    const char* tree;
    const char* row;  // the tree of each
    Text asks;        // the command for how far the player is: at first, and whenever the page is made
    Text collects;    // the one for a reward, before its row's number
  };
  explicit GoalPage(Goals goals);

  virtual List<Row> Rows() = 0;
  virtual void CSGetAward(int id);
  void AskState();

  // The native library's rows, each made of its record.
  template <class Data>
  static List<Row> RowsOf(List<int> ids, Ref<Data> (*get)(int), auto make) {
    auto rows = List<Row>::New();
    for (int id : ids)
      if (auto data = get(id)) rows.Add(make(*data));
    return rows;
  }

  // What the server tells: all, one row, several, and what came of collecting.
  void HandleInfo(int type, int state, std::int64_t endTime, List<Ref<GameClient::SActivityReward>> entries);
  void HandleItemRefresh(Ref<GameClient::SActivityReward> entry);
  void HandleItemsRefresh(List<Ref<GameClient::SActivityReward>> entries);
  void HandleItemOperate(int id, int result);

  void TakeEntry(const Ref<GameClient::SActivityReward>& entry);  // nothing for one that isn't known
  Ref<GameClient::SActivityReward> GetActivityData(int id) const;
  List<Ref<GameClient::SActivityReward>> Entries() const { return m_entries; }
  void ShowRewardsOf(int id);

  void Build() override;
  void Draw() override;
  void ShowTime() override;

 private:
  struct Cell : GoalRow {
    explicit Cell(Ref<GameObject> row) : GoalRow(row, {"Label_Desc", "Label_Num", "Grid_Award"}) {}
  };
  State GetActivityStatus(int id) const;

  const Goals m_goals;
  const int m_reached, m_taken;
  bool m_isOpen = false;
  std::int64_t m_endTime = 0;  // in seconds since 1970
  List<Ref<GameClient::SActivityReward>> m_entries = List<Ref<GameClient::SActivityReward>>::New();
  CellPool<Cell> m_rows;
};
