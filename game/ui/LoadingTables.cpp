/*
 * Turns the rows of the two tables into lists of records that replace the lists held before, with
 * the fields to fill given as member pointers.
 */
#include "game/ui/LoadingTables.h"

CLIENT_TABLE(LoadingTipsDataMap);
CLIENT_TABLE(LoadingGeneralDataMap);

void LoadingTipsDataMap::SetMapCsv(List<Text> rows) {
  using Row = LoadingTipsData;
  TipsDataList = ReadRows<Row>(rows, &Row::id, &Row::grounpId, &Row::description);
}

void LoadingGeneralDataMap::SetMapCsv(List<Text> rows) {
  using Row = LoadingGeneralData;
  LoadingGeneralDataList =
      ReadRows<Row>(rows, &Row::id, &Row::nameTexture, &Row::starLevel, &Row::description, &Row::bodyTexture);
}
