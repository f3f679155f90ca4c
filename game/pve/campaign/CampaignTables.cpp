// The campaign's tables. Cells of places read "x#y#z"; rewards fill the end of a line, three cells each:
// kind, number, count.
#include "engine/base/Numbers.h"
#include "game/config/RewardCells.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/FightFieldMapDataMap.h"

CLIENT_TABLE(FightFieldMapDataMap);
CLIENT_TABLE(FightFieldChapterDataMap);
CLIENT_TABLE(FightFieldDataMap);

namespace {

// Reads the first three parts and ignores what follows. Unless isStrict is set, a blank part
// counts as 0, so "1.5##3" becomes (1.5, 0, 3). A part that isn't a number throws, and the message
// quotes the whole cell.
Vec3 ReadPlace(const Text& cell, bool isStrict = false) {
  List<Text> parts = cell.Split("#");
  auto coordinate = [&](int index) {
    if (!isStrict && parts[index].Trim().IsEmpty()) return 0.f;
    auto value = ParseFloat(parts[index]);
    if (!value) Throw(Str("\"", cell, "\" is no place").String());
    return static_cast<float>(*value);
  };
  return {coordinate(0), coordinate(1), coordinate(2)};
}

// Dots are parted by "*": "1#2#0*3#4#0" gives two. A blank cell gives an empty list, never none.
// Each dot is read strictly, so a blank coordinate isn't quietly taken for 0.
List<Vec3> ReadPath(const Text& cell) {
  auto path = List<Vec3>::New();
  if (cell.Trim().IsEmpty()) return path;
  for (Text place : cell.Split("*")) path.Add(ReadPlace(place, true));
  return path;
}

// Shared by the three tables: makes one row for each line from FilledLines and lets fill set its
// fields. As fill is a plain function pointer, the lambdas passed in can't capture anything. The
// callers assign m_rows only after this returns, so a cell that throws leaves their former rows in
// place.
template <class Row>
List<Ref<Row>> Read(const List<Text>& lines, void (*fill)(Row& row, const Cells& cells)) {
  auto rows = List<Ref<Row>>::New();
  for (const Cells& cells : FilledLines(lines)) {
    rows.Add(New<Row>());
    fill(*rows.Last(), cells);
  }
  return rows;
}

}  // namespace

// --- Maps.

void FightFieldMapDataMap::SetMapCsv(List<Text> rows) {
  m_rows = Read<FightFieldMapData>(rows, [](FightFieldMapData& map, const Cells& cells) {
    map.id = cells.GetInt(0);
    map.type = static_cast<VNEnum::FightFieldMapType>(cells.GetInt(1));
    map.mapModel = cells.GetText(2);
    map.leftEdge = cells.GetFloat(3);
    map.rightEdge = cells.GetFloat(4);
    map.height = cells.GetFloat(5);
    map.carmeraPos = ReadPlace(cells.GetText(6));
    map.carmeraRotation = ReadPlace(cells.GetText(7));
  });
}

Ref<FightFieldMapData> FightFieldMapDataMap::getMapDataByType(VNEnum::FightFieldMapType type) const {
  return m_rows.Find([=](auto& map) { return map->type == type; });
}
// Leads from a chapter to its map, as chapters store the map's id and not its type.
Ref<FightFieldMapData> FightFieldMapDataMap::getMapDataByID(int mapId) const {
  return m_rows.Find([=](auto& map) { return map->id == mapId; });
}

// --- Chapters.

void FightFieldChapterDataMap::SetMapCsv(List<Text> rows) {
  m_rows = Read<FightFieldChapterData>(rows, [](FightFieldChapterData& chapter, const Cells& cells) {
    chapter.id = cells.GetInt(0);
    chapter.name = cells.GetText(1);
    chapter.mapId = cells.GetInt(2);
    chapter.model = cells.GetText(3);
    chapter.postion = ReadPlace(cells.GetText(4));
    chapter.path = cells.GetText(5);
    chapter.glowEffect = cells.GetText(6);
    chapter.background = cells.GetText(7);
    chapter.unlockLevel = cells.GetInt(8);
    chapter.unlockChapterId = cells.GetInt(9);
    chapter.letterShowFieldId = cells.GetInt(10);
    chapter.letterEndFieldId = cells.GetInt(11);
    // Runs from 12 to 17 over the six texts of the letter and stands at 18 afterwards, where the
    // rewards begin. The order of the pointers is the order of the columns, and another text here
    // would move the rewards by one.
    int column = 12;
    for (Text* text : {&chapter.letterTitleImg, &chapter.letterBgImg, &chapter.letterTitle,
                       &chapter.letterContent, &chapter.letterSender, &chapter.letterButtonTitle}) {
      *text = cells.GetText(column++);
    }
    // With three cells to a reward, a line of 24 cells has room for two.
    chapter.items = RewardsIn(cells, column, cells.Count());
  });
}

List<Ref<FightFieldChapterData>> FightFieldChapterDataMap::getChaptersByMapId(int mapId) const {
  return m_rows.FindAll([=](auto& chapter) { return chapter->mapId == mapId; });
}
Ref<FightFieldChapterData> FightFieldChapterDataMap::getChapterById(int chapterId) const {
  return m_rows.Find([=](auto& chapter) { return chapter->id == chapterId; });
}
// The index is the place of the line in the table, not the chapter's id. An index outside the rows
// gives none, which is how hasNewChapter ends its loop.
Ref<FightFieldChapterData> FightFieldChapterDataMap::getChapterByIndex(int index) const {
  return index >= 0 && index < m_rows.Count() ? m_rows[index] : nullptr;
}

// --- Stages.

void FightFieldDataMap::SetMapCsv(List<Text> rows) {
  m_rows = Read<FightFieldData>(rows, [](FightFieldData& field, const Cells& cells) {
    field.id = cells.GetInt(0);
    field.chapterId = cells.GetInt(1);
    field.name = cells.GetText(2);
    // A 0 here makes the row a marker and not a stage.
    field.type = static_cast<VNEnum::FightFieldType>(cells.GetInt(3));
    field.starNum = cells.GetInt(4);
    field.atlasPath = cells.GetText(5);
    field.icon = cells.GetText(6);
    field.passIcon = cells.GetText(7);
    field.postion = ReadPlace(cells.GetText(8));
    field.unlockFunctionDes = cells.GetText(9);
    field.dialogTips = cells.GetText(10);
    // Any number but 1 leaves the circle off.
    field.showCircle = cells.GetInt(11) == 1;
    field.path = ReadPath(cells.GetText(12));
    // The rewards start at a fixed column; a new column before them means changing this 13 too.
    field.items = RewardsIn(cells, 13, cells.Count());
  });
}

// Callers take the first and last entries for the chapter's first and last stages, so the order of
// the lines in the table matters.
List<Ref<FightFieldData>> FightFieldDataMap::getFieldsByChapterId(int chapterId) const {
  return m_rows.FindAll([=](auto& field) { return field->chapterId == chapterId; });
}
int FightFieldDataMap::getChapterIdById(int id) const {
  auto field = m_rows.Find([=](auto& row) { return row->id == id; });
  return field ? field->chapterId : -1;
}
