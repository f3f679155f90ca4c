/*
 * Walks the player through a queue of won items, one window at a time. SetRewardItems fills the
 * queue and opens the next item; a touch on the background or the confirm button comes back
 * through the callback to OnCloseDialog, which shows the next item or hides the window once the
 * queue is empty. From the first Show until Hide, LeadLevelUpDialog is told to wait.
 */
#include "game/ui/dialogs/RewardItemTapDialog.h"

#include "abi/ItemRecords.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LeadLevelUpDialog.h"
#include "game/native/config/ItemData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

RewardItemsTapDialogUI::RewardItemsTapDialogUI(Ref<GameObject> parent, Callback<> callBack)
    : m_tapDialog(PubMethod::GetInstanceGObyPath("PublicDialog/RewardItemsTapDialog", parent)),
      m_callBack(callBack) {
  // Without the prefab the object still exists but has no window, which is why Show, Hide and
  // Destroy test m_tapDialog themselves.
  if (!m_tapDialog) return;
  PubMethod::DefineChildPosition(m_tapDialog, parent);
  auto box = m_tapDialog->Find("Animation");
  m_reward = box->Find("RewardBox0");
  m_itemNormalUI = New<ItemNormalUI>(box);
  // Press and release are bound apart because the tip stays up only while the box is held.
  AddBtnMsg(m_reward, {this, &RewardItemsTapDialogUI::OnPress}, Trigger::OnPress);
  AddBtnMsg(m_reward, {this, &RewardItemsTapDialogUI::OnRelease}, Trigger::OnRelease);
  for (const char* way : {"Sprite_RewardBg", "Button_Confirm"})
    AddBtnMsg(m_tapDialog, way, {this, &RewardItemsTapDialogUI::OnClose});
  m_tapDialog->SetActive(false);
}

void RewardItemsTapDialogUI::Show(Ref<ItemNormalData> data) {
  if (!m_tapDialog) return;
  m_tapDialog->SetActive(false);  // its clips begin anew
  m_tapDialog->SetActive(true);
  LeadLevelUpDialog::SetWaiting(true);
  m_itemNormalUI->Show(data);
  // The box is started a second time 0.3 seconds after the window.
  m_timerID = TimerHelper::SetTimer({this, &RewardItemsTapDialogUI::Replay}, 0.3f);
}

void RewardItemsTapDialogUI::Replay() {
  // The timer may fire when the box is already gone.
  if (!m_reward) return;
  m_reward->SetActive(false);
  m_reward->SetActive(true);
  m_reward->SetLocalScale({1, 1, 1});
}

void RewardItemsTapDialogUI::OnPress(Ref<GameObject> box) {
  CommonTipsManager::GetInstance()->showTips(m_tapDialog, m_itemNormalUI->DialogData(), box, 0);
}
void RewardItemsTapDialogUI::OnRelease(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}

void RewardItemsTapDialogUI::OnClose(Ref<GameObject>) {
  // The guide moves on before the callback, which may already bring up the next item or hide the
  // window.
  GuideSys::ExcuteNextGuide();
  m_callBack();
}

void RewardItemsTapDialogUI::Hide() {
  if (m_tapDialog) m_tapDialog->SetActive(false);
  // Cleared even when there is no window, so that nothing goes on waiting for it.
  LeadLevelUpDialog::SetWaiting(false);
}

void RewardItemsTapDialogUI::Destroy() {
  if (m_tapDialog && m_tapDialog->IsActive()) Hide();  // a new level may wait for it
  ::Destroy(m_tapDialog);
}

void RewardItemTapDialog::SetRewardItems(List<Ref<ItemNormalData>> items) {
  // True at the first request and again after Destroy. The queue is cleared with it, so items left
  // over from the window before don't turn up in the new one.
  if (!m_dialogUI) {
    m_dialogUI = New<RewardItemsTapDialogUI>(VornCore::GetInstance()->GetUICameraGO(),
                                             Callback<>{this, &RewardItemTapDialog::OnCloseDialog});
    m_itemQueue.Clear();
  }
  // An empty request must stop here, or OnCloseDialog would take the item on the screen away.
  if (!items || !items.Count()) return;
  for (auto item : items) m_itemQueue.Enqueue(item);
  // With A on the screen and B waiting, a request for C makes the queue B, C and shows B at once
  // in place of A.
  OnCloseDialog();
}

void RewardItemTapDialog::OnCloseDialog() {
  if (!m_dialogUI) return;
  if (!m_itemQueue.Count()) return m_dialogUI->Hide();
  m_dialogUI->Show(ItemNormalData::CopyOf(m_itemQueue.Dequeue()));
}

void RewardItemTapDialog::Destroy() {
  if (m_dialogUI) m_dialogUI->Destroy();
  m_dialogUI = nullptr;
}

// For money the itemID isn't looked at: name, icon and quality are those of diamonds. Otherwise
// they come from the item's record.
Ref<ItemNormalData> RewardItemTapDialog::GetNormalItemData(int itemID, int count, bool /*isFuse*/,
                                                           bool isMoney) {
  constexpr int diamonds = 2498, diamondQuality = 12;
  auto data = New<ItemNormalData>();
  data->ItemCount = count;
  int quality = diamondQuality;
  if (isMoney) {
    data->UseAtlas = PubMethod::GetAtlasByAtlasName("Share_Atlas");
    data->ItemIcon = "diamond";
    data->ItemName = Lang(diamonds);
  } else {
    auto item = GameClient::getItemData(itemID);
    // An unknown item gives data with only the count filled in, not null, so callers can't tell by
    // a null test.
    if (!item) return data;
    data->UseAtlas = PubMethod::GetAtlasByAtlasName(item->itemAtlas_,
                                                    PubMethod::IsCardDebris(item->sitem_data_->item_type_));
    data->ItemIcon = item->itemIcon_;
    data->ItemName = item->itemName_;
    quality = item->sitem_data_->quality_level_;
  }
  data->QualityBgName = PubMethod::GetQualityBGName(quality, 0, false);
  data->BgSprite = "settinggoods";
  return data;
}
