/*
 * Turns rows of the battlefield table into what the screens show, and draws the card of one
 * battlefield. SetData takes the texts from a row and keeps the row; GetRankRewardList later reads
 * the rank range from it and builds the rewards on first use. Ranks in the rows count from 1,
 * while the toplist table is asked with places from 0.
 */
#include "game/family/towerwar/FamilyWarBattleData.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyWarRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;

TowerWarRewards RewardsIn(const Ref<SFamilyWar_RewardEntity>& entity) {
  auto rewards = TowerWarRewards::New();
  if (!entity) return rewards;
  auto add = [&](int type, int id, int count) {
    // A slot with a count of 0 or less adds nothing: counts of 5, 0, 2 and 0 give two rewards.
    if (count <= 0) return;
    rewards.Add(PlayerReward::Of(type, id, count));
  };
  add(entity->RewardType_1, entity->ItemID_1, entity->ItemCount_1);
  add(entity->RewardType_2, entity->ItemID_2, entity->ItemCount_2);
  add(entity->RewardType_3, entity->ItemID_3, entity->ItemCount_3);
  add(entity->RewardType_4, entity->ItemID_4, entity->ItemCount_4);
  return rewards;
}

void FamilyWarBattleData::SetData(Ref<FamilyWarBattleFieldData> row) {
  m_battleFieldData = row;
  if (!row) return;
  id = row->battleId;
  if (auto place = FamilyWarSystem::getFamilyWar_ToplistConf(row->firstRank - 1))
    battleName = place->BattleFieldName;
  bgSpriteName = row->battleBg;
  // "Families from rank {0} on in liveness", "Families up to rank {0} in liveness"
  desc = id == LAST_BATTLEID ? Lang(971, {row->firstRank}) : Lang(972, {row->lastRank});
  color = row->color;
}

const List<TowerWarRewards>& FamilyWarBattleData::GetRankRewardList() {
  if (m_rewardList) return m_rewardList;
  m_rewardList = m_rewardList.New();
  if (!m_battleFieldData) return m_rewardList;
  int first = m_battleFieldData->firstRank;
  // Ends with the range or after three ranks, whichever comes first: a range of 4 to 10 gives 4, 5
  // and 6, a range of 1 to 2 just two.
  int last = std::min(m_battleFieldData->lastRank, first + RANKREWARD_SHOWCOUNT - 1);
  for (int rank = first; rank <= last; ++rank) {
    auto place = FamilyWarSystem::getFamilyWar_ToplistConf(rank - 1);
    // A rank without a table row still adds an empty list, so that entry i stays the reward of
    // rank first + i.
    m_rewardList.Add(RewardsIn(place ? place->tReward() : nullptr));
  }
  return m_rewardList;
}

FamilyWarBattleItemUI::FamilyWarBattleItemUI(Ref<GameObject> card) : UIBase(card) {}
void FamilyWarBattleItemUI::SetBg(const Text& sprite) {
  m_root->FindComponent<Sprite>("Sprite_Bg")->SetSpriteName(sprite);
}
void FamilyWarBattleItemUI::SetDesc(const Text& text) {
  Widgets::SetText(m_root, "Label_Desc", text);
}
void FamilyWarBattleItemUI::SetCur(bool isCurrent) {
  m_root->Find("Sprite_Cur")->SetActive(isCurrent);
}
