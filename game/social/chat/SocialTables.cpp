/*
 * Reads three tables from rows of text and answers lookups in them by going through all rows.
 * SetMapCsv replaces the rows of its table; the lookups then give one row, a text or a list.
 */
#include "game/social/chat/SocialTables.h"

CLIENT_TABLE(ChatConfigDataMap);
CLIENT_TABLE(ChatLinkTextDataMap);
CLIENT_TABLE(RoleFunctionDataMap);

void ChatConfigDataMap::SetMapCsv(List<Text> rows) {
  using Row = ChatConfigData;
  m_rows = ReadRows<Row>(rows, &Row::showSys, &Row::x, &Row::y, &Row::z, &Row::height, &Row::showFriend);
}

// The loop doesn't stop at a match, so of two rows for the same system the lower one counts.
// Without a match the result is null.
Ref<ChatConfigData> ChatConfigDataMap::Find(ESubSys system) const {
  Ref<ChatConfigData> last;
  for (auto row : m_rows) {
    if (row->showSys == system) last = row;
  }
  return last;
}

void ChatLinkTextDataMap::SetMapCsv(List<Text> rows) {
  m_rows = ReadRows<ChatLinkTextData>(rows, &ChatLinkTextData::linkType, &ChatLinkTextData::text);
}

Text ChatLinkTextDataMap::GetTextByLinkType(ELinkType type) const {
  auto row = m_rows.Find([=](auto& one) { return one->linkType == type; });
  // Spaces around the text in the table are cut off.
  return row ? row->text.Trim() : Text("");
}

void RoleFunctionDataMap::SetMapCsv(List<Text> rows) {
  using Row = RoleFunctionData;
  m_rows = ReadRows<Row>(rows, &Row::id, &Row::sceneType, &Row::RoleFunctionType, &Row::title);
}

List<Ref<RoleFunctionData>> RoleFunctionDataMap::getDataListBySceneType(VNEnum::PlayerSceneEnum scene) const {
  return m_rows.FindAll([=](auto& row) { return row->sceneType == scene; });
}
