/*
 * Turns the rows of the debates' tables into records that the rest of the game looks up. Cells are
 * told apart by their position, so the order of fields and the cell numbers here have to change
 * together with the tables. Cards, kinds of anger and descriptions become lists, while the config
 * is a single record. Lookups go through a list from its start.
 */
#include "game/pvp/debates/SwearingTables.h"

CLIENT_TABLE(SwearingCardDataMap);
CLIENT_TABLE(SwearingAngryDataMap);
CLIENT_TABLE(SwearingConfigDataMap);
CLIENT_TABLE(SwearingDescriptionDataMap);

void SwearingCardDataMap::SetMapCsv(List<Text> rows) {
  using Row = SwearingCardData;
  dataList = ReadRows<Row>(rows, &Row::id, &Row::name, &Row::type, &Row::realType, &Row::priority,
                           &Row::value, &Row::valueDescription, &Row::hpHurt, &Row::angryHurt, &Row::hpAdd,
                           &Row::angryAdd, &Row::autoChangeTheme, &Row::attackActionName, &Row::hitActionName,
                           &Row::attackEffectName, &Row::hitEffectName, &Row::attackEffectPlayTime,
                           &Row::hitEffectPlayTime, &Row::attackSay_0, &Row::attackSay_1, &Row::attackSay_2,
                           &Row::hitSay_0, &Row::hitSay_1, &Row::hitSay_2, &Row::beginAudioName,
                           &Row::attAudioName, &Row::hitAudioName, &Row::face);
  // A record takes one row, so a line break within a saying is written as "[Enter]". The reference
  // is const, but the record behind it can still be changed.
  for (const auto& row : dataList) {
    for (Text* say : {&row->attackSay_0, &row->attackSay_1, &row->attackSay_2, &row->hitSay_0, &row->hitSay_1,
                      &row->hitSay_2}) {
      *say = say->Replace("[Enter]", "\n");
    }
  }
}

Ref<SwearingCardData> SwearingCardDataMap::getCard(VNEnum::RealSwearingCardType kind) const {
  return dataList.Find([=](const auto& card) { return card->realType == kind; });
}

void SwearingAngryDataMap::SetMapCsv(List<Text> rows) {
  using Row = SwearingAngryData;
  dataList = ReadRows<Row>(rows, &Row::id, &Row::lastsRound, &Row::hpHurt, &Row::forceBlockSkill,
                           &Row::forceWin, &Row::needDiscard, &Row::canUseAllCard, &Row::DoublingFactor);
}

void SwearingConfigDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    // A new record for each filled line, so that animations of an earlier line don't pile up in
    // the last one.
    data = New<SwearingConfigData>();
    data->aiHp = cells.GetInt(0);
    data->angryMax = cells.GetInt(1);
    data->tieAngryAdd = cells.GetInt(2);
    // The names take up the rest of the line, however many there are: a line of 6 cells gives
    // three, from cells 3, 4 and 5.
    for (int column = 3; column < cells.Count(); ++column) data->animations.Add(cells.GetText(column));
  }
}

void SwearingDescriptionDataMap::SetMapCsv(List<Text> rows) {
  // Reading again must not add the rows a second time.
  dataList.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<SwearingDescriptionData>();
    row->id = cells.GetInt(0);
    row->toggleName = cells.GetText(1);
    // One cell holds several texts: "a|b" becomes two.
    row->descriptions = cells.GetText(2).Split("|");
    row->iconName = cells.GetText(3);
    dataList.Add(row);
  }
}

Ref<SwearingDescriptionData> SwearingDescriptionDataMap::getData(int id) const {
  return dataList.Find([=](const auto& row) { return row->id == id; });
}
