/*
 * Groups the rows of the table by dialogue and keeps their order, which is the order of speaking.
 * GetDialogContent gives null for an unknown dialogue or an index out of range, and LineOf turns
 * that into an empty text.
 */
#include "game/guide/DialogMap.h"

#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(DialogMap);

void DialogMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto line = New<DialogContent>();
    Text id = cells.GetText(0);
    line->m_actor = cells.GetText(1);
    line->m_name = cells.GetText(2);
    line->m_animation = cells.GetText(3);
    line->m_face = static_cast<FaceMap::FaceType>(cells.GetInt(4));
    // Only the text "0" puts the speaker at the left; anything else, even an empty cell, means the
    // right.
    line->m_team = cells.GetText(5) == "0";
    // A row is a single line of text, so breaks are written as a mark: "Yes[Enter]No" is shown on
    // two lines.
    line->m_dialog = cells.GetText(6).Replace("[Enter]", "\n");
    line->m_alpha = cells.GetFloat(7);
    m_dialogs.At(id).Add(line);
  }
}

Ref<DialogContent> DialogMap::GetDialogContent(Text id, int index) const {
  auto lines = GetDialog(id);
  return lines && index >= 0 && index < lines.Count() ? lines[index] : nullptr;
}

Text DialogMap::LineOf(Text id, int index) {
  auto table = VNLocalDataManager::GetLocalDataMap<DialogMap>();
  auto line = table && !id.IsNone() ? table->GetDialogContent(id, index) : nullptr;
  return line ? line->m_dialog : "";
}
