// Messages of the families' tower war.
#include "abi/FamilyEnums.h"
#include "abi/FamilyWarRecords.h"
#include "abi/MessageCodes.h"
#include "game/native/callbacks/messages/Messages.h"
#include "game/native/events/FamilyEvents.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

// The state of the battlefield, for both records that have it.
template <class Info>
void Battlefield(MessageReader& message, Info& info) {
  // The reader skips maps inside records, so this one is read by hand: a count, then pairs of
  // family and addition.
  for (int left = message.Next<int>(); left > 0; --left) {
    // The key gets its own statement because the order of two reads among the arguments of Add
    // would be open.
    int family = message.Next<int>();
    info.addition_->family_addition_.Add(family, message.Next<int>());
  }
  message.Fill(info.addition_->tower_addition_, info.towers_, info.family_score_1_, info.family_score_2_);
  message.Fill(info.my_score_, info.my_relive_count_, info.game_over_, info.win_family_id_);
  // The top three are in the message only once the game is over. Reading them earlier would run
  // past what was sent.
  if (info.game_over_ != 0) message.Fill(info.top3_);
}

// The message grows with the stage. Outside Prewar to Ending it is the stage alone, in Prewar the
// rank is added, and in the later stages also the families, the times and the battlefield. Fields
// that weren't sent keep the values they have in a new record.
Ref<FamilyWarInfo> War(MessageReader& message) {
  auto info = New<FamilyWarInfo>();
  message.Fill(info->stage_);
  if (info->stage_ < EFamilyWarStage_Prewar || info->stage_ > EFamilyWarStage_Ending) return info;
  message.Fill(info->cur_rank_);
  if (info->stage_ == EFamilyWarStage_Prewar) return info;
  message.Fill(info->family_id_1_, info->family_id_2_, info->family_name_1_, info->family_name_2_);
  message.Fill(info->battle1_time_, info->battle2_time_, info->battle3_time_, info->ending_time_);
  Battlefield(message, *info);
  return info;
}

Ref<FamilyWarFieldInfo> WarField(MessageReader& message) {
  auto info = New<FamilyWarFieldInfo>();
  message.Fill(info->stage_);
  // Unlike in War, the battlefield follows at any stage, so the stage isn't checked.
  Battlefield(message, *info);
  return info;
}

// Reads a troop wherever one occurs: alone after stationing, in the lists of Tower and MyTroops,
// and as the defender in Attack. The player's fight isn't in the message but is summed from the
// cards.
Ref<FamilyWarTroopInfo> Troop(MessageReader& message) {
  auto troop = New<FamilyWarTroopInfo>();
  message.Fill(troop->troop_id_, troop->tower_id_, troop->player_id_, troop->player_name_, troop->defence_cd_,
               troop->cards_);
  unsigned fight = 0;  // the sum may wrap
  for (auto card : troop->cards_) fight += card->fight_ability_;
  // Unsigned sums wrap where signed ones would be undefined. Two cards of 2000000000 give
  // 4000000000, which becomes -294967296 as an int.
  troop->player_fight_ = static_cast<int>(fight);
  return troop;
}

Ref<FamilyWarTowerInfo> Tower(MessageReader& message) {
  auto tower = New<FamilyWarTowerInfo>();
  message.Fill(tower->tower_id_, tower->owner_family_id_, tower->troop_count_, tower->max_troop_count_);
  // The list has a count of its own, and that one decides how many troops are read, not
  // troop_count_.
  tower->troops_ = message.NextList(Troop);
  return tower;
}

Ref<FamilyWarAttackInfo> Attack(MessageReader& message) {
  auto attack = New<FamilyWarAttackInfo>();
  message.Fill(attack->my_score_, attack->tower_base_info_);
  // Goes through Troop, not Fill, so that the defender's fight is summed too. It lies between the
  // tower and the log and must be read there.
  attack->defence_troop_info_ = Troop(message);
  message.Fill(attack->batt_log_);
  return attack;
}

Ref<FamilyWarMyTroopsInfo> MyTroops(MessageReader& message) {
  auto mine = New<FamilyWarMyTroopsInfo>();
  mine->troops_ = message.NextList(Troop);
  return mine;
}

// A record follows only on success.
template <const auto& event, auto* record>
void AnswersWith(MessageReader& message) {
  auto result = message.Next<EFamilyWarErrorCode>();
  // The record is read only in the branch for OK. After an error its bytes aren't touched, and
  // handlers get null, not an empty record.
  event(result, result == EFamilyWarErrorCode_OK ? record(message) : nullptr);
}

// --- Rankings show the looks of the first.

template <class Entry>
void Looks(MessageReader& message, Entry& entry) {
  message.Fill(entry.tFashionID, entry.tWingID, entry.tHairID, entry.tHairColor, entry.tBodyID,
               entry.tBodyColor, entry.tProfession, entry.tWeaponLevel);
}

void LivenessRanks(MessageReader& message) {
  int result, mine, current, rank;
  message.Fill(result, mine, current, rank);
  handleFamilyWar_ToplistGet(result, mine, current, rank, message.NextList([](MessageReader& message) {
    auto entry = New<LivenessToplistDetail>();
    message.Fill(entry->tCurRank, entry->ArmyName, entry->tCurLiveness);
    // The entry's own rank decides here, not its place in the list: looks follow only where the
    // rank is 0.
    if (entry->tCurRank == 0) Looks(message, *entry);
    return entry;
  }));
}

void WarRanks(MessageReader& message) {
  // The lambda holds read by reference, so it counts the entries across calls.
  int result, index, rank, value, read = 0;
  message.Fill(result, index, rank, value);
  handleFamilyWar_WarListGet(result, index, rank, value, message.NextList([&](MessageReader& message) {
    constexpr int shown = 3;
    auto entry = New<WarToplistDetail>();
    message.Fill(entry->tCurRank, entry->PlayerName, entry->tArmyName, entry->tCurValue);
    // Here the place in the list decides, not the rank sent: entries 0, 1 and 2 have looks, the
    // fourth has none. This must agree with the sender, or every later entry is read from the
    // wrong place.
    if (read++ < shown) Looks(message, *entry);
    return entry;
  }));
}

void LivenessBuffs(MessageReader& message) {
  // Four values without a count come after the result, even if it is a failure, and then one more
  // int that the event gets separately.
  int result = message.Next<int>();
  auto values = List<int>::New();
  while (values.Count() < 4) values.Add(message.Next<int>());
  handleFamilyWar_LivenessBuffData(result, values, message.Next<int>());
}

}  // namespace

// Only handleFamilyWarMessage searches this table, so its codes may equal those of the other
// tables. AnswersWith serves events with one record that is put together here, Answers those whose
// arguments the reader can read by itself.
MessageKinds FamilyWarMessages() {
  static const MessageKind kinds[] = {
      {TowerWarMessage::SyncInfo, AnswersWith<handleFamilyWarSyncInfo, War>},
      {TowerWarMessage::SyncFieldInfo, AnswersWith<handleFamilyWarSyncFieldInfo, WarField>},
      {TowerWarMessage::GetTowerInfo, AnswersWith<handleFamilyWarGetTowerInfo, Tower>},
      {TowerWarMessage::StationTower, AnswersWith<handleFamilyWarStationTower, Troop>},
      {TowerWarMessage::AttackTower, AnswersWith<handleFamilyWarAttackTower, Attack>},
      {TowerWarMessage::GetMyTroops, AnswersWith<handleFamilyWarGetMyTroops, MyTroops>},
      {TowerWarMessage::GetMyCards, Answers<handleFamilyWarGetMyCards>},
      {TowerWarMessage::ReliveHeroes, Answers<handleFamilyWarRelive>},
      {TowerWarMessage::GetMyBattleLogs, Answers<handleFamilyWarGetMyBattLogs>},
      {TowerWarMessage::LivenessRanks, LivenessRanks},
      {TowerWarMessage::WarRanks, WarRanks},
      {TowerWarMessage::Buffs, LivenessBuffs},
      {TowerWarMessage::Bought, Raises<handleFamilyWar_LivenessPurchase>},
      {TowerWarMessage::Opened, Raises<handleFamilyWar_LivenessTreasure>},
      {TowerWarMessage::Exchanged, Raises<handleFamilyWar_TransRsp>}};
  return kinds;
}
