/*
 * Reads the skills that several heroes play together: a length, a camera, a scene and a slot for
 * each hero. SetMapCsv drops rows without a name or a readable length, ReadRow takes the others
 * apart, and ReadSlot reads each hero. A bad number in a slot is logged and becomes 0, while one
 * in the camera or the scene throws.
 */
#include "game/battle/tables/VNTeamSkillMap.h"

#include "engine/base/Numbers.h"

namespace {

// So the heroes are in cells 4 to 15.
constexpr int firstSlot = 4, slots = 12;

float NumberOf(const Text& text) {
  auto number = ParseFloat(text);
  if (!number) Throw(Str("no number: ", text).String());
  return *number;
}

// Without a movement of its own a hero makes that of the one before.
Ref<VNTeamSkillCharInfo> ReadSlot(const Text& cell, int movementBefore) {
  // With 7 as the movement before, "1|0|90||0.5" stands at x 1 and z 0, turned by 90, makes
  // movement 7 and starts at 0.5.
  List<Text> parts = cell.Split("|");
  auto number = [&](int i) {
    auto value = ParseFloat(parts[i]);
    if (!value) EngineLog(LogLevel::Warning, Str("Debug  :skillInfos[", i, "] :", parts[i]));
    return value.value_or(0);
  };
  auto slot = New<VNTeamSkillCharInfo>();
  slot->m_posX = number(0), slot->m_posZ = number(1), slot->m_rotY = number(2);
  slot->m_animationName = movementBefore;
  if (!parts[3].IsEmpty()) {
    auto movement = ParseInt32(parts[3]);
    if (!movement) EngineLog(LogLevel::Warning, Str("Debug  :skillInfos[3] :", parts[3]));
    // A movement that is given but can't be read becomes 0; it doesn't fall back on the one
    // before.
    slot->m_animationName = movement.value_or(0);
  }
  slot->m_startTime = number(4);
  return slot;
}

Ref<VNTeamSkillInfo> ReadRow(const List<Text>& cells, float length) {
  auto skill = New<VNTeamSkillInfo>();
  skill->m_timeLength = length;
  List<Text> camera = cells[2].Split("|"), scene = cells[3].Split("|");
  skill->m_cameraInfo = New<VNTeamCameraInfo>();
  skill->m_cameraInfo->m_fov = NumberOf(camera[0]);
  skill->m_cameraInfo->m_positiveHero = camera[1] == "1";
  skill->m_scene = New<VNTeamSceneInfo>();
  skill->m_scene->m_animationName = scene[0];
  skill->m_scene->m_startTime = NumberOf(scene[1]);
  // A first hero without a movement of its own therefore gets 0.
  int movement = 0;
  for (int i = firstSlot; i < firstSlot + slots; ++i) {
    // An empty slot leaves no gap in the list and doesn't change the movement that is handed on.
    if (cells[i].Trim().IsEmpty()) continue;
    skill->m_teamSkills.Add(ReadSlot(cells[i], movement));
    // Taken from the finished slot, so that a movement goes on through several heroes: 3, none, 5,
    // none give 3, 3, 5, 5.
    movement = skill->m_teamSkills.Last()->m_animationName;
  }
  return skill;
}

}  // namespace

void VNTeamSkillMap::SetMapCsv(List<Text> rows) {
  m_teamSkills.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells[0].IsEmpty()) {
      EngineLog(LogLevel::Warning, Str("Debug  :str[0] :", cells[0]));
      continue;
    }
    auto length = ParseFloat(cells[1]);
    if (!length) {
      EngineLog(LogLevel::Warning, Str("Debug  :str[1] :", cells[1]));
      continue;
    }
    m_teamSkills.Add(cells[0], ReadRow(cells, *length));
  }
}
