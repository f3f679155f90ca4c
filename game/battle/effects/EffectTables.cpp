// The tables of effects: by skill, by a model's movement, and by team skill.
#include "engine/base/Numbers.h"
#include "game/battle/effects/EffectGroups.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/effects/VNSkillTypeEventInfoContainer.h"
#include "game/battle/tables/VNTeamSkillMap.h"
#include "game/ui/VNCommonFunc.h"

CLIENT_TABLE(VNSkillInfoContainer);
CLIENT_TABLE(VNSkillTypeEventInfoContainer);

namespace {

// Offsets 0, 1 and 2 hold the kind, start and end, and offset 4 the text that ReadEffectInfo gets;
// the cell at offset 3 is skipped.
constexpr int groupSize = 5;

// The value of a key, made when it is asked for.
template <class K, class V, class Make>
V FindOrMake(const Map<K, V>& map, const K& key, const Make& make) {
  if (!map.Contains(key)) map.Add(key, make());
  return map[key];
}

}  // namespace

// Steps through the row five cells at a time from first and hands each readable group to take. A
// tail shorter than five cells is ignored: with first = 1, a row of 11 cells has groups at 1 and
// 6, one of 10 cells just that at 1.
void ReadEffectGroups(const List<Text>& cells, int first, const EffectGroupLabels& labels,
                      const std::function<void(const Ref<EffectInfoBase>&)>& take) {
  for (int at = first; at + groupSize <= cells.Count(); at += groupSize) {
    // A blank kind skips its own group without complaint; the groups behind it are still read.
    if (cells[at].Trim().IsEmpty()) continue;
    auto kind = ParseInt32(cells[at]);
    auto start = ParseDouble(cells[at + 1]), end = ParseDouble(cells[at + 2]);
    if (!kind) {
      Complain(labels.kind, cells[at]);
    } else if (!start) {
      Complain(labels.start, cells[at + 1]);
    } else if (!end) {
      Complain(labels.end, cells[at + 2]);
    } else {
      // The result can be null, so each take below tests it before adding it to a list.
      take(ReadEffectInfo(*kind, *start, *end, VNCommonFunc::RemoveBlankChar(cells[at + 4])));
    }
  }
}

// A row without any effect still makes its skill known.
void VNSkillInfoContainer::SetMapCsv(List<Text> rows) {
  m_skillInfoMap.Clear();
  // Row 0 isn't read as data, here as in the other two tables.
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells.Count() < 2) {
      Complain("Debug  :atoms.Length:  ", ToText(cells.Count()));
      continue;
    }
    if (cells[0].IsEmpty()) continue;
    // Looked up when called, not here, so rows that repeat a skill add to one entry instead of
    // replacing it.
    auto skill = [&] { return FindOrMake(m_skillInfoMap, cells[0], [] { return New<VNSkillEventInfo>(); }); };
    if (cells.Count() < groupSize) skill();
    ReadEffectGroups(cells, 1,
                     {"Debug  :atoms[effect * 5 + 1]:  ", "Debug  :atoms[effect * 5 + 2]:  ",
                      "Debug  :atoms[effect * 5 + 3]:  "},
                     [&](const Ref<EffectInfoBase>& effect) {
                       auto effects = skill()->m_effectList;
                       if (effect) effects.Add(effect);
                     });
  }
}

void VNSkillTypeEventInfoContainer::SetMapCsv(List<Text> rows) {
  // Checked before the map is cleared: a text without a second row leaves the former table
  // standing, while the other two readers empty theirs first.
  if (rows.Count() < 2) return;
  m_skillInfoMap.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells.Count() < 3) {
      Complain("Debug  :atoms.Length:  ", ToText(cells.Count()));
      continue;
    }
    auto movement = ParseInt32(cells[1]);
    // A row whose movement isn't a number is dropped without a complaint.
    if (cells[0].IsEmpty() || !movement) continue;
    if (cells.Count() < groupSize && m_skillInfoMap.Contains(cells[0])) {
      m_skillInfoMap[cells[0]].Add(*movement, New<VNSkillTypeEventInfo>());
    }
    ReadEffectGroups(cells, 2,
                     {"Debug  :atoms[effect * 5+ 2]:  ", "Debug  :atoms[effect * 5 + 3]:  ",
                      "Debug  :atoms[effect * 5 + 4]:"},
                     [&](const Ref<EffectInfoBase>& effect) {
                       // Effects are filed by skill and then by movement, so rows that share both
                       // fill one list.
                       auto movements = m_skillInfoMap.At(cells[0]);
                       auto shown =
                           FindOrMake(movements, *movement, [] { return New<VNSkillTypeEventInfo>(); });
                       // The movement's entry exists by now, so a group that yields no effect
                       // still leaves it in the map.
                       if (effect) shown->m_effectList.Add(effect);
                     });
  }
}

void VNTeamSkillEventContainer::SetMapCsv(List<Text> rows) {
  m_teamSkillEffects.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells[0].IsEmpty()) continue;
    auto effects = m_teamSkillEffects.At(cells[0]);
    // The first group needs cells 1 to 5, so a row of fewer than six cells adds no effect.
    ReadEffectGroups(cells, 1,
                     {"Debug  :atoms[effect * 5 + 2]:  ", "Debug  :atoms[effect * 5 + 3]:  ",
                      "Debug  :atoms[effect * 5 + 4]:"},
                     [&](const Ref<EffectInfoBase>& effect) {
                       if (effect) effects.Add(effect);
                     });
  }
}
