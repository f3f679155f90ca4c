// The chosen town: what there is to know about it, and what one may do there now.
#pragma once

#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/FamilyBigWayCityStatusItem.h"
#include "game/family/citywar/IFamilyBigWarSys.h"

class FamilyBigWarCityDetail : public UIWarBase {
 public:
  FamilyBigWarCityDetail(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);

  void InitCityData();  // its name, over all else
  void InitCity(const Ref<FamBigWarTownDetailData>& townDetailData);
  void InitFunctions(const List<int>& funcTypes);
  void StatusGridReposition();

  void Enable(bool enable) override;
  void Destroy() override;
  void UpdateSec() override;

 private:
  using Row = Ref<FamilyBigWayCityStatusItem>;

  void InitStatus();
  Row RowAt(const List<Row>& pool, int index, const char* path);
  void RefreshBtnInfos(const Ref<GameObject>& button, EFamilyBigWarTownFunctions function);

  Ref<IFamilyBigWarSys> m_callback;
  List<Ref<GameObject>> m_functionBtns = m_functionBtns.New();
  List<Row> m_statusItems = m_statusItems.New();                      // with icons
  List<Row> m_statusItemsWithoutPic = m_statusItemsWithoutPic.New();  // of text alone
  Ref<FamBigWarTownDetailData> m_townDetailData;
  float m_timer = 0;  // seconds since it was asked for anew
};
