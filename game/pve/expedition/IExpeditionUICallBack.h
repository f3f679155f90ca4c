// What the expedition's dialogs show, and what the player does on its screens.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

struct ItemNormalData;

// Each value is written out, so a new dialog put in between doesn't shift the others.
ENUM(EExpeditionDialogType, std::int32_t, None = 0, LevelPick = 1, SkillPick = 2, LevelRewardInMopUp = 3,
     BoxRewardInMopUp = 4, SkillPickInMopUp = 5, PayBoxInMopUp = 6, FreeBox = 7, PayBox = 8, StarReward = 9)

struct ExpeditionLevelPickItemData {  // a rival
  int index = 0;
  Text starNum, name, fightNum;
  int head = 0;
};

// The two ids and the cost are what OnSkillPick() takes, so a row carries enough to report a pick.
struct ExpeditionSkillPickItemData {
  int nodeId = 0, skillId = 0;
  Text bgName, skillName, skillIcon, skillValue, skillDesc;
  int cost = 0;  // stars
  bool hasBuy = false;
};
struct ExpeditionSkillPickData : Shared {
  int starNum = 0;
  int times = 1;  // picks that are left in a sweep, with this one
  bool playAnimation = true;
  std::vector<ExpeditionSkillPickItemData> skillDataList;
};

struct ExpeditionLevelRewardData : Shared {
  int levelCount = 0;
  List<Ref<ItemNormalData>> itemNormalDataList;
};

// The id goes back through OnGetStartReward(). The list of items starts without a value and has to
// be assigned, as OnStarReward() does.
struct ExpeditionStarRewardItemData : Shared {
  int id = 0, cost = 0;
  bool hasGet = false, canGet = false;
  List<Ref<ItemNormalData>> itemNormalDataList;
};
struct ExpeditionStarRewardData : Shared {
  int starNum = 0;  // the most of any run
  // True for newly built data. It is turned off when the same rows are shown again after a reward
  // was taken.
  bool reposition = true;
  // New() is static, so it can be called through the member that is just being initialized. The
  // list starts empty instead of null, and rows can be added at once.
  List<Ref<ExpeditionStarRewardItemData>> rewardDataList = rewardDataList.New();
};

struct ExpeditionPayBoxItemData : Shared {
  int nodeId = 0, boxId = 0;
  int costMoney = 0;  // diamonds, each time
  int maxTimes = 0, usedTimes = 0;
};
struct ExpeditionPayBoxInMopupData : Shared {
  int levelCount = 0;
  // Starts as an empty list in the same way, ready for Add().
  List<Ref<ExpeditionPayBoxItemData>> boxItemDatas = boxItemDatas.New();
};

struct ExpeditionAddHpItemData : Shared {
  Ref<NormalCardHeadData> headData;
  float healthPercent = 0;
  int fightNum = 0, cost = 0;
  Text health = "";
  bool showAddHpFx = false;
  int skillId = 0, nodeId = 0;
  Text buttonName = "";
  bool hasTimes = true;  // the skill can still be used
};
struct ExpeditionAddHpData : Shared {
  Text title = "";
  List<Ref<ExpeditionAddHpItemData>> itemDataList = itemDataList.New();
};

// Screens know the expedition only through this interface. The main screen stores pointers to its
// parameterless methods in a table, so changing the signature of one of those breaks that table.
class IExpeditionUICallBack {
 public:
  // Lets an implementation be destroyed properly through a pointer to the interface.
  virtual ~IExpeditionUICallBack() = default;
  virtual void OnBackBtn() = 0;
  virtual void OnResetBtn() = 0;
  virtual void OnChallengeBtn() = 0;
  virtual void OnPassReward() = 0;
  virtual void OnMopUp() = 0;
  virtual void OnBuffBtn() = 0;
  virtual void OnNextBtn() = 0;
  virtual void OnSkillPick(int skillId, int nodeId, int cost) = 0;
  virtual void OnClosePayBox(int nodeId, int boxId) = 0;
  virtual void OnOpenPayBox(int nodeId, int boxId, int costMoney) = 0;
  virtual void OnClickPayBox(Ref<ExpeditionPayBoxItemData> data) = 0;
  virtual void OnOpenPayBoxs(int times) = 0;
  virtual void OnStarReward() = 0;
  virtual void OnGetStartReward(int id) = 0;
  virtual void OnRespawn() = 0;
};
