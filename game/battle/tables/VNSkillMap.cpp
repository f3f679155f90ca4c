/*
 * Reads how skills are played into records by name, and lists those names by model. SetMapCsv lets
 * FirstUnfit check a row before ReadRow turns it into a record; a row that fails is logged and
 * left out. The lists are made from the finished map, so they have to be built after it.
 */
#include "game/battle/tables/VNSkillMap.h"

#include "engine/base/Numbers.h"

CLIENT_TABLE(VNSkillMap);

namespace {

// Each is the column after the last of its kind: texts are 0 and 1, whole numbers 2 to 11, numbers
// 12 to 15. What comes after these isn't checked.
constexpr int texts = 2, wholeNumbers = 12, numbers = 16;  // where each kind of column ends

// The first column of a row that can't be read, or -1.
int FirstUnfit(const List<Text>& cells) {
  for (int i = 0; i < numbers; ++i) {
    bool fits = i < texts          ? !cells[i].IsEmpty()
                : i < wholeNumbers ? ParseInt32(cells[i]).has_value()
                                   : ParseFloat(cells[i]).has_value();
    if (!fits) return i;
  }
  return -1;
}

Ref<VNPresentInfo> ReadRow(const Text& line) {
  Cells cells(line);
  using Row = VNPresentInfo;
  auto row = New<Row>();
  row->m_positiveResourceID = cells.GetText(1);
  // The column goes up from 2 to 9 along the list of members, so their order must be that of the
  // table.
  int column = texts;
  for (int Row::*movement :
       {&Row::m_positiveAttackType, &Row::m_positivePrepareType, &Row::m_positiveForwardType,
        &Row::m_positiveBackType, &Row::m_passiveAttackedType, &Row::m_passiveDeadType,
        &Row::m_passiveIdleType, &Row::m_passiveBossSkillType}) {
    (*row).*movement = cells.GetInt(column++);
  }
  // Only 1 means yes; another whole number passes the check and counts as no.
  row->m_farAttack = cells.GetInt(10) == 1, row->m_needPrepare = cells.GetInt(11) == 1;
  row->m_attackLength = cells.GetFloat(12), row->m_skillWholeLength = cells.GetFloat(13);
  row->m_rushTime = cells.GetFloat(14);
  // Column 15 must hold a number in any case, but it counts only for who winds up.
  row->m_prepareTime = row->m_needPrepare ? cells.GetFloat(15) : 0;
  row->m_blackScreen = cells.GetText(16) == "1", row->m_prepareBlackScreen = cells.GetText(17) == "1";
  row->m_eagleHit = cells.GetText(18) == "1";
  row->m_lookAtTarget = cells.GetText(19) == "1";
  row->m_description = cells.GetText(19);
  return row;
}

}  // namespace

void VNSkillMap::SetMapCsv(List<Text> rows) {
  if (!rows || !rows.Count()) {
    EngineLog(LogLevel::Warning, "Debug  :text.length < 0");
    // The earlier records stay, and the lists are built again from them.
    return SetPrefabNameSkillList();
  }
  m_presentInfoMap.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    int unfit = FirstUnfit(cells);
    if (unfit >= 0) {
      EngineLog(LogLevel::Warning,
                Str("Debug  :strs[", unfit, unfit == numbers - 1 ? "]:   " : "]:  ", cells[unfit]));
    } else {
      m_presentInfoMap.Add(cells[0], ReadRow(rows[i]));
    }
  }
  SetPrefabNameSkillList();
}

void VNSkillMap::SetPrefabNameSkillList() {
  // Emptied first, or a second reading would list the same names twice.
  m_prefabNameSkillList.Clear();
  for (auto [key, info] : m_presentInfoMap) {
    m_prefabNameSkillList.At(info->m_positiveResourceID).Add(key);
  }
}
