// One member of a family against one of another. While they fight, their heroes are shown with what is left
// of their health.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

class FamilyBigWarReportHeroHead : public UIBase {
 public:
  explicit FamilyBigWarReportHeroHead(Ref<GameObject> go);
  void Show(const Ref<PSimpleGameCardWithHp>& fightCard, const Text& player);

 private:
  Ref<NormalCardHeadUI> m_cardHead;
};

class FamilyBigWarReportItem : public UIBase {
 public:
  FamilyBigWarReportItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void SetData(const Ref<PFamWarOneBattle>& battleInfo, int batIdx, bool nowFighting, int townID);

 private:
  struct Side {
    Ref<GameObject> player;
    CellPool<FamilyBigWarReportHeroHead> heroes;
  };
  Side MakeSide(const char* name) const;
  static void SetPlayerInfo(Side& side, const Ref<PFamBattleTeamInfo>& teamInfo, bool nowFighting);
  void NowFighting(bool isFighting);
  void OnReplay();

  Ref<IFamilyBigWarSys> m_callback;
  Side m_attacker, m_defender;
  Ref<PFamWarOneBattle> m_oneBattleInfo;
  int m_townID = -1;
};
