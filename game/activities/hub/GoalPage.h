// GoalPage: a welfare page that asks for things to be done until its activity ends, each with its reward. The
// native library has the rows; the server tells how far the player is with each. The page is a tree like
// "WelfareSys/GoalPage", a row one like "WelfareSys/GoalItem".
#pragma once

#include "abi/ActivityRecords.h"
#include "abi/EnumNames.h"
#include "game/activities/common/GoalRow.h"
#include "game/activities/hub/WelfarePage.h"

class GoalPage : public WelfarePage {
 public:
  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;
  void Enter(ActivityType type) override;  // says so when it is over

 protected:
  using State = ActivityMixRewardState;
  struct Row {
    int id = 0;
    Text description;
    List<Ref<GameClient::PlayerReward>> rewards;
    Text jump = "";  // the systems to go to, with "#" between them
    Text progress = "";
    Text left = "";  // how often it can still be collected; stays beside every state
  };
  struct Texts {
    int closed;       // the toast when it is over
    int refused = 0;  // the one when a reward can't be collected
  };

  // A row's state is `open` at first, one more when its reward can be collected, and two more when it was.
  GoalPage(ActivityType activity, int open, Texts texts, const char* tree, const char* row)
      : WelfarePage(tree),
        m_activity(activity),
        m_open(open),
        m_reached(open + 1),
        m_taken(open + 2),
        m_texts(texts),
        m_row(row) {}

  virtual void AskState() {}  // how far the player is; again whenever the page is made
  virtual List<Row> Rows() = 0;
  virtual void CSGetAward(int id) = 0;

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

  ActivityType m_activity;
  int m_open, m_reached, m_taken;
  Texts m_texts;
  const char* m_row;
  bool m_isOpen = false;
  std::int64_t m_endTime = 0;  // in seconds since 1970
  List<Ref<GameClient::SActivityReward>> m_entries = List<Ref<GameClient::SActivityReward>>::New();
  CellPool<Cell> m_rows;
};
