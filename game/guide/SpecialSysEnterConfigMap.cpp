/*
 * Reads the ways into battle from table rows and finds them by type. Cells 0 to 6 are the fields
 * of a way, and reward pairs fill the rest. Loading empties the map first, leaves out rows with
 * fewer than 7 cells and keeps the first of two rows with one id.
 */
#include "game/guide/SpecialSysEnterConfigMap.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "game/core/VornCore.h"

using namespace GameClient;

CLIENT_TABLE(SpecialSysEnterConfigMap);

// Pairs of a kind and an id; one without a kind is left out.
static List<Ref<PlayerReward>> RewardsFrom(const Cells& cells, int column) {
  auto rewards = List<Ref<PlayerReward>>::New();
  // With 12 cells and column 7 the pairs are 7 and 8, then 9 and 10; cell 11 has no partner and is
  // left out.
  for (; column + 1 < cells.Count(); column += 2) {
    if (cells.GetText(column).Trim().IsEmpty()) continue;
    rewards.Add(PlayerReward::Of(cells.GetEnum<ERewardType>(column), cells.GetInt(column + 1)));
  }
  return rewards;
}

void SpecialSysEnterConfigMap::SetMapCsv(List<Text> rows) {
  constexpr int rewardsBegin = 7;
  m_dataDic.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    if (cells.Count() < rewardsBegin) continue;
    auto way = New<SpecailSysEnterConfigData>();
    way->Id = cells.GetInt(0);
    way->Type = cells.GetText(1);
    way->TexturePath = cells.GetText(2);
    way->LimitType = cells.GetEnum<ELimitSystemType>(3);
    way->NpcName = cells.GetText(4);
    way->UnOpenWord = cells.GetText(5).Replace("[Enter]", "\n");
    way->Decrip = cells.GetText(6);
    way->ItemList = RewardsFrom(cells, rewardsBegin);
    if (!m_dataDic.Contains(way->Id)) m_dataDic.Add(way->Id, way);
  }
}

SpecialSysEnterConfigMap::Rows SpecialSysEnterConfigMap::GetTypeList(Text type) const {
  return m_dataDic.Values().FindAll([&](auto& way) { return way->Type == type; });
}
