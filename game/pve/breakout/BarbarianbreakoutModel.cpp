// What the native library knows of the barbarian breakout, as its screens show it.
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "engine/base/SortBy.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PveData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/pve/breakout/BarbarianbreakoutSys.h"

using namespace GameClient;
using City = BarbarianCityData;
using Row = RewardPreviewItemData;

namespace {

// Claimed counts as well as Won, so a city's tally does not drop once the reward of a stage has
// been taken.
bool IsWon(int stageState) {
  return stageState == BreakoutResult::Won || stageState == BreakoutResult::Claimed;
}

// Adds one entry for each stage to childBattleIds, childBattleTypes and Replayes alike. Other
// methods read the three by the same index, so an entry must go into all of them or none. Stages
// 11 (won), 12 (lost) and 0 add two entries, 1 to nowValue and 2 to maxValue.
void ReadStages(City& city, const SSouthAttack& row) {
  for (int stage : row.m_nFieldID) {
    if (!stage) continue;
    auto data = getSouthData(stage);
    // A stage without a record still counts towards maxValue, as one not fought.
    int state = data ? data->m_ucState : ToInt(BreakoutResult::NotFought);
    city.childBattleIds.Add(stage);
    city.childBattleTypes.Add(state);
    city.Replayes.Add(data ? data->m_pReplaye : Text(""));
    city.nowValue += IsWon(state);
    ++city.maxValue;
  }
}

// Without a story record the city keeps isPlot as it was and stays out of PlotDataManager's list.
void ReadStory(City& city) {
  int secret = 0;
  std::uint8_t status = 0;
  getSouthSecret(city.cityId, secret, status);
  auto story = getSouthSecretRandom(secret);
  if (!story) return;
  city.isPlot = true;
  city.PlotTitle = story->m_pDesTitle;
  city.PlotDesc1 = story->m_pDesContent1;
  city.PlotDesc2 = story->m_pDesContent2;
  city.plotRewardType = status;
  city.PlotRewards = getSouthAttackReward(story->m_nRewardId);
  for (int hero : story->m_nCard_id) {
    // Only heroes found in the player's card bag are listed; an id of 0 is a blank slot and is not
    // looked up.
    auto card = hero ? game_client_->card_bag_->getGameCard(hero) : nullptr;
    if (card) city.PlotCardList.Add(card);
  }
}

// What can be taken first, then what is open, then what is done.
RewardRows Sorted(RewardRows rows, int Row::*key) {
  auto rank = [](int type) {
    return type == BreakoutResult::Ready ? 0 : type == BreakoutResult::NotYet ? 1 : 2;
  };
  // The rank decides first and the key only breaks ties: rows with keys 1, 2, 3 and ranks 2, 0, 1
  // come out as 2, 3, 1.
  SortBy(rows, [=](auto& row) { return std::tuple(rank(row->type), (*row).*key); });
  return rows;
}

}  // namespace

// Builds m_barbarianData anew from the native library and returns the id of the city under attack.
// It must have run before CityOf, GetPreviewData or GetReportData, which use m_barbarianData
// unchecked. City objects obtained earlier belong to the old data and are no longer updated.
int BarbarianbreakoutSys::GetSouthMainData() {
  m_barbarianData = New<BarbarianData>();
  // This list outlives m_barbarianData; without clearing it, each refresh would add the story
  // cities once more.
  PlotDataManager::Cities().Clear();
  for (int i = 1; i <= getSouthAttackSize(); ++i) {
    auto row = getSouthAttackData(i);
    if (!row) continue;
    auto city = New<City>();
    city->cityId = row->m_nID;
    city->CityMoudleName = row->m_pModelName;
    city->CityTitle = row->m_pName;
    city->CityDesc1 = row->m_pDes;
    city->CityDesc2 = row->m_pContent;
    city->CityInfoRewards = getSouthAttackReward(row->m_nRewardID);
    if (auto first = getSouthTrunkData(city->cityId)) city->firstKillName = first->m_pFirstBoold;
    ReadStages(*city, *row);
    ReadStory(*city);
    m_barbarianData->cityDataList.Add(city);
    // Both lists hold the same city object, so the state that SetStates gives it later shows in
    // both.
    if (city->isPlot) PlotDataManager::Cities().Add(city);
  }
  for (auto [slot, card] : getArmyFormation(getSouthArmyForm())) {
    auto hero = New<SCardDisplayInfo>();
    hero->card_sid_ = card->card_data_->card_sid_;
    hero->level_ = card->game_card_->card_level_;
    hero->star_ = card->game_card_->card_star_level_;
    hero->rank_ = card->game_card_->card_official_rank_;
    m_barbarianData->cardDataList.Add(New<EnemySquadMemberData>(hero, true, true));
  }
  int attacked = getCurFightingStatus();
  // This has to wait until all cities are in the list with their tallies, for a city's state
  // depends on its own wins and on the city before it.
  SetStates(m_barbarianData->cityDataList, attacked);
  return attacked;
}

// Taken cities, one that is open or under attack, and locked ones.
void BarbarianbreakoutSys::SetStates(const List<Ref<City>>& cities, int attacked) {
  // Starting from Conquered lets the first city be open. If city 1 is fully won, city 2 is under
  // attack and cities 3 and 4 follow, they become Conquered, Attacked, Locked, Locked. So at most
  // one city is Open or Attacked.
  int before = City::Conquered;
  for (const auto& city : cities) {
    if (before != City::Conquered) {
      city->cityInfo = City::Locked;
    } else if (city->cityId == attacked) {
      city->cityInfo = City::Attacked;
    } else {
      city->cityInfo = city->nowValue == city->maxValue ? City::Conquered : City::Open;
    }
    before = city->cityInfo;
  }
}

// The result is empty for an unknown id, so callers test it.
Ref<City> BarbarianbreakoutSys::CityOf(int cityID) const {
  return m_barbarianData->cityDataList.Find([=](const Ref<City>& city) { return city->cityId == cityID; });
}

// Reads the native library directly and not m_barbarianData, so HasRewardToTake can use it before
// the screen has loaded its data.
RewardRows BarbarianbreakoutSys::GetWantedRewardData() {
  auto rows = RewardRows::New();
  for (int i = 1; i <= getSouthAchmentSize(); ++i) {
    auto row = New<Row>();
    rows.Add(row);
    auto deed = getSouthAchmentData(i);
    if (!deed) continue;
    row->id = deed->m_nID;
    row->desc = deed->m_pDes;
    row->max = deed->m_nTypeValue;
    row->rewards = getSouthAttackReward(deed->m_nRewardID);
    auto progress = getSouthArchData(deed->m_nID);
    // Without a progress record the row keeps its default count and type.
    if (!progress) continue;
    row->now = progress->m_nCount;
    row->type = progress->m_status;
  }
  return Sorted(rows, &Row::id);
}

// Makes one box for each stage of the city, numbered from 1, with the city's wins as progress:
// with 2 wins, the third box reads 2 of 3. An unknown city gives an empty list.
RewardRows BarbarianbreakoutSys::GetCityBoxRewardData(int cityID) const {
  auto rows = RewardRows::New();
  auto city = CityOf(cityID);
  for (int i = 0; city && i < city->childBattleIds.Count(); ++i) {
    auto row = New<Row>();
    row->index = row->max = i + 1;
    row->now = city->nowValue;
    row->id = city->childBattleIds[i];
    row->rewards = getSouthAttackReward(row->id);
    int state = city->childBattleTypes[i];
    // The box list makes no difference between a lost stage and one not fought.
    row->type = state == BreakoutResult::Lost ? BreakoutResult::NotFought : state;
    rows.Add(row);
  }
  return Sorted(rows, &Row::index);
}

// Takes only ids and rewards, no progress, which is why BtnListClick can keep the result instead
// of asking again.
List<Ref<RewardPreviewData>> BarbarianbreakoutSys::GetPreviewData() const {
  auto all = List<Ref<RewardPreviewData>>::New();
  for (const auto& city : m_barbarianData->cityDataList) {
    auto preview = New<RewardPreviewData>();
    preview->cityID = city->cityId;
    for (int stage : city->childBattleIds) {
      auto row = New<Row>();
      // The count is read before the row is added, so numbering starts at 1 in each city.
      row->index = preview->items.Count() + 1;
      row->rewards = getSouthAttackReward(stage);
      preview->items.Add(row);
    }
    all.Add(preview);
  }
  return all;
}

// Pairs the player's leader with the enemy boss for each stage fought. The player's side shows the
// leader as he is now, not as he was in the battle. A city without battles still gets an entry,
// with no reports.
List<Ref<ReportCityData>> BarbarianbreakoutSys::GetReportData() const {
  auto all = List<Ref<ReportCityData>>::New();
  auto leader = getPlayerGameCard();
  auto player = game_client_->player_;
  for (const auto& city : m_barbarianData->cityDataList) {
    auto reports = New<ReportCityData>();
    reports->cityID = city->cityId;
    reports->cityInfo = city->cityInfo;
    for (int i = 0; i < city->childBattleIds.Count(); ++i) {
      int state = city->childBattleTypes[i], stage = city->childBattleIds[i];
      if (state == BreakoutResult::NotFought || !leader) continue;
      auto field = getSouthField(stage);
      if (!field) return all;
      auto report = New<ReportItemData>();
      // Numbered by place in the city, not by report: if only the second stage was fought, its
      // report bears 2.
      report->index = i + 1;
      report->isWin = IsWon(state);
      report->Replaye = city->Replayes[i];
      report->rewards = getSouthAttackReward(stage);
      report->myCardInfo = {leader->card_data_,
                            player->player_level_,
                            leader->game_card_->card_star_level_,
                            leader->game_card_->card_official_rank_,
                            player->playerName_,
                            m_sixFight};
      report->thereCardInfo.userName = field->fieldName_;
      report->thereCardInfo.fight = field->fight_ablity;
      for (const auto& army : getSFightFieldArmysDatas(field->scene_data_id_, field->scene_node_id_)) {
        // Only a boss stands for the enemy; should a field have several, the last one's card is
        // shown.
        if (!army->boss_flag_) continue;
        report->thereCardInfo.cardData = getCardData(army->army_id_);
        auto strength = getAIExData(army->army_id_);
        if (!strength) continue;
        report->thereCardInfo.cardLv = strength->level_;
        report->thereCardInfo.cardQuality = strength->official_rank_;
        report->thereCardInfo.cardStart = strength->star_level_;
      }
      reports->datas.Add(report);
    }
    all.Add(reports);
  }
  return all;
}
