/*
 * Parses the rows of four CSV tables into lists and maps, and decides from one of them whether an
 * app version and channel get a feature. Each SetMapCsv fills the members of its own table object,
 * which the getters and the version check read later. Versions are compared as lists of numbers,
 * not as texts.
 */
#include "game/config/SmallTables.h"

#include "engine/base/Numbers.h"

CLIENT_TABLE(LocalPushDataMap);
CLIENT_TABLE(LocalSwitch);
CLIENT_TABLE(UrlMap);
CLIENT_TABLE(VersionControlMap);

namespace {

struct Pair : Shared {
  Text key, value;
};

// The map is a handle, so filling it through a const reference fills the caller's member.
void FillPairs(const List<Text>& rows, const Map<Text, Text>& pairs) {
  for (auto pair : ReadRows<Pair>(rows, &Pair::key, &Pair::value)) pairs.Set(pair->key, pair->value);
}

// Two to four numbers with points between them; nothing for anything else.
std::optional<std::vector<int>> ParseVersion(const Text& text) {
  std::vector<int> version;
  for (Text part : text.Split(".")) {
    auto number = ParseInt32(part);
    if (!number || *number < 0) return std::nullopt;
    version.push_back(*number);
  }
  // "1.2.10" has become {1, 2, 10}; "7" has too few parts and "1.2.3.4.5" too many.
  if (version.size() < 2 || version.size() > 4) return std::nullopt;
  return version;
}

}  // namespace

void LocalPushDataMap::SetMapCsv(List<Text> rows) {
  using Row = LocalPushData;
  m_dataList = ReadRows<Row>(rows, &Row::key, &Row::notificationType, &Row::repeatIntervalType,
                             &Row::fireDate, &Row::alertAction, &Row::alertBody);
}

void LocalSwitch::SetMapCsv(List<Text> rows) {
  FillPairs(rows, m_values);
}
void UrlMap::SetMapCsv(List<Text> rows) {
  FillPairs(rows, m_urls);
}

void VersionControlMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto type = TableOf(EControlType()).ValueOf(cells.GetText(0), false);
    // A row with a single cell or an unknown type name goes under ControlType_Null. The first such
    // row takes that key, and later ones are logged and skipped like any duplicate.
    auto key = cells.Count() > 1 && type ? static_cast<EControlType>(*type) : EControlType::ControlType_Null;
    if (m_rows.Contains(key)) {
      EngineLog(LogLevel::Error, Str("エラー行あり  ", i));
      continue;
    }
    Row row;
    if (cells.Count() > 1) row.maxVersion = cells.GetText(1);
    if (cells.Count() > 2) row.minVersion = cells.GetText(2);
    if (cells.Count() > 3) row.channels = cells.GetText(3).Split("|");
    m_rows.Add(key, row);
  }
}

bool VersionControlMap::VersionCheckShow(EControlType contrType, Text curVersion, Text curChannel) const {
  if (!m_rows.Contains(contrType)) return true;
  Row row = m_rows[contrType];
  auto current = ParseVersion(curVersion);
  auto least = ParseVersion(row.minVersion), most = ParseVersion(row.maxVersion);
  // An empty bound is no bound, but a filled one that can't be parsed shows the feature.
  if (!current || (!least && !row.minVersion.IsEmpty()) || (!most && !row.maxVersion.IsEmpty())) return true;
  // Both bounds are inclusive. Vectors compare from the left, so 1.10 is above 1.9, and 1.2 is
  // below 1.2.0.
  if ((least && *current < *least) || (most && *current > *most)) return false;
  // Without a fourth cell the list is null, and the row holds for every channel.
  return !row.channels || curChannel.IsEmpty() || row.channels.Contains(curChannel);
}
