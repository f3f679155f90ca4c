#include "game/ui/LoadingTables.h"

#include "game/ui/VNCommonFunc.h"

CLIENT_TABLE(LoadingTipsDataMap);
CLIENT_TABLE(LoadingGeneralDataMap);

void LoadingTipsDataMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto tip = New<LoadingTipsData>();
    tip->id = cells.GetInt(0);
    tip->grounpId = cells.GetInt(1);
    tip->description = cells.GetText(2);
    TipsDataList.Add(tip);
  }
}

void LoadingGeneralDataMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto hero = New<LoadingGeneralData>();
    hero->id = cells.GetInt(0);
    hero->nameTexture = cells.GetText(1);
    hero->starLevel = cells.GetInt(2);
    hero->description = cells.GetText(3);
    hero->bodyTexture = VNCommonFunc::RemoveBlankChar(cells.GetText(4));
    LoadingGeneralDataList.Add(hero);
  }
}
