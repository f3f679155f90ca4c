// Who holds the great towns, and for how long: a strip of towns that the player drags. Five of them exist at
// a time, however many there are, since each has a figure.
#pragma once

#include "abi/Types.h"
#include "engine/scene/Task.h"
#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBigWarNormalRenderMgr;
class FamilyBigWarSettleTopItem;

// All families that ever held a town, by the time.
class FamilyBigWarSettleTopRank : public UIBase {
 public:
  explicit FamilyBigWarSettleTopRank(Ref<GameObject> go);
  void SetData(const Text& townName, const List<Ref<PFamWarSettleInfo>>& settleInfoList);

 private:
  CellPool<UIBase> m_rankItems;
};

class FamilyBigWarSettleTopUI : public UIWarBase {
 public:
  FamilyBigWarSettleTopUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void InitUI();
  void SetData(const Ref<FamwarCityTopAll>& cityTopAll);
  void Update(double /*time*/) {}

  void Enable(bool enable) override;
  void Destroy() override;
  void UpdateSec() override;

 private:
  using Town = Ref<FamBigWarTownSimpleCsvData>;

  void ReqQualityTownSettleInfo(ETownQuality quality, bool forceReq);
  void ShowRankList(Ref<FamwarCityTop> top);
  void Reset();

  void GenerateCells();
  void GenerateCellByIdx(int index);
  Task GenerateCellsOneByOne();
  void DestoryCells();
  void OnDragPanel(float deltaX);
  void StepWindow(int step);
  void ChangeArrowStatus();

  Ref<IFamilyBigWarSys> m_callback;
  Ref<GameObject> m_settleTopParent;
  Vec3 m_settleTopParentInitPos;  // as far right as it goes
  float m_width = 0;              // by which it can be dragged to the left
  float m_moveDelta = 0;          // dragged since the window's last step

  Ref<FamilyBigWarNormalRenderMgr> m_normalRenderMgr;
  Ref<FamilyBigWarSettleTopRank> m_settleTopRankUI;
  Ref<FamwarCityTopAll> m_cityTopAllData;
  List<Town> m_qualityTownDataList = m_qualityTownDataList.New();
  List<Ref<FamilyBigWarSettleTopItem>> m_settleTopCellList = m_settleTopCellList.New();  // one for each town
  int m_firstDisplayCellIndex = 0;
  int m_generateCellsCoroutine = 0;
};
