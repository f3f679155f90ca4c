/*
 * Turns the server's records into what the cards, lists and log of the red packets' pages show,
 * and works out whether something waits for the player. Request and Operate send commands to the
 * server; the answers are made into the three panel objects, which convert everything in their
 * constructors. The red points are computed from the stored panels and the daily count each time
 * they are asked for, so they are only as fresh as what was stored last.
 */
#include "game/family/packets/FamilyRedpacketDataHelp.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/native/Client.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

namespace {

// The family's level that opens a kind of packets; none below 1.
int OpeningLevel(int kind) {
  static const Map<int, int> buildings = {{E_FamilyRedpacketType_coin, enum_family_build_goldpacket},
                                          {E_FamilyRedpacketType_dialmond, enum_family_build_dndpacket},
                                          {E_FamilyRedpacketType_artifact, enum_family_build_artifactpacket}};
  // A kind without a building gives 0, which WithLevel and WhyClosed turn into an empty text
  // rather than a level.
  return buildings.Contains(kind) ? getFamilyBuildOpenLev(buildings[kind]) : 0;
}

Text WithLevel(int text, int kind) {
  int level = OpeningLevel(kind);
  return level < 1 ? Text("") : Lang(text, {level});
}

// Tells a family that is too low from one that only has to wait. If the kind opens at level 3, a
// family at level 2 reads that level, and one at level 3 reads that the next packet is still to
// come. Without a family or a level the text is empty.
Text WhyClosed(int kind) {
  auto family = game_client_->family_data_;
  int level = OpeningLevel(kind);
  if (!family || level < 1) return "";
  // "Opens at family level {0}", "Wait until the next packet is given out"
  return family->lev_ < level ? Lang(768, {level}) : Lang(769);
}

}  // namespace

// --- Cards.

PacketItemData::PacketItemData(const FamilyRedpacketSystemItem& packet)
    : m_type(static_cast<ERewardType>(packet.m_moneyType)),
      m_itemCoinId(packet.m_moneyId),
      m_itemId(packet.m_packetType),
      m_packetType(packet.m_packetType),
      m_state(packet.m_playerRewarded == 1),
      m_allNum(Str(packet.m_totalMoney)),
      m_count(Str(packet.m_leftCnt < 1 ? "[ff3a68]" : "[5aff7d]", packet.m_leftCnt, "/", packet.m_totalCnt,
                  "[-]")),
      m_max(TextLayout::Literal(packet.m_maxPlayerName)),
      m_openFlag(packet.m_openFlag == 1) {
  // A closed packet gets only its reason. An open one without shares left counts as done even if
  // the player took nothing, and index 2 then wins over the picture for already taken. With 0 of
  // 10 left the count reads "[ff3a68]0/10[-]".
  if (!m_openFlag) {
    m_tips = WhyClosed(m_packetType);
  } else if (packet.m_leftCnt < 1) {
    m_stateIndex = 2;
    m_state = true;
  }
}

// Stands for a whole open kind, though the guid, and so what a touch reports, is that of its first
// packet. Sum and count stay empty.
PacketItemData::PacketItemData(const FamilyRedpacketPersonItem& first)
    : m_type(static_cast<ERewardType>(first.m_moneyType)),
      m_itemCoinId(first.m_moneyId),
      m_itemId(first.m_guid),
      m_packetType(first.m_packetType),
      m_openFlag(true),
      m_tips(WithLevel(770, first.m_packetType)) {}

// m_openFlag stays false and m_itemId stays -1, since there is no packet behind the card, only the
// level in its tip.
PacketItemData::PacketItemData(const FamilyPersonPacketState& closed)
    : m_type(static_cast<ERewardType>(closed.moneyType)),
      m_itemCoinId(closed.moneyId),
      m_packetType(closed.packType),
      m_tips(WithLevel(771, closed.packType)) {}

// Keeps the server's order, by which the page matches packets to its cards.
FamilyPacketFamilyData::FamilyPacketFamilyData(const List<Ref<FamilyRedpacketSystemItem>>& packets) {
  for (const auto& packet : packets) m_packets.Add(New<PacketItemData>(*packet));
}

// --- To send.

SendPacketElementItemData::SendPacketElementItemData(const FamilyRedpacketPersonItem& packet)
    : m_curType(static_cast<ERewardType>(packet.m_moneyType)),
      m_itemId(packet.m_moneyId),
      m_allNumNum(packet.m_totalMoney),
      m_vip(packet.m_vipLvl),
      m_name(Lang(772, {packet.m_name, packet.m_totalCnt})),  // "{0} (for {1} players)"
      m_costType(static_cast<ECostType>(packet.m_priceType)),
      m_costNum(packet.m_priceCnt),
      m_quality(packet.m_index),
      m_guid(packet.m_guid) {
  int rewards = packet.m_rewards.Count();
  if (rewards == 1 || rewards == 2) m_reward = packet.m_rewards[0];
  if (rewards == 2) m_reward1 = packet.m_rewards[1];
}

// An open kind of which nothing can be bought has no card.
FamilyPacketSendData::FamilyPacketSendData(const Items& items, const States& states) {
  for (auto [kind, state] : states) {
    // A closed kind gets a card but no entry in m_packetElements, so whoever looks up the packets
    // of a kind must allow for none.
    if (state->openFlag != 1) {
      m_packets.Set(kind, New<PacketItemData>(*state));
      continue;
    }
    auto sold = items.Find(kind);
    // Checked before sold[0] is read below: the kind may be absent from the items or have an empty
    // list.
    if (!sold || !sold.Count()) continue;
    m_packets.Set(kind, New<PacketItemData>(*sold[0]));
    auto elements = List<Ref<SendPacketElementItemData>>::New();
    for (const auto& packet : sold) elements.Add(New<SendPacketElementItemData>(*packet));
    m_packetElements.Set(kind, elements);
  }
}

// --- To take.

GetPacketItemData::GetPacketItemData(const FamilyPersonRedpacketData& packet)
    : m_id(static_cast<int>(packet.m_packetId)),
      m_type(static_cast<ERewardType>(packet.m_moneyType)),
      m_itemId(packet.m_moneyId),
      m_name(TextLayout::Literal(packet.m_sendPlayerName)),
      m_count(Str(packet.m_leftCnt, "/", packet.m_totalCnt)),
      m_count_log(packet.m_selfPacketMoney),
      m_click(packet.m_leftCnt >= 1 && packet.m_selfPacketMoney == 0),
      m_clickIndex(packet.m_leftCnt < 1 && packet.m_selfPacketMoney < 1),
      m_selfState(packet.m_selfPacketMoney != 0) {}

FamilyPacketGetData::FamilyPacketGetData(const List<Ref<FamilyPersonRedpacketData>>& packets) {
  constexpr int mostLines = 10;
  for (const auto& packet : packets) {
    // With 3 shares left and nothing taken, m_click is set. With 0 left and nothing taken,
    // m_clickIndex is 1. Once the player has taken 50, m_selfState is set and the other two are
    // not, whatever is left.
    auto item = New<GetPacketItemData>(*packet);
    m_packets.Add(item);
    // Only the log is limited; the packet is already in m_packets. Of 12 that the player took
    // from, the first ten in the server's order get a line and all 12 stay in the list.
    if (!item->m_selfState || m_logList.Count() == mostLines) continue;
    m_logList.Add(Lang(
        767, {item->m_name, item->m_count_log, FamilyRedPacket::LookOf(item->m_type, item->m_itemId).name}));
  }
}

// --- Whether something waits.

bool FamilyRedpacketDataHelp::GetSysOpenState() const {
  return FamilyLevelUpDataMap::IsReached(FamilyFuncType::RedPacketCoin);
}

bool FamilyRedpacketDataHelp::SystemPanelRedPoint() const {
  // Closed packets have m_state unset too if the player has taken nothing, so the open flag has to
  // be tested as well.
  auto waits = [](const Ref<PacketItemData>& packet) { return packet->m_openFlag && !packet->m_state; };
  return m_systenPanelData && m_systenPanelData->m_packets.Find(waits);
}

bool FamilyRedpacketDataHelp::GetPanelRedPoint() const {
  auto waits = [](const Ref<GetPacketItemData>& packet) { return packet->m_click; };
  // The count starts at -1, so the point stays dark until the server has told both the packets and
  // the takes left, and goes dark again at 0.
  return m_getPanelData && m_getCountSurplus >= 1 && m_getPanelData->m_packets.Find(waits);
}

bool FamilyRedpacketDataHelp::GetSysRedPoint() const {
  // The page for sending is left out, which changes nothing while SendPanelRedPoint is always
  // false.
  return GetSysOpenState() && (SystemPanelRedPoint() || GetPanelRedPoint());
}

// Asks for both daily counts and all three lists, because the point for taking needs a count as
// well as a list.
void FamilyRedpacketDataHelp::RefreshSysInfo() {
  for (int what :
       {E_FamilyRedpacketUIRequest_personDailySend, E_FamilyRedpacketUIRequest_personDailyGet,
        E_FamilyRedpacketUIRequest_sys, E_FamilyRedpacketUIRequest_send, E_FamilyRedpacketUIRequest_get})
    FamilyRedPacket::Request(what);
}

void FamilyRedPacket::Request(int what) {
  VornCore::HandleGMCmd(Str("familyRedpacketData ", what));
}
// The words are parted by single spaces: 2 and 7 give "familyRedpacketOperate 2 7".
void FamilyRedPacket::Operate(int what, int which) {
  VornCore::HandleGMCmd(Str("familyRedpacketOperate ", what, " ", which));
}

PubMethod::IconLook FamilyRedPacket::LookOf(ERewardType type, int id) {
  // Wraps type and id as a reward, so a packet's contents get the same name and icon as that
  // reward has elsewhere.
  return PubMethod::GetIconNameAndAtlas(PlayerReward::Of(type, id));
}
