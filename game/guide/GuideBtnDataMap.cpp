/*
 * Reads the rows of the guide buttons into a map by their id and looks them up there.
 */
#include "game/guide/GuideBtnDataMap.h"

#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(GuideBtnDataMap);

void GuideBtnDataMap::SetMapCsv(List<Text> rows) {
  using Row = GuideBtnInfoData;
  for (auto button : ReadRows<Row>(rows, &Row::GuideBtnId, &Row::GuideObjPath, &Row::FindChildName,
                                   &Row::ForbidenParentComponent, &Row::ShowType, &Row::DelayTime,
                                   &Row::TipsShowType, &Row::TipsShowContent)) {
    // The first row of an id wins; later ones with the same id are dropped.
    if (!m_guideBtnInfos.Contains(button->GuideBtnId)) m_guideBtnInfos.Add(button->GuideBtnId, button);
  }
}

Ref<GuideBtnInfoData> GuideBtnDataMap::Find(const Text& guideBtnId) {
  auto table = VNLocalDataManager::GetLocalDataMap<GuideBtnDataMap>();
  // A missing table and an id that is none both give null, just like an unknown id, so callers
  // have one case to test.
  return table && !guideBtnId.IsNone() ? table->m_guideBtnInfos.Find(guideBtnId) : nullptr;
}
