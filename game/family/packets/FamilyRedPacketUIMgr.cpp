/*
 * Builds the frame of the red packets' screen and passes data on to its three pages. Touches on
 * the frame go straight to the system; the system answers with ChangeUI and ChangeTogger for the
 * page and with SetData for its contents. Pages are made on demand, so data for a page that is not
 * there yet is dropped. Each SetData also refreshes the red points, which are read from the shared
 * FamilyRedpacketDataHelp and not from the argument.
 */
#include "game/family/packets/FamilyRedPacketUIMgr.h"

#include "abi/ActivityEnums.h"
#include "game/family/packets/FamilyRedPacketUI.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/family/packets/GetRedPacketUI.h"
#include "game/family/packets/SendRedPacketUI.h"
#include "game/guide/GuideSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"

using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

FamilyRedPacketUIMgr::FamilyRedPacketUIMgr(Back<IFamilyRedPacket> system)
    : UIBase("FamilyRedPacketSys/FamilyRedPacketSys"), m_callBack(system) {
  AddBtnMsg(m_root, "btn_ranking", {this, [system] { system->OnClickRanking(); }});
  AddBtnMsg(m_root, "btn_details", {this, [system] { system->OnClickDetails(); }});
  AddBtnMsg(m_root, "Button_Back", {this, [system] { system->CloseUi(); }});
  for (auto [name, type] :
       {std::pair{"Toggle_Family", PacketType::Family}, std::pair{"Toggle_Send", PacketType::Send},
        std::pair{"Toggle_Get", PacketType::Get}}) {
    // The type is copied into the handler, so each button keeps its own page after the loop has
    // moved on.
    AddBtnMsg(m_root, name, {this, [system, type = type] { system->OnClickToggerBtn(type); }});
    m_toggers.Add(type, New<ToggerBtnHelp>(m_root, name));
  }
  AddBtnMsg(m_root, "Btn_AddGod",
            {this, [] {
               PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
               GuideSys::ExcuteNextGuide();
             }});
  AddBtnMsg(m_root, "Btn_AddDiamond", {this, [] { GoTo(GameClient::ELimitSystemType_Charge); }});
  // Made at once, unlike the pages, so ShowSucDlalog and Destroy can use it without a check.
  m_sucDialog = New<SucceedDialogUI>(m_root);
}

void FamilyRedPacketUIMgr::Destroy() {
  // Stops the timer and drops the callback before the objects go, so that neither fires for a
  // screen that is gone.
  m_sucDialog->Close();
  UIBase::Destroy();
}

// A page made here is still empty, and data given before it existed was not kept for it. The
// caller therefore has to hand the data over after this call. Pages made earlier are only hidden
// and keep their contents.
void FamilyRedPacketUIMgr::ChangeUI(PacketType type) {
  if (type == PacketType::Family && !m_family) m_family = New<FamilyRedPacketUI>(m_callBack, m_root);
  if (type == PacketType::Send && !m_send) m_send = New<SendRedPacketUI>(m_callBack, m_root);
  if (type == PacketType::Get && !m_get) m_get = New<GetRedPacketUI>(m_callBack, m_root);
  if (m_family) m_family->Enable(type == PacketType::Family);
  if (m_send) m_send->Enable(type == PacketType::Send);
  if (m_get) m_get->Enable(type == PacketType::Get);
  m_root->Find("btn_ranking")->SetActive(type != PacketType::Family);
}

void FamilyRedPacketUIMgr::ChangeTogger(PacketType type) {
  for (auto [page, togger] : m_toggers) togger->ShowBtnType(page == type);
}

// Store new data in FamilyRedpacketDataHelp before calling SetData, or the points will show the
// state before the answer.
void FamilyRedPacketUIMgr::RefreshRedPoint() {
  auto data = FamilyRedpacketDataHelp::GetInstance();
  m_toggers[PacketType::Family]->ShowRedTips(data->SystemPanelRedPoint());
  m_toggers[PacketType::Send]->ShowRedTips(data->SendPanelRedPoint());
  m_toggers[PacketType::Get]->ShowRedTips(data->GetPanelRedPoint());
}

void FamilyRedPacketUIMgr::SetData(const Ref<FamilyPacketFamilyData>& data) {
  RefreshRedPoint();
  if (m_family) m_family->SetData(*data);
}
void FamilyRedPacketUIMgr::SetData(const Ref<FamilyPacketSendData>& data) {
  RefreshRedPoint();
  if (m_send) m_send->SetData(*data);
}
void FamilyRedPacketUIMgr::SetData(const Ref<FamilyPacketGetData>& data) {
  RefreshRedPoint();
  if (m_get) m_get->SetData(*data);
}
void FamilyRedPacketUIMgr::SetData(PacketType type, const Text& count) {
  // The count matters here too: the point of the Get page needs at least one take left today.
  RefreshRedPoint();
  if (type == PacketType::Send && m_send) m_send->SetCount(count);
  if (type == PacketType::Get && m_get) m_get->SetCount(count);
}

void FamilyRedPacketUIMgr::ShowSucDlalog(const Text& name, const ItemNormalData& item, Callback<> overCall) {
  m_sucDialog->ShowAnim(name, item, overCall);
}
