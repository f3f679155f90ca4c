// What the arena's screens show, and what they ask of the system.
#pragma once

#include "abi/ArenaResults.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "game/ui/widgets/ItemNormalData.h"

class Material;

ENUM(ArenaRewardReceiveState, std::int32_t, NotAchieved = 0, Achieved = 1, Received = 2)

// A battle of the past, as the list of records shows it.
struct ArenaRecordData : Shared {
  std::int64_t m_id = 0;
  Text m_icon = "", m_playerName = "", m_playerLevel = "";
  int head_icon_id_ = 0;
  Text m_result, m_curNumValue, m_challegeTime, m_resultLabel;
  Text m_revengeLabel, m_revengeSprite;
  bool m_showReveng = false;  // the player was attacked and has lost
  ArenaRevenge::Code m_revengeFlag = ArenaRevenge::MayBeTaken;
};

// A reward and how far the player is with it.
struct ArenaRankRewardItemData : Shared {
  int Id = -1;
  ArenaRewardReceiveState State = ArenaRewardReceiveState::NotAchieved;
  Ref<Material> RewardBg;
  List<Ref<ItemNormalData>> ItemList = List<Ref<ItemNormalData>>::New();
  Text Title;
};

// The box over a podium.
struct ArenaPlayerBoxData : Shared {
  std::int64_t PlayerDBId = 0;
  int Index = -1;  // among the opponents; -1 for the player
  float Scale = 1;
  Vec3 DefaulPos;
  int Rank = 0;
  Text PlayerName, TalkContent, BattleValue;
  bool ShowDefend = false, ShowWarship = false, ShowAttack = false, AlreadyWarship = false,
       ShowAtkFive = false;
};

class IArenaRankEventCall {
 public:
  virtual ~IArenaRankEventCall() = default;
  virtual void OnReplayBtn(Ref<ArenaRecordData> record) = 0;
  virtual void OnRevengeBtn(std::int64_t logId) = 0;
  virtual void OnRecordInfoBtn(std::int64_t id) = 0;
  virtual void ReceiveReward(int guid, ArenaRewardReceiveState state) = 0;
  virtual void BackToMain() = 0;
  virtual void ReceiveAllDailyReward() = 0;
  virtual void ReceiveDailyReward(int guid, ArenaRewardReceiveState state) = 0;
  virtual void OnShowDefensiveFormation(std::int64_t dbId) = 0;
  virtual void OnShowBattleRecord() = 0;
  virtual void OnShowRankReward() = 0;
  virtual void OnShowDailyReward() = 0;
  virtual void OnRefreshRankList() = 0;
  virtual void OnBackBtn() = 0;
  virtual void OnAttack(std::int64_t dbId) = 0;
  virtual void OnAtkFive(std::int64_t dbId) = 0;
  virtual void OnWarship(std::int64_t dbId) = 0;  // honours the player
  virtual void OnToRankList() = 0;
  virtual void OnOneKeyWarship() = 0;
  virtual void OnResetAttack() = 0;
  virtual void OnResetRefresh() = 0;
  virtual void OnBuyAttackCount() = 0;
  virtual void OnSliderValueChange(float value) = 0;
};
