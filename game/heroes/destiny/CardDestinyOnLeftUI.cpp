/*
 * Writes a list of names into the labels that the prefab already has, and hides the labels left
 * over.
 */
#include "game/heroes/destiny/CardDestinyOnLeftUI.h"

#include "engine/ui/Label.h"

CardDestinyOnLeftUI::CardDestinyOnLeftUI(Ref<GameObject> parent)
    : UIBase("CardInfoSys/DestinyInfoOnLeft", parent) {
  m_labels = m_root->Find("DestinyLabels")->All<Label>();
}

void CardDestinyOnLeftUI::SetData(List<Text> names) {
  Enable(true);
  if (!names) return;
  for (int i = 0; i < m_labels.Count(); ++i) {
    // With 6 labels and 4 names, the last two labels are switched off; names beyond the labels are
    // only logged.
    m_labels[i]->Owner()->SetActive(i < names.Count());
    if (i < names.Count()) m_labels[i]->SetText(names[i]);
  }
  if (names.Count() > m_labels.Count()) EngineLog(LogLevel::Error, "DestinyInfoOnLeft need more label");
}
