// A battlefield as the screens show it, with what its first places bring, and its card in the list of all.
#pragma once

#include "abi/RecordNames.h"
#include "game/family/towerwar/FamilyWarTables.h"
#include "game/ui/UIBase.h"

using TowerWarRewards = List<Ref<GameClient::PlayerReward>>;
TowerWarRewards RewardsIn(const Ref<SFamilyWar_RewardEntity>& entity);  // none gives an empty list

class FamilyWarBattleData : public Shared {
 public:
  static constexpr int RANKREWARD_SHOWCOUNT = 3, LAST_BATTLEID = 4;

  void SetData(Ref<FamilyWarBattleFieldData> row);
  const List<TowerWarRewards>& GetRankRewardList();  // for each of its first places
  Text battleNameWithColor() const { return Str("[", color, "]", battleName, "[-]"); }

  int id = 0;
  Text battleName = "", desc = "", bgSpriteName = "", color = "";

 private:
  Ref<FamilyWarBattleFieldData> m_battleFieldData;
  List<TowerWarRewards> m_rewardList;
};

class FamilyWarBattleItemUI : public UIBase {
 public:
  explicit FamilyWarBattleItemUI(Ref<GameObject> card);
  void SetBg(const Text& sprite);
  void SetDesc(const Text& text);
  void SetCur(bool isCurrent);  // the player's family fights there
};
