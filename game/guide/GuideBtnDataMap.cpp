#include "game/guide/GuideBtnDataMap.h"

#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideCells.h"

CLIENT_TABLE(GuideBtnDataMap);

void GuideBtnDataMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    GuideCells cells(rows[i]);
    auto button = New<GuideBtnInfoData>();
    button->GuideBtnId = cells.GetText(0);
    button->GuideObjPath = cells.GetText(1);
    button->FindChildName = cells.GetText(2);
    button->ForbidenParentComponent = cells.GetText(3);
    button->ShowType = static_cast<GuideToolsShowType>(cells.GetInt(4));
    button->DelayTime = cells.GetFloat(5);
    button->TipsShowType = static_cast<GuideBtnTipShow>(cells.GetInt(6));
    button->TipsShowContent = cells.GetText(7);
    if (!m_guideBtnInfos.Contains(button->GuideBtnId)) m_guideBtnInfos.Add(button->GuideBtnId, button);
  }
}

Ref<GuideBtnInfoData> GuideBtnDataMap::Find(const Text& guideBtnId) {
  auto table = VNLocalDataManager::GetLocalDataMap<GuideBtnDataMap>();
  return table && !guideBtnId.IsNone() ? table->m_guideBtnInfos.Find(guideBtnId) : nullptr;
}
