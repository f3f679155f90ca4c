/*
 * Draws the cards of red packets, the family's page that holds them, and the dialog that shows for
 * two seconds what was won. Data comes in through SetData and is kept by the card, whose buttons
 * read it when they are touched; a touch on an open card travels through the Clicked callback to
 * IFamilyRedPacket. The dialog keeps one timer and one callback, and either the timer or a touch
 * on its background ends it and runs that callback.
 */
#include "game/family/packets/FamilyRedPacketUI.h"

#include "abi/CommonRecords.h"
#include "engine/draw/Theme.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetSprite;
using Widgets::SetText;

// The keys are the names that PacketItemUI::SetData builds from m_stateIndex: 1 gives the first, 2
// the second. The prefix has to stay the same in both places.
static const Theme::Names packetNames{{"JunTuanHongBao_Icon_Txt_01", "=受け取り済み"},
                                      {"JunTuanHongBao_Icon_Txt_02", "=配布終了"}};

// --- Cards.

PacketItemUI::PacketItemUI(Ref<GameObject> card, Clicked onClick) : m_go(card) {
  // Wired once, while m_data is looked up at each touch, so new data needs no new wiring. The
  // check covers a touch before the first SetData.
  AddBtnMsg(m_go, "Texture_Btn", {this, [=, this] {
                                    if (m_data) onClick(m_data->m_type, m_data->m_itemId);
                                  }});
  AddBtnMsg(m_go, "Lock_btn", {this, [this] {
                                 if (m_data) Toast(m_data->m_tips);
                               }});
  m_go->Find("Operation")->SetActive(true);
  m_go->Find("Lock")->SetActive(false);
}

void PacketItemUI::SetData(const Ref<PacketItemData>& data) {
  m_data = data;
  auto look = FamilyRedPacket::LookOf(data->m_type, data->m_itemCoinId);
  SetText(m_go, "Label_Name", Lang(812, {look.name}));  // "Packet of {0}"
  for (const char* icon : {"Icon_Type", "Icon_Gross"}) SetSprite(m_go, icon, look.icon, look.atlas);
  Widgets::Show(m_go, "Icon_State", data->m_state);
  SetSprite(m_go, "Icon_State", Str("JunTuanHongBao_Icon_Txt_0", data->m_stateIndex));
  // Cards that stand for a kind have no sum or count, and for them these labels stay as they are.
  // Only m_max has words for the empty case.
  if (!data->m_allNum.IsEmpty()) SetText(m_go, "Label_Gross", data->m_allNum);
  if (!data->m_count.IsEmpty()) SetText(m_go, "Label_Num", data->m_count);
  SetText(m_go, "Label_Max", data->m_max.IsEmpty() ? Lang(813) : data->m_max);  // "Nobody yet"
  m_go->Find("Operation")->SetActive(data->m_openFlag);
  m_go->Find("Lock")->SetActive(!data->m_openFlag);
  if (!data->m_openFlag) SetText(m_go->Find("Lock"), "Label", data->m_tips);
}

// Tries RedPacket0 to RedPacket2 and skips those the page lacks, so a place in the list need not
// be the number in the name: without RedPacket1, RedPacket2 is at place 1.
List<Ref<PacketItemUI>> PacketItemUI::CardsOf(const Ref<GameObject>& page, const Clicked& onClick) {
  auto cards = List<Ref<PacketItemUI>>::New();
  for (int i = 0; i < 3; ++i) {
    if (auto card = page->Find(Str("RedPacket", i))) cards.Add(New<PacketItemUI>(card, onClick));
  }
  return cards;
}

// --- The family's.

FamilyRedPacketUI::FamilyRedPacketUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen)
    : UIBase("FamilyRedPacketSys/FamilyPanel", screen),
      m_packets(PacketItemUI::CardsOf(
          m_root, {this, [call](ERewardType type, int kind) { call->OnClickFamily(type, kind); }})) {}

void FamilyRedPacketUI::SetData(const FamilyPacketFamilyData& data) {
  // Packets go to cards by position, up to the shorter list. With two packets and three cards the
  // third card is left untouched.
  for (int i = 0; i < std::min(m_packets.Count(), data.m_packets.Count()); ++i)
    m_packets[i]->SetData(data.m_packets[i]);
}

// --- What was in it.

SucceedDialogUI::SucceedDialogUI(Ref<GameObject> screen)
    : UIBase("FamilyRedPacketSys/FamilyRedPacketRewardTips", screen) {
  AddBtnMsg(m_root, "Btn_CloseBg", {this, [this] { Finish(); }});
  Enable(false);
}

void SucceedDialogUI::ShowAnim(const Text& name, const ItemNormalData& item, Callback<> overCall) {
  constexpr float seconds = 2;
  // Ends a show that is still running, without calling its overCall, so that its timer can't cut
  // the new one short.
  Close();
  m_overCall = overCall;
  SetSprite(m_root, "Sprite_TypeIcon", item.ItemIcon, item.UseAtlas);
  SetText(m_root->Find("Packet1"), "Label_packetName", name);
  Enable(true);
  m_timer = TimerHelper::SetTimer({this, &SucceedDialogUI::Finish}, seconds);
}

void SucceedDialogUI::Close() {
  m_timer.Stop();
  m_overCall = nullptr;
  Enable(false);
}

void SucceedDialogUI::Finish() {
  // Copied first because Close clears m_overCall. It runs after Close, so a callback that calls
  // ShowAnim again doesn't have its new show closed at once.
  auto overCall = m_overCall;
  Close();
  overCall();
}
