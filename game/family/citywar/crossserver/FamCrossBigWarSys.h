// FamCrossBigWarSys: the war over the towns across servers: another map, another shop, fewer things to do in
// a town, and all families of a server inspire each other.
#pragma once

#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/family/hall/IFamCrossBigWarSys.h"

class FamCrossBigWarSys : public FamilyBigWarSys, public IFamCrossBigWarSys {
 public:
  FamCrossBigWarSys() : FamilyBigWarSys(ESubSys::FamCrossWarSys) {}

  Ref<UIWarBase> GetUiByType(std::type_index type) override;
  void ShowShop() override;

  void ShowCrossInspireAllServerUI() override;
  void OnBuyAllServerBuff(int inspireIdx, EfamilyBigWarBuyBuff buffType) override;
  void RefreshWeekRank(const Ref<PFamCrossWar_InspireRankList>& list);

  // A small play with the player's own figure. Nobody begins it yet.
  void OpStart() override;
  void SkipOp() override { SkipOp(true); }
  void SkipOp(bool hideUI);
  void SetOpPlayFinish();
  bool IsOpPlayed() const { return true; }

 protected:
  void InitSys() override;
  void EnterScene() override;
  void OPEnd() override;
  void FillInspiring() override;

 private:
  Text m_sceneName = "Scene_JapanMap";
};
