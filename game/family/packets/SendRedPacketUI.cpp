/*
 * Lets the player pick a kind of red packet from cards and then buy one of its offers in a window.
 * A card's click reaches ShowElementDlalog, which finds the kind, and ShowElements, which opens
 * the window with that kind's offers; an offer's button reports its guid through IFamilyRedPacket.
 * The kind on show is remembered in m_shown, so that new data can fill the window again, and
 * closing the window forgets it. The window's contents are read from FamilyRedpacketDataHelp, not
 * from the data handed to the page.
 */
#include "game/family/packets/SendRedPacketUI.h"

#include "abi/CommonRecords.h"
#include "engine/draw/Theme.h"
#include "game/core/Changes.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using FamilyRedPacket::LookOf;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetSprite;
using Widgets::SetText;

// These are the same two sprite names that SendPacketElementItemUI::SetData picks by quality, so a
// change to one of them must be made in both places.
static const Theme::Names sendingNames{{"JunTuanHongBao_Setting_Orn_04_1", "Row"},
                                       {"JunTuanHongBao_Setting_Orn_04_2", "Row_Chosen"}};

// --- What can be bought.

SendPacketElementItemUI::SendPacketElementItemUI(Ref<GameObject> row)
    : m_go(row),
      m_sendPacketReward(New<ItemNormalUI>(row->Find("RewardItemPrefab"))),
      m_sendPacketReward1(New<ItemNormalUI>(row->Find("RewardItemPrefab1"))) {
  // The guid is read at the click, not at binding, so a row filled with another offer sends that
  // offer's guid. SetData must have set m_call before then.
  AddBtnMsg(m_go, "Btn_Send", {this, [this] { m_call->OnClickSend(m_guid); }});
  for (const auto& icon : {m_sendPacketReward, m_sendPacketReward1}) ShowTipsWhileHeld(icon);
}

void SendPacketElementItemUI::SetData(const SendPacketElementItemData& data, Back<IFamilyRedPacket> call) {
  m_call = call;
  m_guid = data.m_guid;
  auto money = LookOf(data.m_curType, data.m_itemId);
  // The packet's currency appears twice in a row, as the large icon and beside the total, so both
  // sprites get the same look.
  for (const char* icon : {"Sprite_Icon", "Sprite_AllNum"}) SetSprite(m_go, icon, money.icon, money.atlas);
  SetText(m_go, "Label_AllNum", Str(data.m_allNumNum));
  SetText(m_go, "Label_Name", data.m_name);
  auto price = PubMethod::GetIconNameAndAtlas(data.m_costType, 0);
  SetSprite(m_go, "Sprite_CostType", price.icon, price.atlas);
  SetText(m_go, "Label_CostNum", RedUnless(CanPay(data.m_costType, data.m_costNum), data.m_costNum));
  // Only quality 1 gets the first background; every other value falls to the second.
  SetSprite(m_go, "Sprite_quality",
            data.m_quality == 1 ? "JunTuanHongBao_Setting_Orn_04_1" : "JunTuanHongBao_Setting_Orn_04_2");
  // The system decides whether the offer may be sent, so the button follows its terms rather than
  // the price check above, which only colours the cost.
  LookUsable(m_go->Find("Btn_Send"), call->TermsOfSending(data).AreMet(), "button4");
  ShowVip(data.m_vip);
  ShowReward(m_sendPacketReward, "Label_GetTypeNum1", data.m_reward);
  ShowReward(m_sendPacketReward1, "Label_GetTypeNum2", data.m_reward1);
}

// Draws the level as two digit sprites: 12 gives vip_1 and vip_2, while 7 hides the tens and shows
// vip_7. A level of 0 or less hides the whole limit.
void SendPacketElementItemUI::ShowVip(int vip) {
  Widgets::Show(m_go, "Sprite_VIPLimit", vip > 0);
  Widgets::Show(m_go, "Sprite_Vip1", vip > 9);
  SetSprite(m_go, "Sprite_Vip1", Str("vip_", vip / 10));
  SetSprite(m_go, "Sprite_Vip2", Str("vip_", vip % 10));
}

// A missing reward, or one for which no item data is found, hides both icon and count. Visibility
// is set on every call, because the row may have shown a reward before.
void SendPacketElementItemUI::ShowReward(const Ref<ItemNormalUI>& icon, const char* count,
                                         const Ref<PlayerReward>& reward) {
  auto item = reward ? PubMethod::GetItemNormalData(reward) : nullptr;
  icon->BoxGO()->SetActive(item != nullptr);
  Widgets::Show(m_go, count, item != nullptr);
  if (!item) return;
  icon->Show(item);
  // The row has its own count label, filled below, so the icon's own name and count stay hidden.
  icon->nameAndCountShow(false);
  icon->HideParticleGo();
  SetText(m_go, count, Str(item->ItemCount));
}

SendRedPacketDialogUI::SendRedPacketDialogUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen,
                                             Callback<> closed)
    : UIBase("FamilyRedPacketSys/SendPacketTypePanel", screen),
      m_call(call),
      m_items(m_root->Find("Grid_PacketLog"), m_root->Find("SendPacketTypeItem")) {
  // Both buttons close alike: the page is told first, so that it forgets the kind on show, and
  // then the window hides. The window also starts hidden, until SetDlalogData enables it.
  for (const char* button : {"Btn_CloseBg", "Btn_Close"}) {
    AddBtnMsg(m_root, button, {this, [=, this] {
                                 closed();
                                 Enable(false);
                               }});
  }
  Enable(false);
}

void SendRedPacketDialogUI::SetDlalogData(const Text& title,
                                          const List<Ref<SendPacketElementItemData>>& packets) {
  SetText(m_root, "Label_Title", title);
  Enable(true);
  auto show = [this](SendPacketElementItemUI& row, const Ref<SendPacketElementItemData>& packet) {
    row.SetData(*packet, m_call);
  };
  // The callback holds its own copies of the list reference and the fill function, so it may run
  // after this call has returned.
  Follow(m_root, {this, [=, this] { m_items.Show(packets, show); }});
}

// --- The page.

SendRedPacketUI::SendRedPacketUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen)
    : UIBase("FamilyRedPacketSys/SendPanel", screen),
      m_packets(PacketItemUI::CardsOf(m_root, {this, &SendRedPacketUI::ShowElementDlalog})),
      m_dialogUI(New<SendRedPacketDialogUI>(call, screen, Callback<>{this, [this] { m_shown.Forget(); }})) {}

void SendRedPacketUI::SetData(const FamilyPacketSendData& data) {
  int place = 0;
  // Cards are filled in the order of the values, and kinds beyond the number of cards are not
  // shown: with three cards and five kinds, the last two are left out.
  for (const auto& card : data.m_packets.Values()) {
    if (place < m_packets.Count()) m_packets[place++]->SetData(card);
  }
  // ShowElements reads m_sendPanelData from the helper without testing it, so the helper must hold
  // the new data before the page is given it.
  if (m_shown.IsAsLeft()) ShowElements(m_shown);
}

void SendRedPacketUI::SetCount(const Text& count) {
  SetText(m_root, "Label_Count", count);
}

void SendRedPacketUI::ShowElementDlalog(ERewardType type, int id) {
  auto data = FamilyRedpacketDataHelp::GetInstance()->m_sendPanelData;
  if (!data) return;
  // Walks the kinds that have offers, so a card without an entry in m_packetElements opens
  // nothing. The first kind that matches both type and item id wins.
  for (int kind : data->m_packetElements.Keys()) {
    auto card = data->m_packets[kind];
    if (card->m_type == type && card->m_itemId == id) return ShowElements(kind);
  }
}

// Needs the helper's data to be present and the kind to be in both of its maps; ShowElementDlalog
// makes sure of the first and takes its kind from the keys.
void SendRedPacketUI::ShowElements(int kind) {
  m_shown = kind;
  auto data = FamilyRedpacketDataHelp::GetInstance()->m_sendPanelData;
  auto card = data->m_packets[kind];
  // "Give a packet of {0}"
  m_dialogUI->SetDlalogData(Lang(805, {LookOf(card->m_type, card->m_itemCoinId).name}),
                            data->m_packetElements[kind]);
}
