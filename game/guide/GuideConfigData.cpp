/*
 * Reads the lesson steps into a map by their index, remembers the first as the place where a new
 * player begins, and parses the step lists that some of them carry.
 */
#include "game/guide/GuideConfigData.h"

#include "engine/base/Numbers.h"
#include "game/core/VornCore.h"

CLIENT_TABLE(GuideConfigData);

void GuideConfigData::SetMapCsv(List<Text> rows) {
  // Emptied first, so that reading the table again leaves no old steps behind.
  m_guideConfigMap.Clear();
  m_firstKey = -1;
  for (const Cells& cells : FilledLines(rows)) {
    auto step = New<GuideStep>();
    step->Index = cells.GetInt(0);
    step->GuideType = static_cast<EGuideType>(cells.GetInt(1));
    step->GuideIdList = cells.Get<List<Text>>(2);
    step->SysType = static_cast<ESubSys>(cells.GetInt(3));
    step->Record = cells.GetInt(4) > 0;
    step->NextIndex = cells.GetInt(5);
    step->ParaType = static_cast<GuideParaType>(cells.GetInt(6));
    step->Para = cells.GetText(7);
    step->SpecialId = cells.GetInt(8);
    // Has to come before Add: the map is empty just for the first row.
    if (!m_guideConfigMap.Count()) m_firstKey = step->Index;
    m_guideConfigMap.Add(step->Index, step);
  }
}

Ref<GuideStep> GuideConfigData::GetGuideStep(int guideId) const {
  auto step = m_guideConfigMap.Find(guideId);
  return step;
}

List<int> GuideConfigData::GetIntList(Text para) {
  auto numbers = List<int>::New();
  for (auto part : para.Split("|")) {
    auto number = ParseInt32(part);
    // One bad part refuses the whole list: "12|x" throws instead of giving 12 alone.
    if (!number) Throw(Str("no list of steps: ", para).String());
    numbers.Add(*number);
  }
  return numbers;
}
