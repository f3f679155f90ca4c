/*
 * Passes requests for reward windows on to two windows that are built together with this manager,
 * one for gains and one for what was lost or missed. Raw rewards are first turned into display
 * items by GetItemNormalDataList, while ready items and runes go to the gains window as they are.
 * Title, stars and tips reach the gains window alone, so they have no effect on ShowFailDialog.
 */
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

#include "game/ui/dialogs/RewardBoxDialogUI.h"
#include "game/ui/pubmethod/Items.h"

RewardBoxDialogUIMgr::RewardBoxDialogUIMgr()
    : m_rewardBoxDialogUI(New<RewardBoxDialogUI>()), m_unRewardBoxDialogUI(New<UnRewardBoxDialogUI>()) {}

void RewardBoxDialogUIMgr::ShowDialog(Rewards rewards, bool showAnimation, Callback<> callBack, Text plan,
                                      bool doubleReward, bool showFinalReward, Text remarkText,
                                      bool needCombine) {
  m_rewardBoxDialogUI->Show(PubMethod::GetItemNormalDataList(rewards, false, plan), showAnimation, callBack,
                            doubleReward, showFinalReward, remarkText, needCombine);
}
void RewardBoxDialogUIMgr::ShowDialog(Items list, bool showAnimation, Callback<> callBack) {
  m_rewardBoxDialogUI->Show(list, showAnimation, callBack);
}
void RewardBoxDialogUIMgr::ShowDialog(Ref<ItemNormalData> item, bool showAnimation, Callback<> callBack) {
  // The item is wrapped in a list of one, so this call takes the list overload and doesn't call
  // itself.
  ShowDialog(Items{item}, showAnimation, callBack);
}
void RewardBoxDialogUIMgr::ShowDialog(List<Ref<FuWenSysItemData>> runes, bool showAnimation,
                                      Callback<> callBack) {
  m_rewardBoxDialogUI->Show(runes, showAnimation, callBack);
}
// The animation is fixed to false here, and the remark and the combining keep the defaults of
// ShowDialog, "" and true.
void RewardBoxDialogUIMgr::ShowDialog1(Rewards rewards, Callback<> /*cb: nothing runs it*/,
                                       Callback<> callBack, Text plan, bool doubleReward,
                                       bool showFinalReward) {
  ShowDialog(rewards, false, callBack, plan, doubleReward, showFinalReward);
}
void RewardBoxDialogUIMgr::ShowDialogNoCombineItems(Rewards rewards, bool showAnimation) {
  // needCombine is the last parameter, so the defaults before it must be spelled out to reach it.
  ShowDialog(rewards, showAnimation, nullptr, "Plan1", false, false, "", false);
}
void RewardBoxDialogUIMgr::ShowDialogLumoSpecial(Ref<ItemNormalData> item, bool showAnimation,
                                                 Callback<> callBack) {
  ShowDialog(item, showAnimation, callBack);
}
void RewardBoxDialogUIMgr::ShowFailDialog(Rewards rewards, Text des, bool /*showAnimation*/,
                                          Callback<> callBack, Text plan) {
  m_unRewardBoxDialogUI->Show(PubMethod::GetItemNormalDataList(rewards, false, plan), des, callBack);
}

void RewardBoxDialogUIMgr::SetTitle(ERewardBoxDialogTitleType type) {
  m_rewardBoxDialogUI->SetTitle(type);
}
void RewardBoxDialogUIMgr::ShowStar(int starCount) {
  m_rewardBoxDialogUI->ShowStar(starCount);
}
void RewardBoxDialogUIMgr::SetTips(Text tips) {
  m_rewardBoxDialogUI->SetTips(tips);
}
void RewardBoxDialogUIMgr::HideUI() {
  m_rewardBoxDialogUI->JustHide();
  // A title outlives the request it was set for, so it is put back here or the next request would
  // show it.
  SetTitle(ERewardBoxDialogTitleType::Default);
}

void RewardBoxDialogUIMgr::Destory() {
  EndTheOne<RewardBoxDialogUIMgr>();
}

void RewardBoxDialogUIMgr::Destroy() {
  m_rewardBoxDialogUI->Destory();
  m_unRewardBoxDialogUI->Destory();
}
