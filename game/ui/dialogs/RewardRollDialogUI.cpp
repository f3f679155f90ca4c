/*
 * Rolls won items through a fixed set of boxes, one for each child of the prefab. A box is either
 * in the closed list, free for use, or in the open list, rolling. A repeating tick pairs the first
 * free box with the first waiting item; when the box's own timer ends, OnBoxEnd moves it back.
 * Items that find no free box stay in the queue for a later tick.
 */
#include "game/ui/dialogs/RewardRollDialogUI.h"

#include "engine/motion/ClipPlayer.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

RewardRollBoxUI::RewardRollBoxUI(Ref<GameObject> rewardRollBox)
    : m_rewardRollBox(rewardRollBox), m_normalItemUI(New<ItemNormalUI>(rewardRollBox)) {
  auto clips = rewardRollBox->Get<ClipPlayer>();
  m_tweenTime = clips ? clips->GetLength("RewardRoll_Anim") : 0;
  rewardRollBox->SetActive(false);
}

void RewardRollBoxUI::Show(Ref<ItemNormalData> data, Callback<> callBack) {
  m_rewardRollBox->SetActive(true);
  m_tweenEnd = false;
  m_normalItemUI->Show(data, Str("X", data->ItemCount));
  m_callBack = callBack;
  // A box without the clip has a length of 0, and the lower bound still gives it a timer, so it is
  // handed back after 0.01 seconds.
  m_timerID = TimerHelper::SetTimer({this, &RewardRollBoxUI::OnTimer}, std::max(m_tweenTime, 0.01f));
}

void RewardRollBoxUI::OnTimer() {
  // Must be set before the callback, since OnBoxEnd finds the finished boxes by TweenEnd.
  m_tweenEnd = true;
  if (m_rewardRollBox) m_rewardRollBox->SetActive(false);
  // The callback is taken out before it runs, so the box no longer holds on to the dialog
  // afterwards.
  std::exchange(m_callBack, nullptr)();
}

void RewardRollBoxUI::Stop() {
  m_timerID.Stop();
}

RewardRollDialogUI::RewardRollDialogUI(Ref<GameObject> parent)
    : m_rewardRollGo(PubMethod::GetInstanceGObyPath("PublicDialog/RewardRollDialog", parent)) {
  if (!m_rewardRollGo) return;
  for (auto box : m_rewardRollGo->Children()) m_closeList.Add(New<RewardRollBoxUI>(box));
  m_timerID = TimerHelper::SetRepeatTimer({this, &RewardRollDialogUI::OnTick}, 0.4f);
}

void RewardRollDialogUI::ShowRewardRollBox(List<Ref<ItemNormalData>> items) {
  for (auto item : items) m_dataQueue.Enqueue(item);
}

void RewardRollDialogUI::OnTick() {
  if (!m_dataQueue.Count() || !m_closeList.Count()) return;
  auto box = m_closeList[0];
  m_closeList.RemoveAt(0);
  m_openList.Add(box);
  box->Show(m_dataQueue.Dequeue(), {this, &RewardRollDialogUI::OnBoxEnd});
}

void RewardRollDialogUI::OnBoxEnd() {
  // Walks a copy, because the loop removes boxes from the open list itself.
  for (auto box : m_openList.Copy()) {
    if (!box->TweenEnd()) continue;
    m_openList.Remove(box);
    m_closeList.Add(box);
  }
}

void RewardRollDialogUI::Destroy() {
  for (auto box : m_openList) box->Stop();
  m_openList.Clear();  // they call back, so each would keep the other
  m_timerID.Stop();
  ::Destroy(m_rewardRollGo);
}
