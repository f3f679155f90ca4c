/*
 * Turns lines of CSV into typed cells and keeps the register of table classes. FilledLines makes a
 * Cells of each line, whose getters convert on demand and throw with line and column when a cell
 * doesn't fit. The register is filled by the static objects of CLIENT_TABLE and asked through
 * TableClass::Of.
 */
#include "game/config/LocalDataMapBase.h"

#include "engine/base/Enlist.h"
#include "engine/base/Numbers.h"

namespace {

std::map<std::string, TableClass>& Classes() {
  // Made at first use, because the static objects that enlist classes are in other source files
  // and the order in which those are initialized isn't fixed. It is never deleted.
  static auto* classes = new std::map<std::string, TableClass>();
  return *classes;
}

}  // namespace

Cells::Cells(const Text& line, int number)
    : m_cells(line.Replace("\r", "").Replace("\t", "").Split(",")), m_line(number) {}

void Cells::ThrowCell(int column) const {
  Throw(Str("line ", m_line, " has \"", m_cells[column], "\" in column ", column + 1, ", which doesn't fit")
            .String());
}

template <class T>
T Cells::Number(int column, const Text& text, std::optional<T> number) const {
  // Must precede the next check, since a blank cell gives no number either.
  if (Trimmed(text).empty()) return 0;
  if (!number) ThrowCell(column);
  return *number;
}

int Cells::GetInt(int column) const {
  return Number(column, m_cells[column], ParseInt32(m_cells[column]));
}
float Cells::GetFloat(int column) const {
  return Number(column, m_cells[column], ParseFloat(m_cells[column]));
}

bool Cells::GetBool(int column) const {
  Text cell = m_cells[column].Trim().Lower();
  bool isTrue = cell == "true" || cell == "1";
  // Any other word, such as "yes", throws instead of passing for false.
  if (!isTrue && !cell.IsEmpty() && !(cell == "false") && !(cell == "0")) ThrowCell(column);
  return isTrue;
}

List<int> Cells::GetInts(int column, std::string_view separator) const {
  auto numbers = List<int>::New();
  for (Text part : m_cells[column].SplitFilled(separator)) {
    numbers.Add(Number(column, part, ParseInt32(part)));
  }
  return numbers;
}

Vec3 Cells::GetPoint(int column, Vec3 otherwise) const {
  auto parts = m_cells[column].Split("|");
  // Parts after the third are ignored, and a blank one is 0: "1| |3|4" gives (1, 0, 3).
  if (parts.Count() < 3) return otherwise;
  auto number = [&](int i) { return Number(column, parts[i], ParseFloat(parts[i])); };
  return {number(0), number(1), number(2)};
}

std::vector<Cells> FilledLines(const List<Text>& lines, int columns) {
  std::vector<Cells> filled;
  for (int i = 1; i < lines.Count(); ++i) {
    if (lines[i].Trim().IsEmpty()) continue;
    filled.emplace_back(lines[i], i + 1);
    // With 4 fields and a header of 5 cells, 5 cells pass and a sixth throws. Without a column
    // count nothing is checked.
    bool isTooLong = columns && filled.back().Count() > std::max(columns, Cells(lines[0]).Count());
    if (isTooLong) Throw(Str("line ", i + 1, " has more cells than the table has columns").String());
  }
  return filled;
}

TableClass::Enlisted::Enlisted(const char* name, TableClass table) {
  Enlist(Classes(), "table class", name, table);
}

const TableClass& TableClass::Of(const Text& name) {
  auto at = Classes().find(name.String());
  if (at == Classes().end()) Throw(Str("there is no table class ", name).String());
  return at->second;
}
