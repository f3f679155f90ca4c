/*
 * Fills a map from key to text and answers lookups, with a static shortcut that works before the
 * table is loaded.
 */
#include "game/config/LanguageMap.h"

#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(LanguageMap);

// Only the first comma parts key and text.
void LanguageMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    int comma = rows[i].Find(",");
    // Passes over lines without a comma or with a key of one character. In Atk,"Hit, hard" the
    // comma is at 3, and the value becomes: Hit, hard.
    if (comma < 2) continue;
    Text key = rows[i].Sub(0, comma), value = rows[i].Sub(comma + 1).Replace("\"", "");
    if (!value.IsEmpty() && !m_contentMap.Contains(key)) m_contentMap.Add(key, value);
  }
}

Text LanguageMap::Translate(Text key, bool defaultUseKey) const {
  return m_contentMap.Find(key, defaultUseKey ? key : "");
}

Text LanguageMap::Named(const Text& key) {
  auto texts = VNLocalDataManager::GetLocalDataMap<LanguageMap>();
  return texts ? texts->Translate(key, true) : key;
}
