/*
 * Holds two built-in view points until a table replaces them all; its rows, after the heading,
 * keep the order by which VNCameraMgr picks one.
 */
#include "game/battle/flow/VNCameraParaMap.h"

#include "game/battle/flow/NumberRow.h"

CLIENT_TABLE(VNCameraParaMap);

VNCameraParaMap::VNCameraParaMap()
    : m_cameraParas{New<CameraPara>(Vec3{-2.5f, 1.5f, 2.5f}, Quat::FromEuler({20, 130, 0}), 30),
                    New<CameraPara>(Vec3{-2, 1, 0}, Quat::FromEuler({25, 90, 0}), 50)} {}

void VNCameraParaMap::SetMapCsv(List<Text> rows) {
  m_cameraParas.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    auto cells = NumberRow(rows[i], 7);
    // Adds nothing, so later view points move up by one.
    if (cells.empty()) continue;
    m_cameraParas.Add(New<CameraPara>(Vec3{cells[0], cells[1], cells[2]},
                                      Quat::FromEuler({cells[3], cells[4], cells[5]}), cells[6]));
  }
}
