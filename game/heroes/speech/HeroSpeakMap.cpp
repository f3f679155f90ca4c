#include "game/heroes/speech/HeroSpeakMap.h"

CLIENT_TABLE(HeroSpeakMap);

// A bubble is narrow, so that it covers nobody else: "|" ends its lines, eight letters long at most. The
// fourth column is a note for who writes them.
void HeroSpeakMap::SetMapCsv(List<Text> rows) {
  m_lines = List<Ref<HeroSpeakData>>::New();
  for (const Cells& cells : FilledLines(rows)) {
    auto line = New<HeroSpeakData>();
    line->SpeakId = cells.GetText(0);
    line->Seat = cells.GetInt(1);
    line->Contents = cells.GetText(2).Replace("|", "\n");
    line->Time = cells.GetFloat(4);
    m_lines.Add(line);
  }
}
