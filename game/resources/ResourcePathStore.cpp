/*
 * Fills m_paths from rows that hold a path and a type number; rows with fewer than two parts are
 * skipped without a word, bad numbers are logged.
 */
#include "game/resources/ResourcePathStore.h"

#include "engine/base/Numbers.h"

CLIENT_TABLE(ResourcePathStore);

void ResourcePathStore::SetMapCsv(List<Text> rows) {
  for (const Text& row : rows) {
    List<Text> atoms = row.Split(",");
    if (atoms.Count() < 2) continue;
    auto type = ParseInt32(atoms[1]);
    // Count itself is refused: 13 passes, 14 doesn't.
    if (!type || *type < 0 || *type >= ToInt(ResourceType::Count)) {
      EngineLog(LogLevel::Error, Str("atoms[1]:  ", atoms[1]));
      continue;
    }
    m_paths.Add(atoms[0], static_cast<ResourceType>(*type));
  }
}
