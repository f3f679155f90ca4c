/*
 * Copies the native rows for levels, titles and teams into lists when the instance is built, then
 * answers look-ups from those lists by walking through them. The three Read functions each turn
 * one native row into one object, and ReadRows runs them over the ids. The questions about
 * progress compare a general's stage, level and loyalty with limits found in the level list. The
 * order of that list matters: GetMaxInfo takes its last row for the end of the road, and
 * GetNextInfoById uses an id as a position.
 */
#include "game/heroes/generals/GeneralInitData.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PveRecords.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PveData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/VNPropIconDataMap.h"

using namespace GameClient;

namespace {

// The last that fits, or an empty one.
template <class Row, class Test>
Ref<Row> LastOf(const List<Ref<Row>>& rows, Test test) {
  // Begins with a blank row, so callers can read fields of the result without a null check. The
  // loop doesn't stop at a match, so of two fitting rows the later one wins.
  auto found = New<Row>();
  for (auto row : rows) {
    if (test(*row)) found = row;
  }
  return found;
}

template <class Row, class Read>
void ReadRows(int count, const List<Ref<Row>>& rows, Read read) {
  // Ids count from 1, not 0. A missing id is skipped and leaves no gap in the list, so a row with
  // id n stands at index n - 1 only while no id before it is missing.
  for (int id = 1; id <= count; ++id) {
    if (auto row = read(id)) rows.Add(row);
  }
}

Ref<::GeneralLevelData> ReadLevel(int id) {
  auto row = getLoyalLevelData(id);
  if (!row) return nullptr;
  auto level = New<::GeneralLevelData>();
  level->id = row->m_nID;
// The native row and the copy use the same field names, so a field added here must bear one name
// in both.
#define SAME(field) level->field = row->field
  SAME(stage), SAME(level), SAME(loyalty), SAME(speed), SAME(allspeed), SAME(hp), SAME(phyAttack);
  SAME(magAttack), SAME(phyDefence), SAME(magDefence), SAME(crit), SAME(hit), SAME(dodge);
#undef SAME
  return level;
}

Ref<GeneralLoyalData> ReadStage(int id) {
  auto row = getLoyalData(id);
  if (!row) return nullptr;
  auto stage = New<GeneralLoyalData>();
  stage->id = row->m_nStage;
  stage->male = row->male;
  stage->famale = row->famale;
  for (auto item : row->items) {
    // Slots with a negative type are left out, so a stage can have fewer rewards than the native
    // row has slots.
    if (item->m_nType < 0) continue;
    stage->items.Add(PlayerReward::Of(item->m_nType, item->m_nItem, item->m_nNo));
  }
  return stage;
}

Ref<GeneralTeamData> ReadTeam(int id) {
  auto row = getLoyalTeamData(id);
  if (!row) return nullptr;
  auto team = New<GeneralTeamData>();
#define SAME(field) team->field = row->field
  SAME(groupId), SAME(teamId), SAME(teamName), SAME(genrralId1), SAME(genrralId2), SAME(genrralId3);
  SAME(foodId1), SAME(foodId2), SAME(foodId3), SAME(foodIcon1), SAME(foodIcon2), SAME(foodIcon3);
#undef SAME
  return team;
}

}  // namespace

bool GeneralTeamData::Has(int general) const {
  return genrralId1 == general || genrralId2 == general || genrralId3 == general;
}

bool GeneralTeamData::HaveGift() const {
  for (int food : {foodId1, foodId2, foodId3}) {
    if (game_client_->item_bag_->getItemCount(food) > 0) return true;
  }
  return false;
}

Ref<GeneralInitData> GeneralInitData::GetInstance() {
  return TheLasting<GeneralInitData>();
}

GeneralInitData::GeneralInitData() {
  ReadRows(getLoyalLevelDataCount(), m_levelList, &ReadLevel);
  ReadRows(getLoyalDataCount(), m_loyalList, &ReadStage);
  ReadRows(GetTeamCount(), m_teamList, &ReadTeam);
}

// --- The player's generals.

int GeneralInitData::IdOf(int cardSid) {
  constexpr int lastLord = 1993;
  // The sids 1990 to 1993 all stand for the player's own hero: 1992 gives 1990, while 1994 stays
  // 1994. States and teams are looked up by the result, so a card's sid has to pass through here
  // first.
  return cardSid >= lord && cardSid <= lastLord ? lord : cardSid;
}

Ref<General> GeneralInitData::StateOf(int general) {
  return game_client_->general_sys_->GetGenInfo(general);
}

bool GeneralInitData::IsFinal(int stage, int loyalty, int level) const {
  int lastStage = 0, lastLoyalty = 0;
  int lastLevel = GetMaxInfo(lastStage, lastLoyalty);
  // All three must be reached: on the last level a general isn't final until his loyalty fills it
  // as well. The level has to match exactly, while stage and loyalty may lie above the limit.
  return stage >= lastStage && loyalty >= lastLoyalty && level == lastLevel;
}

bool GeneralInitData::IsFull(const General& general) const {
  int loyalty = 0;
  // Measures him against the highest level of his own stage, not of the whole table, so being full
  // means ready for promotion or at the very end. Callers tell the two apart with IsFinal.
  int level = GetMaxLvByStage(general.m_ucStage, loyalty);
  return general.m_ucLevel >= level && general.m_ucCurLoyal >= loyalty;
}

bool GeneralInitData::TakesGifts(const General& general) const {
  int lastStage = 0, lastLoyalty = 0;
  int lastLevel = GetMaxInfo(lastStage, lastLoyalty);
  // Unlike IsFinal this doesn't look at loyalty: reaching the last level is enough to end the
  // giving.
  return lastStage >= general.m_ucStage && general.m_ucLevel < lastLevel;
}

// --- Levels and titles.

Ref<::GeneralLevelData> GeneralInitData::GetLevelDataByStageAndLevel(int stage, int level) const {
  // Both keys are needed, since GetMaxLvByStage relies on a stage having several levels.
  return LastOf(m_levelList, [=](auto& row) { return row.stage == stage && row.level == level; });
}

int GeneralInitData::GetMaxInfo(int& stage, int& loyalty) const {
  // No search is made, so the table must end with its highest stage and level. An empty table
  // gives zeros through the blank row.
  auto last = m_levelList.Count() ? m_levelList.Last() : New<::GeneralLevelData>();
  stage = last->stage;
  loyalty = last->loyalty;
  return last->level;
}

int GeneralInitData::GetMaxLvByStage(int stage, int& loyalty) const {
  int highest = 0;
  loyalty = 0;
  for (auto row : m_levelList) {
    // Rows of a stage may come in any order: levels 3, 5, 4 end with 5 and its loyalty. As the
    // comparison is strict and starts from 0, a stage without rows leaves level and loyalty at 0.
    if (row->stage != stage || row->level <= highest) continue;
    highest = row->level;
    loyalty = row->loyalty;
  }
  return highest;
}

Ref<GeneralLoyalData> GeneralInitData::GetLoyalDataByID(int id) const {
  return LastOf(m_loyalList, [=](auto& row) { return row.id == id; });
}

Text GeneralInitData::GetTitle(int stage, int sex) const {
  constexpr int male = 1, female = 2;
  auto row = GetLoyalDataByID(stage);
  // A sex other than 1 or 2 gives "", and so does a stage without a row, because its blank row has
  // empty texts.
  return sex == male ? row->male : sex == female ? row->famale : Text("");
}

List<Ref<GeneralNextInfo>> GeneralInitData::GetNextInfoById(int id) const {
  // The id serves as a position: index id - 1 is the present level and index id the next. With 60
  // rows, id 59 compares indices 58 and 59, while id 60 has no successor. The id 0 of a blank row
  // is turned away too.
  if (id < 1 || id >= m_levelList.Count()) return nullptr;
  using Row = ::GeneralLevelData;
  // The key beside each field names both its label in LanguageMap and its icon, and the order here
  // is the order of the lines on screen.
  constexpr std::pair<int Row::*, const char*> attributes[] = {{&Row::hp, "hp_max_"},
                                                               {&Row::phyAttack, "attack_[1]"},
                                                               {&Row::magAttack, "attack_[2]"},
                                                               {&Row::phyDefence, "defence_[1]"},
                                                               {&Row::magDefence, "defence_[2]"},
                                                               {&Row::crit, "critical_"},
                                                               {&Row::hit, "hit_"},
                                                               {&Row::dodge, "dodge_"}};
  auto now = m_levelList[id - 1], next = m_levelList[id];
  auto lines = List<Ref<GeneralNextInfo>>::New();
  for (auto [field, key] : attributes) {
    if (auto line = GetNextInfoByArrt((*now).*field, (*next).*field, key)) lines.Add(line);
  }
  return lines;
}

Ref<GeneralNextInfo> GeneralInitData::GetNextInfoByArrt(int nowValue, int nextVelue, Text arrt) const {
  // An attribute that stays the same or falls yields no line, and GetNextInfoById drops it. From
  // 120 to 150 the line says 30.
  if (nowValue >= nextVelue) return nullptr;
  auto line = New<GeneralNextInfo>();
  line->num = nextVelue - nowValue;
  line->infoName = LanguageMap::Named(arrt);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  // A missing map or icon leaves the icon's name empty but keeps the line.
  auto icon = icons ? icons->GetPropIconData(arrt) : nullptr;
  line->icon = icon ? icon->m_icon : Text("");
  return line;
}

// --- Teams.

int GeneralInitData::GetTeamCount() {
  return getLoyalTeamDataCount();
}

int GeneralInitData::GetTeamMax() const {
  int highest = 0;
  for (auto team : m_teamList) highest = std::max(highest, team->groupId);
  return highest;
}

Ref<GeneralTeamData> GeneralInitData::GetDataByTeamId(int teamId) const {
  return LastOf(m_teamList, [=](auto& team) { return team.teamId == teamId; });
}

Ref<GeneralTeamData> GeneralInitData::GetDataByGeneralId(int generalId) const {
  return LastOf(m_teamList, [=](auto& team) { return team.Has(generalId); });
}

Ref<GeneralTeamData> GeneralInitData::GetDataByTeamChange(int teamId, int direction) const {
  if (teamId < 1 || std::abs(direction) != 1) return nullptr;
  int next = teamId + direction, last = m_teamList.Count();
  // Goes round at both ends: with 12 teams, 12 + 1 = 13 leads to team 1 and 1 - 1 = 0 leads to
  // team 12. This needs team ids that run from 1 to the number of teams. Bad input gives null and
  // not a blank team, so callers must check.
  return GetDataByTeamId(next <= 0 ? last : next > last ? 1 : next);
}

int GeneralInitData::GetAllSpeed() const {
  int bonus = static_cast<int>(getGlobalVar("GV_GenTeamAdd")), sum = 0;
  auto isHere = [](int general) {
    auto hero = game_client_->card_bag_->getGameCard(general);
    // A card alone isn't enough: star level 0 doesn't count as having the hero.
    return hero && hero->game_card_->card_star_level_ != 0;
  };
  for (auto team : m_teamList) {
    // Any complete team adds the same bonus, whoever is in it: with a bonus of 10, two complete
    // teams give 20. Two members out of three add nothing.
    if (isHere(team->genrralId1) && isHere(team->genrralId2) && isHere(team->genrralId3)) sum += bonus;
  }
  return sum;
}
