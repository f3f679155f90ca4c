/*
 * Turns the server's records of towers and troops into what the fighting screens read: who holds a
 * tower, how full it is, and whether and when it may be attacked. A tower joins its config row
 * with the server's summary when it is made. Its troops come later through SetTowerServerData,
 * which also writes the newer owner and counts back into the summary. Owner and counts are read
 * from that summary at each call, so they follow the latest data; without it they are None and 0.
 */
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"

#include "abi/EnumNames.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/HeroRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/towerwar/FamilyWarTables.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using Belong = EFamilyWarFightingTowerBelong;

// --- Troops.

FamilyWarFightingTeamData::FamilyWarFightingTeamData(Ref<FamilyWarTroopInfo> troop)
    : m_familyWarTroop(troop) {
  // Without a troop the fields keep their defaults; playerDbid stays 0, so isEmpty() holds.
  if (!troop) return;
  playerName = TextLayout::Literal(troop->player_name_);
  fightNum = troop->player_fight_;
  troopId = troop->troop_id_;
  towerId = troop->tower_id_;
  playerDbid = troop->player_id_;
  if (auto row = FamilyWarSystem::getFamilyWarTowerConf(towerId)) towerName = row->tower_name_;
  // With defence_cd_ at 0 the end time stays at its default, long past, and canChallenge() holds
  // at once.
  if (troop->defence_cd_ >= 1) challengeCDEndTime = getDateTime(static_cast<double>(troop->defence_cd_));
  if (!troop->cards_) return;
  for (const Ref<FamilyWarCardInfo>& card : troop->cards_) {
    auto row = getCardData(card->card_sid_);
    auto head = New<FormationHeroInListData>();
    // Added before the row is checked, so that positions stay in step with cards_: if the second
    // of three cards has no row, its head stays bare and the third is still at index 2.
    m_formationHeroInfoDataList.Add(head);
    if (!row) continue;  // the place of one who has fallen
    head->m_cardData = PubMethod::InTeamOf(
        troop->player_name_, PubMethod::GetNormalCardHeadData(row, card->star_, card->rank_, card->level_));
    head->healthPercent = card->hp_percent_;
    head->cardLevel = card->level_;
    head->attriStr = NameOf(static_cast<ECardArrtibuteType>(row->attribute_id_));
    head->hero = New<FormationHero>();
    head->hero->isDead = head->healthPercent <= 0;
  }
}

bool FamilyWarFightingTeamData::canChallenge() const {
  return server_time() > challengeCDEndTime;
}
Text FamilyWarFightingTeamData::challengeCDEndTimeStr() const {
  TimeSpan left = challengeCDEndTime - server_time();
  return PubMethod::Span(static_cast<std::int64_t>(left.TotalSeconds()));
}
bool FamilyWarFightingTeamData::isMyself() const {
  return playerDbid == getPlayerDBId();
}

// --- Towers.

FamilyWarFightingTowerData::FamilyWarFightingTowerData(Ref<FamilyWarTowerBaseInfo> summary,
                                                       Ref<FamilyWarInfo> war)
    : m_familyWarInfo(war), m_towerServerBaseData(summary) {
  if (!summary) return;
  m_towerConf = FamilyWarSystem::getFamilyWarTowerConf(summary->tower_id_);
  // The config row is fetched before this return, so id, name and score work even without the
  // war's data; only the opening time is then left at its default.
  if (!war || !m_towerConf) return;
  std::int64_t opens = 0;
  if (m_towerConf->stage_id_ == EFamilyWarStage_Battle_1) opens = war->battle1_time_;
  if (m_towerConf->stage_id_ == EFamilyWarStage_Battle_2) opens = war->battle2_time_;
  if (m_towerConf->stage_id_ == EFamilyWarStage_Battle_3) opens = war->battle3_time_;
  // A tower of another stage, or a battle whose time is 0, keeps the default and waits only for
  // its stage.
  if (opens) m_challengeCDEndTime = getDateTime(static_cast<double>(opens));
}

int FamilyWarFightingTowerData::id() const {
  return m_towerConf ? m_towerConf->tower_id_ : 0;
}
Text FamilyWarFightingTowerData::name() const {
  return m_towerConf ? m_towerConf->tower_name_ : "";
}
Text FamilyWarFightingTowerData::scenePosName() const {
  return m_towerConf ? m_towerConf->tower_scene_pos_name_ : "";
}
int FamilyWarFightingTowerData::nodeId() const {
  return m_towerConf ? m_towerConf->node_id_ : 0;
}
int FamilyWarFightingTowerData::scorePerMinute() const {
  return m_towerConf ? m_towerConf->score_add_ : 0;
}
bool FamilyWarFightingTowerData::isBuff() const {
  return m_towerConf && (m_towerConf->prop_buff_ >= 1 || m_towerConf->env_skill_ > 0);
}
int FamilyWarFightingTowerData::maxTeamCount() const {
  return m_towerServerBaseData ? m_towerServerBaseData->max_troop_count_ : 0;
}
int FamilyWarFightingTowerData::curTeamCount() const {
  return m_towerServerBaseData ? m_towerServerBaseData->troop_count_ : 0;
}

Text FamilyWarFightingTowerData::scorePerMinuteStr() const {
  if (!isBuff()) return Str(scorePerMinute(), Lang(973));  // "points a minute (behind a number)"
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyWarFightingBuffDataMap>();
  // isBuff() was true, so m_towerConf is set here. A prop_buff_ without a row gives an empty text.
  auto row = table ? table->GetDataById(m_towerConf->prop_buff_) : nullptr;
  return row ? Str(row->desc, PercentText(row->value)) : Text("");
}

Belong FamilyWarFightingTowerData::belong() const {
  auto own = game_client_->family_player_;
  // To a player without a family every tower is None, even one that somebody holds.
  if (!m_towerServerBaseData || !own || m_towerServerBaseData->owner_family_id_ <= 0) return Belong::None;
  return m_towerServerBaseData->owner_family_id_ == own->family_id_ ? Belong::MyTeam : Belong::EnemyTeam;
}

bool FamilyWarFightingTowerData::canChallenge() const {
  // Comes first because a family's own tower is open to it whatever the stage or the hour.
  if (belong() == Belong::MyTeam) return true;
  // Stage and clock must both allow it. A tower that opens at 20:00 still refuses at 20:00:00
  // sharp, as the comparison below is strict.
  if (!m_familyWarInfo || !m_towerConf || m_familyWarInfo->stage_ < m_towerConf->stage_id_) return false;
  return server_time() > m_challengeCDEndTime;
}

Text FamilyWarFightingTowerData::challengeCDEndTimeStr() const {
  TimeSpan left = m_challengeCDEndTime - server_time();
  return PubMethod::Span(static_cast<std::int64_t>(left.TotalSeconds()));
}

bool FamilyWarFightingTowerData::IsAi() const {
  // The first troop speaks for the whole tower; the answer is false until the troops have come.
  return m_teamDataList && m_teamDataList.Count() && m_teamDataList[0]->playerDbid < 0;
}

void FamilyWarFightingTowerData::SetTowerServerData(Ref<FamilyWarTowerInfo> detail) {
  m_towerServerData = detail;
  if (!detail) return;
  // Details without a troop list leave the old troops in place.
  if (detail->troops_) {
    m_teamDataList = Teams::New();
    for (const Ref<FamilyWarTroopInfo>& troop : detail->troops_)
      m_teamDataList.Add(New<FamilyWarFightingTeamData>(troop));
  }
  // belong() and the team counts read the summary, so the newer state has to be copied there, or
  // they would go on telling the old owner.
  if (!m_towerServerBaseData) return;
  m_towerServerBaseData->owner_family_id_ = detail->owner_family_id_;
  m_towerServerBaseData->troop_count_ = detail->troop_count_;
  m_towerServerBaseData->max_troop_count_ = detail->max_troop_count_;
}

// Puts a new team in the place of the one with the same troop_id_; a troop whose id is not in the
// list is not added.
void FamilyWarFightingTowerData::RefreshTowerTroopServerData(const Ref<FamilyWarTroopInfo>& troop) {
  if (!m_teamDataList || !troop) return;
  for (int i = 0; i < m_teamDataList.Count(); ++i) {
    if (m_teamDataList[i]->troopId == troop->troop_id_)
      m_teamDataList[i] = New<FamilyWarFightingTeamData>(troop);
  }
}

Text FamilyWarFightingStageData::desc() const {
  // These two show their name alone; a stage X from 20:00 to 20:30 gives "X(20:00～20:30)".
  if (stage == EFamilyWarStage_Prepare || stage == EFamilyWarStage_Ending) return name;
  return Str(name, "(", startTime.ToText("HH:mm"), "～", endTime.ToText("HH:mm"), ")");
}
