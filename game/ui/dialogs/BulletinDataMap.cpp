/*
 * Reads notices and picks those that fit a player's level, VIP level and the time. Rows may count
 * their days from the server's opening or the player's creation; GetBulletinData turns these into
 * real times just before it compares them.
 */
#include "game/ui/dialogs/BulletinDataMap.h"

#include "abi/PlayerRecords.h"
#include "engine/base/SortBy.h"
#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"
#include "game/native/import/Client.h"

CLIENT_TABLE(BulletinDataMap);

namespace {

DateTime TimeOr(DateTime otherwise, const Text& cell) {
  Text time = cell.Trim();
  // A day has no hour 24, so such a time becomes the last second of the same day.
  return time.IsEmpty() ? otherwise : DateTime::Parse(time.Replace("24:00:00", "23:59:59"));
}

DateTime TimeOrNow(double seconds) {
  // Without a known time today is the first day.
  return seconds > 0 ? GameClient::getDateTime(seconds) : Clock::LocalNow();
}

}  // namespace

void BulletinData::initWithStr(Text line) {
  Cells cells(line);
  id = cells.GetInt(0);
  fileName = cells.GetText(1);
  sort = cells.GetInt(2);
  level = cells.GetInt(3);
  vipLevel = cells.GetInt(4);
  begin = TimeOr({}, cells.GetText(5));
  end = TimeOr(DateTime::Latest(), cells.GetText(6));
  // Shorter rows lack the day columns and keep the defaults.
  if (cells.Count() < 10) return;
  limit_create_day = cells.GetInt(7);
  relative_server_day = cells.GetInt(8);
  player_create_day = cells.GetInt(9);
}

void BulletinData::Convert2RealTime() {
  auto player = VornCore::GetInstance()->player_;
  int day = relative_server_day;
  DateTime first;
  // The server's day wins when both are given. With neither, or without a player for the second,
  // the times stay as written.
  if (relative_server_day >= 1) {
    first = TimeOrNow(static_cast<double>(ClientImport::getServerOpenTime(GameClient::Me())));
  } else if (player_create_day >= 1 && player) {
    day = player_create_day;
    first = TimeOrNow(static_cast<double>(player->create_time_));
  } else {
    return;
  }
  // The first day is day 1: with day 3 and a begin at 10:00, the target is 10:00 two days after
  // it. Only begin's time of day is used, so converting again from the same first day changes
  // nothing.
  DateTime target = first.Date().AddSeconds(86400. * (day - 1) + begin.TimeOfDay().TotalSeconds());
  double way = (target - begin).TotalSeconds();
  begin = target;
  // Moves the end by the same span, which keeps the notice's length.
  end = end.AddSeconds(way);
}

void BulletinDataMap::SetMapCsv(List<Text> rows) {
  // Row 0 is the header.
  for (int i = 1; i < rows.Count(); ++i) {
    if (rows[i].Trim().IsEmpty()) continue;
    auto row = New<BulletinData>();
    row->initWithStr(rows[i]);
    dataList.Add(row);
  }
}

int BulletinDataMap::GetPlayerCreateDay() {
  auto player = VornCore::GetInstance()->player_;
  if (!player) return 0;
  DateTime created = GameClient::getDateTime(static_cast<double>(player->create_time_));
  // Counts midnights, not full days: created at 23:00, a player has day 1 two hours later.
  return (GameClient::server_time().Date() - created.Date()).Days();
}

List<Ref<BulletinData>> BulletinDataMap::GetBulletinData(int level, int vipLevel, DateTime curTime) const {
  auto shown = dataList.FindAll([&](auto& row) {
    row->Convert2RealTime();
    return vipLevel >= row->vipLevel && level >= row->level && row->begin <= curTime && curTime <= row->end &&
           (row->limit_create_day < 1 || GetPlayerCreateDay() >= row->limit_create_day);
  });
  SortBy(shown, [](auto& line) { return line->sort; });
  return shown;
}
