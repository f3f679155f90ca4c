// FilledLines: the cells of each line of a table below its header, but for empty lines:
//
//   for (const Cells& cells : FilledLines(rows)) m_texts.Add(cells.GetInt(0), cells.GetText(1));
//
// Where all columns are fields in order, ReadRows does it at once.
#pragma once

#include <vector>

#include "game/config/LocalDataMapBase.h"

std::vector<Cells> FilledLines(const List<Text>& lines);
