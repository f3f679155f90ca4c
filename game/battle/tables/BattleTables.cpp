// The battle's small tables: movements and models of heroes, operas, what stages load ahead, passive skills
// and how many copies of effects there are.
#include "engine/base/Numbers.h"
#include "engine/base/SortBy.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/tables/AnimationIDMap.h"
#include "game/battle/tables/CutInMap.h"
#include "game/battle/tables/FingureMap.h"
#include "game/battle/tables/LuaModelMap.h"
#include "game/battle/tables/PrefabMaxCount.h"
#include "game/battle/tables/VNOperaInfoMap.h"
#include "game/battle/tables/VNPassiveSkillMap.h"
#include "game/config/LocalDataMapBase.h"
#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(AnimationIDMap);
CLIENT_TABLE(CutInMap);
CLIENT_TABLE(FingureMap);
CLIENT_TABLE(LuaModelMap);
CLIENT_TABLE(PrefabMaxCount);
CLIENT_TABLE(VNOperaInfoMap);

void AnimationIDMap::SetMapCsv(List<Text> rows) {
  // Without rows the table that was read before stays as it is.
  if (!rows || !rows.Count()) return;
  m_animationIDMap.Clear();
  m_animationNameMap.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    // A row that lacks its name or number is passed over silently; only a number that can't be
    // read is logged.
    if (cells.Count() < 2 || cells[0].IsEmpty() || cells[1].IsEmpty()) continue;
    if (auto id = ParseInt32(cells[1])) {
      // Both maps are filled from the same row, so that a name can be found by its number and the
      // other way round.
      m_animationIDMap.Add(cells[0], *id);
      m_animationNameMap.Add(*id, cells[0]);
    } else {
      EngineLog(LogLevel::Warning, Str("Debug  :strs[1]:", cells[1]));
    }
  }
}

void CutInMap::SetMapCsv(List<Text> rows) {
  // The table counts from the upper left corner with y downwards, Places from the middle with y
  // upwards. On a screen of 1280 by 720, the cells 800 and 300 would give 160 and 60.
  auto placeOf = [](const Cells& cells, int column) {
    return Vec2{cells.GetFloat(column) - UIRoot::Width / 2, UIRoot::Height / 2 - cells.GetFloat(column + 1)};
  };
  for (const Cells& cells : FilledLines(rows, 15)) {
    // The braces fill Places in the order in which its fields are declared, so a change of order
    // there needs the same here. Each place takes two columns: 1 and 2 for the eyes, 3 and 4 for
    // the tip.
    m_places.Set(cells.GetText(0),
                 {placeOf(cells, 1), placeOf(cells, 3), cells.GetInt(5), cells.GetFloat(6), cells.GetText(7),
                  cells.GetBool(8), cells.GetBool(9), cells.GetText(10), cells.GetText(11), cells.GetText(12),
                  cells.GetFloat(13), cells.GetText(14)});
  }
}

CutInMap::Places CutInMap::Of(const Text& model) {
  auto map = VNLocalDataManager::GetLocalDataMap<CutInMap>();
  // A model without a row, or a table that isn't there, gives the defaults of Places.
  return map ? map->m_places.Find(model, {}) : Places();
}

namespace {

Ref<FingureMapData> ReadModel(const Cells& cells) {
  auto model = New<FingureMapData>();
  model->PrefabName = cells.GetText(0);
  model->HeroId = cells.GetFloat(1), model->FingureType = cells.GetFloat(2);
  model->IsBoss = cells.GetBool(3);
  model->HitAudio = cells.GetText(4), model->DeadAudio = cells.GetText(5);
  // The position shares one cell, since commas already part the columns: "1|0|2.5" is turned into
  // "1,0,2.5" and read as x, y and z.
  Cells place(cells.GetText(6).Replace("|", ","));
  model->HeroPosition = {place.GetFloat(0), place.GetFloat(1), place.GetFloat(2)};
  model->RealPrefabName = cells.GetText(7), model->Celebrate = cells.GetText(8);
  model->RunIn = cells.GetText(9), model->CelebrateLose = cells.GetText(10);
  model->RunInUseTime = cells.GetFloat(11);
  model->InField = cells.GetText(12), model->InFieldUseTime = cells.GetFloat(13);
  model->LeaveField = cells.GetText(14), model->LeaveFieldUseTime = cells.GetFloat(15);
  model->SpecialIdle = cells.GetText(16);
  // The last two columns may be missing; their fields then stay as they were made.
  if (cells.Count() > 17) model->BasePrefabName = cells.GetText(17);
  if (cells.Count() > 18) model->Falls = cells.GetText(18).Trim();
  return model;
}

}  // namespace

void FingureMap::SetMapCsv(List<Text> rows) {
  // Cleared whatever comes, so an empty list leaves an empty table.
  m_finfureMapDataDic.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    // A row needs at least two cells to be taken as a model.
    if (cells.Count() <= 1) {
      EngineLog(LogLevel::Warning, Str("Debug  :atoms.Length", cells.Count()));
      continue;
    }
    auto model = ReadModel(cells);
    // The first row of a name wins; a later one is logged with its index and dropped.
    if (m_finfureMapDataDic.Contains(model->PrefabName)) {
      EngineLog(LogLevel::Warning, Str("エラー行あり  ", i));
    } else {
      m_finfureMapDataDic.Add(model->PrefabName, model);
    }
  }
}

void LuaModelMap::SetMapCsv(List<Text> rows) {
  datas.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto stage = New<LuaModelData>();
    stage->id = cells.GetInt(0);
    stage->opList = cells.Get<List<Text>>(1);
    // A row may name as many units as it likes from column 2 on. A 0 adds none: 12, 0, 15 give 12
    // and 15.
    for (int column = 2; column < cells.Count(); ++column) {
      if (int unit = cells.GetInt(column)) stage->lua_modelList.Add(unit);
    }
    datas.Add(stage);
  }
}

Ref<LuaModelData> LuaModelMap::getDataById(int _id) const {
  return datas.Find([&](auto& stage) { return stage->id == _id; });
}

void PrefabMaxCount::SetMapCsv(List<Text> rows) {
  // An empty list leaves the earlier counts in place.
  if (!rows.Count()) return;
  m_prefabMaxCount.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells[0].IsEmpty()) {
      // A bad row is logged and skipped, and the rows after it are still read.
      EngineLog(LogLevel::Warning, "Debug  :Is Empty!");
    } else if (auto count = ParseInt32(cells[1])) {
      m_prefabMaxCount.Add(cells[0], *count);
    } else {
      EngineLog(LogLevel::Warning, "Debug  :Is Not Num!");
    }
  }
}

void VNOperaInfoMap::SetMapCsv(List<Text> rows) {
  m_prefabOperaInfo.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells[0].Trim().IsEmpty()) continue;
    auto opera = New<VNPrefabOperaInfo>();
    if (auto length = ParseFloat(cells[1])) {
      opera->m_animationLength = *length;
    } else {
      // The opera is kept even so, with a length of 0 and its sounds.
      EngineLog(LogLevel::Warning,
                Str("Debug  :str[0]:  ", cells[0], "   str[1]:  ", cells[1], "   str[2]:  ", cells[2]));
    }
    opera->m_music = cells[2];
    opera->m_sound = cells[3].Trim();
    m_prefabOperaInfo.Set(cells[0], opera);
  }
}

void VNPassiveSkillMap::SetMapCsv(List<Text> rows) {
  if (rows.Count()) m_passiveInfo.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    auto key = ParseInt32(cells[0]);
    // Each number is tried only if the one before it could be read, so time is set only when all
    // three are. "5,x,1.5" fails at x and the row is dropped without a word.
    auto type = key ? ParseInt32(cells[1]) : std::nullopt;
    auto time = type ? ParseFloat(cells[2]) : std::nullopt;
    if (!time) continue;
    auto skill = New<PassiveSkillInfo>();
    skill->m_skillType = *type, skill->m_skillTime = *time;
    // Rows with the same key gather in one list.
    m_passiveInfo.At(*key).Add(skill);
  }
  // Sorted once all rows are in, since those of a key may stand in any order: times of 3 and 1.5
  // end as 1.5 and 3.
  for (auto [key, skills] : m_passiveInfo) SortBy(skills, [](auto& skill) { return skill->m_skillTime; });
}
