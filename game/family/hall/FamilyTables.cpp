/*
 * Turns the rows of four family tables into records and looks them up. Rights are found by a
 * post's number, messages by operation and position, log lines by their log ID and badges by ID.
 * Loading comes first, since each SetMapCsv fills what its lookups search. ShowDialog builds on
 * the messages: it fills in the arguments and shows a question or a toast.
 */
#include "game/family/hall/FamilyTables.h"

#include "abi/FamilyRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"

using GameClient::game_client_;

CLIENT_TABLE(FamilySysRankLimitDataMap);
CLIENT_TABLE(FamilySysLogDataMap);
CLIENT_TABLE(FamilySysHistroyLogConfig);
CLIENT_TABLE(FamilySysBadgeDatas);

// --- Posts.

static FamilySysLimitData Limit(const List<int>& parts) {
  // The first number decides how the rest is read: {0, 1} sets m_open, while {1, 3, 6} sets a
  // range from post 3 to post 6. What isn't read keeps its default.
  FamilySysLimitData limit;
  limit.id = parts[0];
  if (limit.id == 0) limit.m_open = parts[1] == 1;
  if (limit.id == 1) {
    limit.m_fromRank = static_cast<MemberLevel>(parts[1]);
    limit.m_toRank = static_cast<MemberLevel>(parts[2]);
  }
  return limit;
}

void FamilySysRankLimitDataMap::SetMapCsv(List<Text> rows) {
  using Row = FamilySysRankLimitData;
  // Both arrays follow the order of the table's columns: the flags fill columns 3 to 10, the
  // limits 11 to 15, and m_feteSys is left with 16. A field added or moved here shifts all that
  // follow.
  constexpr bool Row::*flags[] = {
      &Row::m_modifyFamilyName, &Row::m_modifyFamilyNotice, &Row::m_chamberLevUp, &Row::m_warehouseLevUp,
      &Row::m_workShopLevUp,    &Row::m_beastiaryLevUp,     &Row::m_shopLevUp,    &Row::m_handleApply};
  constexpr FamilySysLimitData Row::*limits[] = {&Row::m_chat, &Row::m_appoint, &Row::m_addfriend,
                                                 &Row::m_kickOut, &Row::m_trans};
  m_dic.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<Row>();
    row->id = cells.GetInt(0);
    row->m_rank = static_cast<MemberLevel>(cells.GetInt(1));
    row->m_rankName = cells.GetText(2);
    int column = 3;
    for (auto flag : flags) (*row).*flag = cells.GetBool(column++);
    for (auto limit : limits) (*row).*limit = Limit(cells.GetInts(column++));
    row->m_feteSys = cells.GetBool(column);
    // Keyed by the row's id, while Of looks up by the post's number, so the two have to agree in
    // the table.
    m_dic.Add(row->id, row);
  }
}

Ref<FamilySysRankLimitData> FamilySysRankLimitDataMap::Of(MemberLevel post) {
  auto table = VNLocalDataManager::GetLocalDataMap<FamilySysRankLimitDataMap>();
  return table ? table->GetRankLimitData(ToInt(post)) : nullptr;
}
Ref<FamilySysRankLimitData> FamilySysRankLimitDataMap::OfPlayer() {
  auto player = game_client_->family_player_;
  // A player without a record is treated as having the post NoFamily and gets that row's rights.
  return Of(player ? static_cast<MemberLevel>(player->rank_) : MemberLevel::NoFamily);
}

// --- Outcomes.

void FamilySysLogDataMap::SetMapCsv(List<Text> rows) {
  m_familySysHandleDic.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    std::vector<FamilySysLogInfo> infos;
    auto isThere = [&](int column) { return !cells.GetText(column).IsEmpty(); };
    // Messages stand in groups of three columns from column 2 on, so a row of 8 columns holds two,
    // at 2 and 5. The first group with an empty cell ends the row, and later ones aren't read.
    for (int column = 2; column + 2 < cells.Count(); column += 3) {
      if (!isThere(column) || !isThere(column + 1) || !isThere(column + 2)) break;
      infos.push_back({cells.GetInt(column), static_cast<FamilyLogType>(cells.GetInt(column + 1)),
                       cells.GetText(column + 2)});
    }
    m_familySysHandleDic.Add(static_cast<FamilyHandleType>(cells.GetInt(1)), infos);
  }
}

// The index is the message's position in its row, counted from 0, and not its m_ret. The result
// points into the table's own list, which SetMapCsv clears on loading.
const FamilySysLogInfo* FamilySysLogDataMap::GetLogData(FamilyHandleType type, int index) const {
  if (!m_familySysHandleDic.Contains(type)) {
    EngineLog(LogLevel::Info, Str("m_familySysHandleDic not contains ", NameOf(type)));
    return nullptr;
  }
  const auto& infos = m_familySysHandleDic[type];
  if (index >= 0 && index < std::ssize(infos)) return &infos[index];
  EngineLog(LogLevel::Info, Str("m_familySysHandleDic[type].m_logList out of range   ", index));
  return nullptr;
}

void FamilySysErrorLogMgr::ShowDialog(FamilyHandleType type, int index, Callback<> confirmed,
                                      std::initializer_list<Text> arguments) {
  auto table = VNLocalDataManager::GetLocalDataMap<FamilySysLogDataMap>();
  auto info = table ? table->GetLogData(type, index) : nullptr;
  if (!info) return;
  Text content = info->m_content;
  int place = 0;
  // Arguments are put in one after another: "{0} invites {1}" with A and B becomes "A invites B".
  for (const Text& argument : arguments) content = content.Replace(Str("{", place++, "}"), argument);
  // Only a question can lead to confirmed; a toast drops it, and the type CreateFamilyCostDiamond
  // shows nothing here.
  if (info->m_type == FamilyLogType::TextDialog) Ask(content, confirmed);
  if (info->m_type == FamilyLogType::FlashDialog) Toast(content);
}

// --- The log.

void FamilySysHistroyLogConfig::SetMapCsv(List<Text> rows) {
  using Row = FamilySysHistroyData;
  m_dic = ReadRows<Row>(rows, &Row::id, &Row::m_logID, &Row::m_content);
}

Ref<FamilySysHistroyData> FamilySysHistroyLogConfig::GetHistroyData(int logID) {
  // Searches by m_logID, which is a column apart from the row's id.
  return m_dic.Find([=](auto& row) { return row->m_logID == logID; });
}

// --- Badges.

void FamilySysBadgeDatas::SetMapCsv(List<Text> rows) {
  using Row = FamilySysBadgeData;
  m_datas = ReadRows<Row>(rows, &Row::id, &Row::m_atlasPath, &Row::m_atlasName, &Row::m_spriteName);
}

Ref<FamilySysBadgeData> FamilySysBadgeDatas::GetFamilySysBadgeData(int id) const {
  return m_datas.Find([=](auto& row) { return row->id == id; });
}
