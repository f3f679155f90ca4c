// What the tower war's screens show, made of what the server has told.
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/HeroRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/FamilyWarTables.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarMyTeamInfoPanelUI.h"
#include "game/family/towerwar/fighting/FamilyWarTipsUI.h"
#include "game/native/Client.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Player.h"

using namespace GameClient;

// The towers are built on the first call and kept until OnSyncInfo drops them. In between,
// OnSyncFieldInfo and the answers about towers change these same objects, so callers see updates
// without asking again.
List<Ref<FamilyWarFightingTowerData>> FamilyWarSys::GetFamilyWarFightingTowerDataList() {
  if (m_familyWarFightingTowerDataList) return m_familyWarFightingTowerDataList;
  auto towers = m_familyWarFightingTowerDataList = m_familyWarFightingTowerDataList.New();
  if (!m_familyWarInfo || !m_familyWarInfo->towers_) return towers;
  // Each tower is given the war object itself, which is why OnSyncFieldInfo merges into that
  // object and doesn't replace it.
  for (const Ref<FamilyWarTowerBaseInfo>& summary : m_familyWarInfo->towers_)
    towers.Add(New<FamilyWarFightingTowerData>(summary, m_familyWarInfo));
  return towers;
}

List<Ref<FamilyWarFightingStageData>> FamilyWarSys::GetFamilyWarFightingStageDataList() {
  auto stages = List<Ref<FamilyWarFightingStageData>>::New();
  for (int stage = EFamilyWarStage_Prepare; stage <= EFamilyWarStage_Ending; ++stage) {
    auto row = New<FamilyWarFightingStageData>();
    row->name = StageName(stage);
    row->stage = static_cast<EFamilyWarStage>(stage);
    stages.Add(row);
  }
  // Without a war the rows still have their names and stages, but no times or marks.
  if (!m_familyWarInfo) return stages;
  const FamilyWarInfo& war = *m_familyWarInfo;
  // These are the borders between stages: each battle ends when the next begins, and the last one
  // when the ending does. Prepare is row 0, so row 1 runs from times[0] to times[1], and row 3
  // from times[2] to times[3].
  const std::int64_t times[] = {war.battle1_time_, war.battle2_time_, war.battle3_time_, war.ending_time_};
  for (int i = 0; i < stages.Count(); ++i) {
    auto row = stages[i];
    // A stage is checked once it is reached and stays so. During the second battle Prepare and
    // both battles are checked, but only the second is current.
    row->check = war.stage_ >= row->stage;
    row->cur = war.stage_ == row->stage;
    // The first and last stages have no pair of borders: for row 0 the index i - 1 would be -1,
    // and for the ending i would lie past the end of times.
    if (row->stage == EFamilyWarStage_Prepare || row->stage == EFamilyWarStage_Ending) continue;
    row->startTime = getDateTime(static_cast<double>(times[i - 1]));
    row->endTime = getDateTime(static_cast<double>(times[i]));
  }
  return stages;
}

List<Ref<FamilyWarFightingTeamData>> FamilyWarSys::GetMyTemaFamilyWarFightingTeamDataList() const {
  auto teams = List<Ref<FamilyWarFightingTeamData>>::New();
  // Before the troops are known the result is an empty list, not null, so callers can loop over it
  // at once.
  if (!m_familyWarMyTroopsInfo || !m_familyWarMyTroopsInfo->troops_) return teams;
  for (const auto& troop : m_familyWarMyTroopsInfo->troops_) teams.Add(New<FamilyWarFightingTeamData>(troop));
  return teams;
}

List<Ref<FamilyWarRecordItemData>> FamilyWarSys::GetFamilyWarRecordItemDataList() const {
  auto records = List<Ref<FamilyWarRecordItemData>>::New();
  auto player = game_client_->player_;
  // The player is needed too, because every record is made from the log together with the player
  // and the player's id.
  if (!m_familyWarMyBattLogsInfo || !m_familyWarMyBattLogsInfo->logs_ || !player) return records;
  for (const auto& log : m_familyWarMyBattLogsInfo->logs_)
    records.Add(New<FamilyWarRecordItemData>(log, player, getPlayerDBId()));
  return records;
}

// What the family bought, then what its towers add: those of one kind together.
List<Ref<FamilyWarFightingBuffInfo>> FamilyWarSys::GetFamilyWarFightingBuffDataList() const {
  auto infos = List<Ref<FamilyWarFightingBuffInfo>>::New();
  auto gains = m_familyWarInfo ? m_familyWarInfo->addition_ : nullptr;
  if (!gains) return infos;
  auto bought = VNLocalDataManager::GetLocalDataMap<FamilyWarBuffDataMap>();
  // If the table is absent, just this part is left out and the gains of the towers still follow.
  if (bought && gains->family_addition_) {
    for (auto [id, level] : gains->family_addition_) {
      // A level below 1 means that nothing was bought of this kind.
      if (level < 1) continue;
      auto row = bought->GetDataById(id);
      // The name comes from the local table by id alone, the amount from the native configuration
      // by id and level. If one is missing its text is empty, but the line is still listed.
      auto native = FamilyWarSystem::getFamilyWar_BuffConf(id, level);
      infos.Add(New<FamilyWarFightingBuffInfo>(
          row ? row->shortDesc : Text(""),
          native ? FamilyWarBuffDataMap::ValueText(id, native->BuffCrease) : Text("")));
    }
  }
  auto ofTowers = VNLocalDataManager::GetLocalDataMap<FamilyWarFightingBuffDataMap>();
  if (!ofTowers || !gains->tower_addition_) return infos;
  struct Sum {
    Text name;
    float value = 0;
  };
  // The sums are kept by type and start at 0, with the name of the first row of that type. Two
  // towers that give 5 and 3 of one type make a single line for 8.
  auto sums = Map<int, Sum>::New();
  for (int id : gains->tower_addition_) {
    auto row = ofTowers->GetDataById(id);
    if (!row) continue;
    if (!sums.Contains(row->type)) sums.Add(row->type, {row->desc});
    sums[row->type].value += row->value;
  }
  for (const Sum& sum : sums.Values())
    infos.Add(New<FamilyWarFightingBuffInfo>(sum.name, PercentText(sum.value)));
  return infos;
}

// --- Heroes.

Map<int, Ref<GameCard>> FamilyWarSys::GetLeftCards() const {
  auto heroes = game_client_->card_bag_->GetActivedCards();
  if (m_familyWarMyCardsInfo && m_familyWarMyCardsInfo->cards_) {
    for (const auto& card : m_familyWarMyCardsInfo->cards_) {
      if (card->is_stationed_ != 1) continue;
      // The server's id may differ from the one the bag uses as its key. Remove tells whether the
      // id was there, and if not, the hero's origin id is tried.
      if (!heroes.Remove(card->card_sid_)) heroes.Remove(ClientImport::getOriginCardSid(card->card_sid_));
    }
  }
  for (int sid : heroes.Keys()) {
    auto hero = heroes[sid]->game_card_;
    // The limits themselves are enough: with 30 and 5, a hero of level 30 and rank 5 stays, while
    // level 29 or rank 4 is left out.
    if (hero->card_level_ < cardLevelLimit || hero->card_official_rank_ < cardRankLimit) heroes.Remove(sid);
  }
  return heroes;
}

float FamilyWarSys::GetCardHp(int cardId) const {
  // A hero the server has told nothing about counts as unhurt, here and at the end.
  if (!m_familyWarMyCardsInfo || !m_familyWarMyCardsInfo->cards_) return 1;
  // The same hero may be listed under its origin or its talent id, so either one matches,
  // whichever of them the caller passes.
  int origin = ClientImport::getOriginCardSid(cardId), talent = ClientImport::getTalentCardSid(cardId);
  auto card = m_familyWarMyCardsInfo->cards_.Find([=](const Ref<FamilyWarMyCardInfo>& one) {
    return one && (one->card_sid_ == origin || one->card_sid_ == talent);
  });
  return card ? card->hp_percent_ : 1;
}

// --- The two families.

bool FamilyWarSys::LeftIsMine() const {
  auto own = game_client_->family_player_;
  // A player without a family is shown the war as if the left side were theirs. With a family but
  // no war yet the answer is false.
  return !own || (m_familyWarInfo && own->family_id_ == m_familyWarInfo->family_id_1_);
}

int FamilyWarSys::CalculateTowerNum(std::int64_t familyId) const {
  if (!m_familyWarInfo || !m_familyWarInfo->towers_) return 0;
  return m_familyWarInfo->towers_
      .FindAll([=](const Ref<FamilyWarTowerBaseInfo>& tower) { return tower->owner_family_id_ == familyId; })
      .Count();
}

Ref<FamilyWarFamilyScoreData> FamilyWarSys::ScoreOf(bool first) const {
  auto data = New<FamilyWarFamilyScoreData>();
  if (!m_familyWarInfo) return data;
  const FamilyWarInfo& war = *m_familyWarInfo;
  std::int64_t family = first ? war.family_id_1_ : war.family_id_2_;
  data->familyName = first ? war.family_name_1_ : war.family_name_2_;
  data->score = first ? war.family_score_1_ : war.family_score_2_;
  data->towerNum = CalculateTowerNum(family);
  // Own is the first family if the left is mine, and the second if it isn't, so exactly one of the
  // two scores is marked.
  data->isOwn = LeftIsMine() == first;
  // Below 1 there is no winner yet and the result keeps its default. If family 7 has won, its
  // score says Win and the other one Lose.
  if (war.win_family_id_ >= 1)
    data->result = war.win_family_id_ == family ? EFamilyWarFightResult::Win : EFamilyWarFightResult::Lose;
  return data;
}
