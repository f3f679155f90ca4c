#include "game/config/PingPongTimeDataMap.h"

#include "engine/base/Numbers.h"

CLIENT_TABLE(PingPongTimeDataMap);

// One row holds them all. An empty cell is refused: no connection would outlive a limit of 0 seconds.
void PingPongTimeDataMap::SetMapCsv(List<Text> rows) {
  if (rows.Count() < 2) return;
  Cells cells(rows[1]);
  int column = 0;
  for (int* seconds : {&LoginPing, &LoginPong, &RunPing, &RunPong}) {
    auto number = ParseInt32(cells.GetText(column++));
    if (!number) Throw(Str("no seconds: ", rows[1]).String());
    *seconds = *number;
  }
}
