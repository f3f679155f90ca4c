#include "game/config/PingPongTimeDataMap.h"

CLIENT_TABLE(PingPongTimeDataMap);

// One row holds them all.
void PingPongTimeDataMap::SetMapCsv(List<Text> rows) {
  if (rows.Count() < 2) return;
  Cells cells(rows[1]);
  LoginPing = cells.GetInt(0);
  LoginPong = cells.GetInt(1);
  RunPing = cells.GetInt(2);
  RunPong = cells.GetInt(3);
}
