#include "game/items/shops/ShopOpenDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

void ShopOpenDialog::Init() {
  if (m_sysGO) return;
  m_sysGO = PubMethod::OnScreen("PublicDialog/ShopOpenDialog");
  if (!m_sysGO) return;
  for (const char* name : {"Sprite_GrayBg", "Btn_Close"})
    AddBtnMsg(m_sysGO, name, {this, [this](Ref<GameObject>) { Answer(false); }});
  AddBtnMsg(m_sysGO, "Btn_Center", {this, [this](Ref<GameObject>) { Answer(true); }});
}

bool ShopOpenDialog::ShowDialog(Ref<GameClient::SLimitSystemData> openInfo, Callback<bool> answer) {
  Init();
  if (!m_sysGO || !openInfo) return false;
  m_callback = answer;
  m_npcName = openInfo->npc_name_;
  bool isMoney = openInfo->guid_ == GameClient::ELimitSystemType_ShopMoney;
  Text title = isMoney ? Lang(2681) : openInfo->system_name_;  // "Travelling merchant"
  Widgets::SetText(m_sysGO, "Label_SysName", openInfo->system_name_);
  Widgets::SetText(m_sysGO, "Label_Title", title);
  m_sysGO->Find("Texture_Money")->SetActive(isMoney);
  m_sysGO->Find("Texture_Mystic")->SetActive(!isMoney);
  m_sysGO->SetActive(true);
  return true;
}

void ShopOpenDialog::Answer(bool goes) {
  m_sysGO->SetActive(false);
  if (!goes) m_npcName = "";
  std::exchange(m_callback, nullptr)(goes);
}

void ShopOpenDialog::Destroy() {
  ::Destroy(m_sysGO);
}

// An announcement that ended with its screen sends nobody anywhere.
Text ShopOpenDialog::GetMoveNpc() {
  Text npc = std::exchange(m_npcName, "");
  return m_callback ? Text("") : npc;
}
