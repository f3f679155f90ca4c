/*
 * Loads rows that replace resources for a time and answers the first that fits a key and a moment.
 * SetMapCsv has to run first; the order of rows decides between overlapping ones.
 */
#include "game/resources/FestivalResDataMap.h"

CLIENT_TABLE(FestivalResDataMap);

static double SecondsSince1970(const Text& date) {
  return (DateTime::Parse(date) - DateTime::FromUnix(0)).TotalSeconds();
}

void FestivalResDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    Ref<FestivalResData> row = New<FestivalResData>();
    row->beginTimeSeconds = SecondsSince1970(cells.GetText(0));
    row->endTimeSeconds = SecondsSince1970(cells.GetText(1));
    row->key = cells.GetText(2);
    row->value = cells.GetText(3).Trim();
    m_dataList.Add(row);
  }
}

Ref<FestivalResData> FestivalResDataMap::GetFestivalResDataByKeyAndCurTime(Text key, DateTime curTime) const {
  return m_dataList.Find([&](const Ref<FestivalResData>& row) {
    // The end is exclusive: a row from 100 to 200 holds at 100 but not at 200. Default rows, with
    // equal times, never match here.
    return row->key == key && DateTime::FromUnix(row->beginTimeSeconds) <= curTime &&
           curTime < DateTime::FromUnix(row->endTimeSeconds);
  });
}

Ref<FestivalResData> FestivalResDataMap::GetDefaultFestivalResDataByKey(Text key) const {
  return m_dataList.Find([&](const Ref<FestivalResData>& row) {
    return row->key == key && row->beginTimeSeconds == row->endTimeSeconds;
  });
}
