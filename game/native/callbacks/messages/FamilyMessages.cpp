// Messages of the family's red packets, fishing, and single values.
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/MessageCodes.h"
#include "game/native/callbacks/messages/Messages.h"
#include "game/native/config/FamilyData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/MiniGameEvents.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

// Rank in the event when the message brought none. Ranks and PacketRanks start from it, so a
// failed result goes out with rank -1, numbers of 0 and an empty list.
constexpr int noRank = -1;

// --- Rankings.

void RankedPlayer(MessageReader& message, FamilyRedpacketRankPlayer& player) {
  // The looks close the entry in both rankings, so RankItem and PacketRankItem call this after
  // their own fields. Fill reads from left to right, so the order of the arguments is the order in
  // the message.
  message.Fill(player.player_name_, player.level_, player.player_vip_level_, player.player_fight_,
               player.player_profession_, player.head_icon_id_);
  message.Fill(player.hair_id_, player.hair_color_, player.body_id_, player.body_color_, player.fashion_id_,
               player.wing_id_);
}
Ref<FamilyRedpacketRankItem> RankItem(MessageReader& message) {
  auto item = New<FamilyRedpacketRankItem>();
  message.Fill(item->playerId, item->rankCnt, item->rankValue);
  RankedPlayer(message, *item);
  return item;
}
Ref<FamilySinglePackRankItem> PacketRankItem(MessageReader& message) {
  auto item = New<FamilySinglePackRankItem>();
  message.Fill(item->m_playerID, item->m_packetMoney);
  RankedPlayer(message, *item);
  return item;
}

// Shared by the rankings for sending and for getting. After any result but
// E_FamilyRedpacketDataErrCode_None nothing more is read, and the event still goes out, with the
// starting values.
template <const auto& event>
void Ranks(MessageReader& message) {
  int result = message.Next<int>(), rank = noRank, count = 0, value = 0;
  auto list = List<Ref<FamilyRedpacketRankItem>>::New();
  if (result == E_FamilyRedpacketDataErrCode_None) {
    message.Fill(rank, count, value);
    list = message.NextList(RankItem);
  }
  event(result, rank, count, value, list);
}

// Told holds what the caller has read between the result and the rank, and the event gets it in
// that place: one int for SystemPacketRanks, nothing for PersonPacketRanks.
template <class... Told>
void PacketRanks(MessageReader& message, const auto& event, int result, Told... told) {
  int rank = noRank, money = 0;
  auto list = List<Ref<FamilySinglePackRankItem>>::New();
  if (result == E_FamilyRedpacketDataErrCode_None) {
    message.Fill(rank, money);
    list = message.NextList(PacketRankItem);
  }
  event(result, told..., rank, money, list);
}
void SystemPacketRanks(MessageReader& message) {
  // The result needs a statement of its own: C++ leaves the order of evaluating arguments open, so
  // two reads in one call could swap. The int after it is read even when the result is a failure.
  int result = message.Next<int>();
  PacketRanks(message, handleFamilyRedpacketSingleSysRank, result, message.Next<int>());
}
void PersonPacketRanks(MessageReader& message) {
  PacketRanks(message, handleFamilyRedpacketSinglePersonRank, message.Next<int>());
}

// --- Packets.

Ref<FamilyRedpacketPersonItem> PersonItem(MessageReader& message) {
  auto item = New<FamilyRedpacketPersonItem>();
  message.Fill(item->m_guid, item->m_packetType, item->m_index, item->m_priceType, item->m_priceCnt);
  message.Fill(item->m_moneyType, item->m_moneyId, item->m_totalMoney, item->m_totalCnt, item->m_vipLvl);
  // The text is dropped, but it has to be read: otherwise its bytes would be taken for the rewards
  // that follow.
  message.ReadText();  // in the server's language
  // The lookup needs m_guid, so it can only come after the first Fill.
  item->m_name = getPersonPacketNameById(item->m_guid);
  message.Fill(item->m_rewards);
  return item;
}

// Sorts one flat list of packets by type and keys the states by type as well. On a failure both
// maps go out empty, not null.
void PacketsToSend(MessageReader& message) {
  auto byType = Map<int, List<Ref<FamilyRedpacketPersonItem>>>::New();
  auto states = Map<int, Ref<FamilyPersonPacketState>>::New();
  int result = message.Next<int>();
  if (result == E_FamilyRedpacketDataErrCode_None) {
    for (auto item : message.NextList(PersonItem)) {
      // Packets of one type share a list in the order of the message: types 1, 2, 1 end as two
      // packets under 1 and one under 2.
      byType.At(item->m_packetType).Add(item);
    }
    for (auto state : message.Next<List<Ref<FamilyPersonPacketState>>>()) states.Add(state->packType, state);
  }
  handleFamilyRedpacketSendPerson(result, byType, states);
}

// On a failure the event gets an empty reward but a null packet, so handlers must look at the
// result before they touch the packet.
void OpenedSystemPacket(MessageReader& message) {
  int result = message.Next<int>();
  if (result != E_FamilyRedpacketDataErrCode_None)
    return handleFamilyRedpacketGetSysPack(result, New<PlayerReward>(), nullptr);
  // The reward lies ahead of the packet in the message, with its type before its id, so it has to
  // be read first.
  auto money = TypeIdCount<int, int>(message);
  auto packet = New<FamilyRedpacketSystemItem>();
  message.Fill(packet->m_packetType, packet->m_totalMoney, packet->m_totalCnt, packet->m_moneyType,
               packet->m_moneyId);
  message.Fill(packet->m_leftMoney, packet->m_leftCnt, packet->m_playerRewarded, packet->m_maxPlayerName);
  handleFamilyRedpacketGetSysPack(result, money, packet);
}

// Differs from the system packet by the count between the result and the money. A failure gives a
// count of 0, an empty reward and a null record.
void OpenedPersonPacket(MessageReader& message) {
  int result = message.Next<int>();
  if (result != E_FamilyRedpacketDataErrCode_None)
    return handleFamilyRedpacketGetPersonPack(result, 0, New<PlayerReward>(), nullptr);
  int count = message.Next<int>();
  auto money = TypeIdCount<int, int>(message);
  // Count and money are already read, which leaves a single read among the arguments, so their
  // order of evaluation doesn't matter.
  handleFamilyRedpacketGetPersonPack(result, count, money, message.Next<Ref<FamilyPersonRedpacketData>>());
}

void RedPackets(MessageReader& message) {
  // The first int says which request is answered, and the rest of the message has the form of that
  // answer. A number without a case raises no event.
  switch (message.Next<int>()) {
    case E_FamilyRedpacketUIRequest_sys:
      return Answers<handleFamilyRedpacketSysData>(message);
    case E_FamilyRedpacketUIRequest_send:
      return PacketsToSend(message);
    case E_FamilyRedpacketUIRequest_get:
      return Answers<handleFamilyPersonRedpacketData>(message);
    case E_FamilyRedpacketUIRequest_personDailySend:
      return Answers<handleFamilyRedpacketPersonDailySend>(message);
    case E_FamilyRedpacketUIRequest_personDailyGet:
      return Answers<handleFamilyRedpacketPersonDailyGet>(message);
    case E_FamilyRedpacketUIRequest_viewSendRank:
      return Ranks<handleFamilyRedpacketSendRank>(message);
    case E_FamilyRedpacketUIRequest_viewGetRank:
      return Ranks<handleFamilyRedpacketGetRank>(message);
  }
}

// --- Others.

void FishPond(MessageReader& message) {
  // Ten ints come in, eight go out. The guide moves from second in the message to seventh in the
  // event, and coins and diamonds are read but not passed on, so Raises doesn't fit here.
  int vitality, guide, refreshCost, upperBound, possessBound, vitalityCost, rodCost, freeRods, coins,
      diamonds;
  message.Fill(vitality, guide, refreshCost, upperBound, possessBound, vitalityCost, rodCost, freeRods, coins,
               diamonds);
  handleFishPondConfiginfo(vitality, refreshCost, upperBound, possessBound, vitalityCost, rodCost, guide,
                           freeRods);
}

void FiveCatches(MessageReader& message) {
  int result, type, refreshes, error;
  message.Fill(result, type, refreshes, error);
  // The message gives no count: five rewards follow whatever the result is, each an int id, a type
  // in one byte and a float, 9 bytes together and 45 in all.
  auto rewards = List<Ref<PlayerReward>>::New();
  while (rewards.Count() < 5) rewards.Add(IdTypeCount<std::uint8_t, float>(message));
  handleFishingRodInfoOneKey(result, type, refreshes, error, rewards);
}

void VigourGifts(MessageReader& message) {
  // The elements are bare 64-bit numbers behind a 32-bit count, so a list of two takes 4 + 16
  // bytes.
  handleFishPondVitalityPresent(
      message.NextList([](MessageReader& one) { return one.Next<std::int64_t>(); }));
}

void FashionWear(MessageReader& message) {
  // The middle int is read only to get to the error behind it. Raises would need an event with
  // three arguments.
  int fashion, unused, error;
  message.Fill(fashion, unused, error);
  handleGeneralFashionWear(fashion, error);
}

}  // namespace

// Receive searches this table after those of activities, lotteries and social messages and stops
// at the first match, so a code that one of them already has would never get here.
MessageKinds FamilyMessages() {
  static const MessageKind kinds[] = {
      {MessageCode::FishPond, FishPond},
      {MessageCode::FishingRod, Raises<handleFishingRodInfo>},
      {MessageCode::Catch, Raises<handleFishingRewards>},
      {MessageCode::FishingVigour, Raises<handleBuyFishPondVitality>},
      {MessageCode::FiveCatches, FiveCatches},
      {MessageCode::VigourGifts, VigourGifts},
      {MessageCode::RedPackets, RedPackets},
      {MessageCode::FamilyPacketOpened, OpenedSystemPacket},
      {MessageCode::FamilyPacketShares, SystemPacketRanks},
      {MessageCode::RedPacketSent, Answers<handleFamilyRedpacketSendPack>},
      {MessageCode::MemberPacketOpened, OpenedPersonPacket},
      {MessageCode::MemberPacketShares, PersonPacketRanks},
      {MessageCode::RedPacketsChanged, Raises<handleFamilyRedpacketSysRefresh>},
      {MessageCode::TooFewDiamonds, Raises<handleNotEnoughDiamond>},
      {MessageCode::OutfitAwakened, Raises<handleGeneralFashionAwake>},
      {MessageCode::OutfitWorn, FashionWear},
      {MessageCode::OutfitSkills, Raises<handleGeneralFashionSkill>},
      {MessageCode::PetPieces, Raises<handleChangePetFragment>}};
  // The result is a span, which only points at the array. The array must stay static, or the span
  // would outlive it.
  return kinds;
}
