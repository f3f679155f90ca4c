// DailyTaskSysUI: the screen of the quests.
#pragma once

#include "engine/base/Enum.h"
#include "game/ui/CellPool.h"
#include "game/ui/ItemNormalData.h"

// Joins the quest screen to its owner. The owner fills a DailyTaskBoxData for each row, passes the
// list to ShowRows and implements IDailyTaskCallBack to hear of touches. Screen and rows hold that
// callback as a plain pointer and don't own it.
class ItemNormalUI;

enum class DailyTaskTab { TrunkAndBranch, Achievement };
enum class DailyTaskBoxState { TimeNotSuit, CanGetReward, ChangeSys, Other };

struct DailyTaskBoxData : Shared {
  int TaskId = 0;
  bool IsMain = false;  // of the story
  Ref<Atlas> TaskAtlas;
  Text TaskIcon, TitleContent, TaskContent, TaskCount;
  // By default a row offers no button, until a state is set.
  DailyTaskBoxState TaskState = DailyTaskBoxState::Other;
  // Starts as an empty list, not null, because DailyTaskBoxUI::Show asks for its Count unchecked.
  List<Ref<ItemNormalData>> RewardList = List<Ref<ItemNormalData>>::New();
  int SortIndex = 0;
};

class IDailyTaskCallBack {
 public:
  virtual ~IDailyTaskCallBack() = default;
  virtual void OnBack() = 0;
  virtual void OnTab(DailyTaskTab tab) = 0;
  virtual void OnTouch() = 0;  // a quest, beside its buttons
  virtual void OnGetReward(int questId) = 0;
  virtual void OnGetAll() = 0;
  virtual void OnGoTo(int questId) = 0;
};

class DailyTaskBoxUI : public Shared {
 public:
  explicit DailyTaskBoxUI(Ref<GameObject> box);
  ~DailyTaskBoxUI() override;
  void Show(Ref<DailyTaskBoxData> data, IDailyTaskCallBack* callback);
  Ref<GameObject> Object() const { return m_box; }

 private:
  void SetText(const char* label, const Text& text);

  Ref<GameObject> m_box;
  List<Ref<ItemNormalUI>> m_rewards = List<Ref<ItemNormalUI>>::New();
  Ref<DailyTaskBoxData> m_data;
  // Null until the first Show; never deleted here.
  IDailyTaskCallBack* m_callback = nullptr;
};

class DailyTaskSysUI : public Shared {
 public:
  explicit DailyTaskSysUI(IDailyTaskCallBack* callback);
  void Destroy();

  void ShowTab(DailyTaskTab tab);
  void ShowHints(bool quests, bool achievements);
  void ShowRows(const List<Ref<DailyTaskBoxData>>& rows);
  void EnbleGetAll(bool enable);
  Ref<GameObject> BringIntoView(int index);  // the row; none when there is no such

 private:
  IDailyTaskCallBack* m_callback;
  Ref<GameObject> m_root;
  CellPool<DailyTaskBoxUI> m_rows;
};
