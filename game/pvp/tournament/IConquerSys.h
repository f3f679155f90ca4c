// What the tournament's screens ask of their system.
#pragma once

#include "engine/base/Ref.h"

struct RankingListItemData;

class IConquerSys {
 public:
  virtual ~IConquerSys() = default;
  virtual void OnBackBtn() = 0;
  virtual void ChangeTab(int id, bool bSelect) = 0;  // bSelect: it is chosen already
  virtual void OnApplyBtn() = 0;
  virtual void OnBackBtn_KnockoutEmbattle() = 0;
  virtual void OnBackBtn_FinalEightEmbattle() = 0;
  virtual void OnSaveEmbattleBtn() = 0;
  virtual void OnKEDragEquipFashion(int index0, int index1) = 0;  // exchanges two heroes
  virtual void OnKEClickFashionItems(int index) = 0;
  virtual void ShowKnockoutEmbattle() = 0;
  virtual void OnBackBtn_ConquerSelectEmbattle() = 0;
  virtual void ConquerSelectChangeTab(int id, bool bSelect) = 0;
  virtual void OnFEDragEquipFashion(int index0, int index1) = 0;
  virtual void GetBox(int id) = 0;  // by a battle's id, as is the next
  virtual void ShareUI(std::int64_t id) = 0;
  virtual void ShowConquerBetUI() = 0;
  virtual void BetBsck() = 0;
  virtual void ClickRankingPlayer(Ref<RankingListItemData> itemData) = 0;
  virtual void RankBack() = 0;
  virtual void OnClickExchangeBtn(int id) = 0;
  virtual void ShowExchangeUI() = 0;
};
