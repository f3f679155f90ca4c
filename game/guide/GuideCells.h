// The cells of a table about lessons: without tabs and line ends. A number must be there.
#pragma once

#include "engine/base/Numbers.h"
#include "game/config/LocalDataMapBase.h"
#include "game/ui/VNCommonFunc.h"

class GuideCells {
 public:
  explicit GuideCells(const Text& line) : m_cells(line.Split(",")) {}

  int Count() const { return m_cells.Count(); }
  Text GetText(int column) const { return VNCommonFunc::RemoveBlankChar(m_cells[column]); }
  int GetInt(int column) const { return Number(column, ParseInt32(GetText(column))); }
  float GetFloat(int column) const {
    return static_cast<float>(Number(column, ParseDouble(GetText(column))));
  }

 private:
  template <class T>
  T Number(int column, std::optional<T> number) const {
    if (!number) Throw(Str("no number in column ", column, ": ", GetText(column)).String());
    return *number;
  }

  List<Text> m_cells;
};
