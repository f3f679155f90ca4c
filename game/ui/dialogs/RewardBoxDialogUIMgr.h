// RewardBoxDialogUIMgr: the window that shows what the player has got, or has missed:
//
//   RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true, {this, &ShopSys::OnRewardsSeen});
//
// What callers can count on: a chest opens first (unless showAnimation is false), new heroes and pets are
// presented, then the rewards show, ten at a time; callBack runs when the player closes the last ones. A new
// request takes the place of the one on the screen, whose callback is dropped.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/core/TheOne.h"

class RewardBoxDialogUI;
class UnRewardBoxDialogUI;
struct FuWenSysItemData;
struct ItemNormalData;

ENUM(ERewardBoxDialogTitleType, std::int32_t, Default = 0, SerialWin = 1, ShutDownSerial = 2, KillReward = 3,
     AttackReward = 4, SynthesisSucess = 5, SynthesisFailure = 6, OneStarReward = 7, TwoStarReward = 8,
     ThreeStarReward = 9)

class RewardBoxDialogUIMgr : public Shared, public Single<RewardBoxDialogUIMgr> {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;
  using Items = List<Ref<ItemNormalData>>;

  RewardBoxDialogUIMgr();

  // plan: chooses icons by the amount. needCombine: equal rewards show as one.
  void ShowDialog(Rewards rewards, bool showAnimation, Callback<> callBack = nullptr, Text plan = "Plan1",
                  bool doubleReward = false, bool showFinalReward = false, Text remarkText = "",
                  bool needCombine = true);
  void ShowDialog(Items list, bool showAnimation, Callback<> callBack = nullptr);
  void ShowDialog(Ref<ItemNormalData> item, bool showAnimation, Callback<> callBack = nullptr);
  void ShowDialog(List<Ref<FuWenSysItemData>> runes, bool showAnimation, Callback<> callBack);
  void ShowDialog1(Rewards rewards, Callback<> cb, Callback<> callBack, Text plan, bool doubleReward,
                   bool showFinalReward);
  void ShowDialogNoCombineItems(Rewards rewards, bool showAnimation);
  void ShowDialogLumoSpecial(Ref<ItemNormalData> item, bool showAnimation, Callback<> callBack);
  // What was lost, or not won.
  void ShowFailDialog(Rewards rewards, Text des, bool showAnimation, Callback<> callBack,
                      Text plan = "Plan1");

  void SetTitle(ERewardBoxDialogTitleType type);  // before the request; holds until it is closed
  void ShowStar(int starCount);                   // up to three, with their title
  void SetTips(Text tips);                        // after the request
  void HideUI();                                  // nobody is called
  void Destory();                                 // the next GetInstance builds both windows anew
  void Destroy();

 private:
  Ref<RewardBoxDialogUI> m_rewardBoxDialogUI;
  Ref<UnRewardBoxDialogUI> m_unRewardBoxDialogUI;
};
