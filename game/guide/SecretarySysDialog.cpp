/*
 * Builds the window of topics and advice from the tables. Show makes one toggle for each topic;
 * the toggle that is on calls ShowTopic, which fills the entries beside it. Pressing an entry goes
 * to OnAdvice, which either leaves through Go or opens the tips. The chosen topic and the advice
 * with open tips are remembered for the next Show until Destroy forgets them.
 */
#include "game/guide/SecretarySysDialog.h"

#include "abi/ActivityEnums.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/SecretaryItems.h"
#include "game/guide/SecretaryTables.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

void SecretarySysDialog::Show() {
  if (m_root) return;
  m_root = PubMethod::OnScreen("SecretarySysDialog/SecretaryDialog");
  if (!m_root) return;
  Visit::OpensAgain(m_root, {this, &SecretarySysDialog::Show});
  m_btnsGrid = m_root->Find("BtnList_Grid");
  m_titleGrid = m_root->Find("TitleList_Grid");
  VNCommonFunc::AddBtnMsg(m_root, "Btn_Close", {this, [this] { Destroy(); }});
  auto table = VNLocalDataManager::GetLocalDataMap<SecretaryDataMap>();
  if (!table) return;
  int chosen = m_topic;
  for (auto topic : table->GetSecretaryDataList()) {
    // Without a remembered topic the first one is chosen: with none stored and topics 4 and 7, 4
    // is.
    if (!chosen) chosen = topic->id;
    AddTopic(topic, topic->id == chosen);
  }
  m_btnsGrid->Get<Grid>()->Reposition();
  auto advice = VNLocalDataManager::GetLocalDataMap<SecretaryTitleDataMap>();
  if (m_advice && advice) OnAdvice(advice->GetTitleDataByID(m_advice));
}

void SecretarySysDialog::AddTopic(const Ref<SecretaryData>& topic, bool isChosen) {
  auto button = PubMethod::GetInstanceGObyPath("SecretarySysDialog/SecretaryBtnItem", m_btnsGrid);
  for (auto label : {"name1", "name2"}) Widgets::SetText(button, label, topic->desc);
  button->FindComponent<Sprite>("icon")->SetSpriteName(topic->icon);
  auto toggle = button->Get<Toggle>();
  auto chosen = [=, this] {
    // If the toggle is off now, its topic must not fill the list over the one just chosen.
    if (Toggle::Current()->GetValue()) ShowTopic(topic);
  };
  VNCommonFunc::AddTabMsg(toggle, {this, chosen});
  // Set after the callback is in place, since Show never calls ShowTopic itself: switching the
  // chosen toggle on is what fills the list first.
  toggle->SetValue(isChosen);
}

void SecretarySysDialog::ShowTopic(const Ref<SecretaryData>& topic) {
  m_topic = topic->id;
  auto table = VNLocalDataManager::GetLocalDataMap<SecretaryTitleDataMap>();
  int count = table ? topic->titleList.Count() : 0;
  for (int i = 0; i < count; ++i) {
    auto advice = table->GetTitleDataByID(topic->titleList[i]);
    if (!advice) continue;
    if (i >= m_titleItemList.Count()) {
      m_titleItemList.Add(New<SecretaryTitleItem>(
          m_titleGrid, Callback<Ref<SecretaryTitleData>>(this, [this](auto pressed) { OnAdvice(pressed); })));
    }
    m_titleItemList[i]->Show(advice);
  }
  // After a topic of 5 pieces of advice, one of 3 hides entries 3 and 4, which stay in the list
  // for a longer topic.
  for (int i = count; table && i < m_titleItemList.Count(); ++i) m_titleItemList[i]->Hide();
  m_titleGrid->Get<Grid>()->Reposition();
}

void SecretarySysDialog::OnAdvice(const Ref<SecretaryTitleData>& advice) {
  if (advice->sysType != GameClient::ELimitSystemType_None) return Go(advice->sysType);
  if (!m_listPanel)
    m_listPanel = New<SecretaryListPanel>(m_root, Callback<>{this, [this] { m_advice.Forget(); }});
  m_advice = advice->id;
  m_listPanel->Show(advice);
}

// What opens may be a window, which would lie below the advice.
void SecretarySysDialog::Go(GameClient::ELimitSystemType system) {
  if (GoTo(system)) Destroy();
}

// m_root has to be null again, or the next Show would return at once. Entries and panel belong to
// the old root, so they are dropped with it.
void SecretarySysDialog::Destroy() {
  ::Destroy(m_root);
  m_root = nullptr;
  m_titleItemList.Clear();
  m_listPanel = nullptr;
  m_topic.Forget();
  m_advice.Forget();
}
