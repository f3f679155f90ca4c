/*
 * Shows the red packets that can be taken, one row for each, together with a log.
 * GetRedPacketUI::SetData takes the whole state at once and hands each packet, along with the
 * system's interface, to its row. Clicks run the other way: a row only reports its packet id
 * through IFamilyRedPacket and changes nothing itself. Whether a button looks usable depends on
 * both the packet and the count m_getCountSurplus, which FamilyRedpacketDataHelp holds for the
 * whole page.
 */
#include "game/family/packets/GetRedPacketUI.h"

#include "abi/CommonRecords.h"
#include "engine/ui/Label.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetSprite;
using Widgets::SetText;

GetPacketItemUI::GetPacketItemUI(Ref<GameObject> row) : m_go(row) {
  // Bound once, but m_call and m_Id are read at the click, so a row that is filled again reports
  // its new packet.
  AddBtnMsg(m_go, "Btn_GetPacket", {this, [this] { m_call->OnClickGet(m_Id); }});
  AddBtnMsg(m_go, {this, [this] { m_call->OnClickGetPacketItem(m_Id); }});
}

void GetPacketItemUI::SetData(const GetPacketItemData& data, Back<IFamilyRedPacket> call) {
  m_call = call;
  m_Id = data.m_id;
  auto look = FamilyRedPacket::LookOf(data.m_type, data.m_itemId);
  SetSprite(m_go, "Sprite_Icon", look.icon, look.atlas);
  SetText(m_go, "Label_Name", data.m_name);
  SetText(m_go, "Label_Count", data.m_count);
  auto button = m_go->Find("Btn_GetPacket");
  // Both must hold: with a surplus of 0 even a packet whose m_click is set is dimmed.
  bool canTake = data.m_click && FamilyRedpacketDataHelp::GetInstance()->m_getCountSurplus != 0;
  LookUsable(button, canTake);
  auto label = button->FindComponent<Label>("Label");
  label->SetColor(canTake ? Color::FromBytes(245, 245, 245) : Color::FromBytes(172, 186, 191));
  // The surplus plays no part in the wording, so a dimmed button can still carry text 814. Without
  // m_click, m_selfState gives 815, and otherwise the index counts on from 816: m_clickIndex 2
  // gives 818.
  label->SetText(Lang(data.m_click ? 814 : data.m_selfState ? 815 : 816 + data.m_clickIndex));
}

void LogItem::Show(const Text& line) {
  SetText(m_go, "Label_log", line);
}

GetRedPacketUI::GetRedPacketUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen)
    : UIBase("FamilyRedPacketSys/GetPanel", screen),
      m_call(call),
      m_getPacketList(m_root->Find("Grid_PacketList"), m_root->Find("GetPacketItem")),
      m_logList(m_root->Find("Grid_PacketLog"), m_root->Find("PacketLogItem")) {}

void GetRedPacketUI::SetData(const FamilyPacketGetData& data) {
  auto fill = [this](GetPacketItemUI& row, const Ref<GetPacketItemData>& packet) {
    row.SetData(*packet, m_call);
  };
  m_root->Find("Empty_Packets")->SetActive(!data.m_packets.Count());
  m_root->Find("Empty_Log")->SetActive(!data.m_logList.Count());
  m_logList.Show(data.m_logList);
  // An empty list has no scroll position to keep, so it is filled with Show; later data goes
  // through Update.
  if (m_getPacketList.Count()) {
    m_getPacketList.Update(data.m_packets, fill);  // stays where it was scrolled to
  } else {
    m_getPacketList.Show(data.m_packets, fill);
  }
}

void GetRedPacketUI::SetCount(const Text& count) {
  SetText(m_root, "Label_Num", count);
}
