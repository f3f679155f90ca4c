#include "game/config/LocalDataMapBase.h"

#include "engine/base/Enlist.h"
#include "engine/base/Numbers.h"

namespace {

template <class T, class Parse>
T NumberIn(const Text& cell, Parse parse) {
  if (Trimmed(cell).empty()) return 0;
  auto value = parse(cell);
  if (!value) Throw(Str("a cell holds \"", cell, "\" where a number should be").String());
  return *value;
}

std::map<std::string, TableClass>& Classes() {
  static auto* classes = new std::map<std::string, TableClass>();
  return *classes;
}

}  // namespace

Cells::Cells(const Text& line) : m_cells(line.Replace("\r", "").Split(",")) {}

void Cells::ThrowCell(int column) const {
  Throw(Str("a cell holds \"", m_cells[column], "\", which it can't").String());
}

int Cells::GetInt(int column) const {
  return NumberIn<int>(m_cells[column], ParseInt32);
}
float Cells::GetFloat(int column) const {
  return NumberIn<float>(m_cells[column], ParseFloat);
}

bool Cells::GetBool(int column) const {
  Text cell = m_cells[column].Trim().Lower();
  if (!cell.IsEmpty() && !(cell == "true") && !(cell == "false")) {
    Throw(Str("a cell holds \"", cell, "\" where true or false should be").String());
  }
  return cell == "true";
}

List<int> Cells::GetInts(int column, std::string_view separator) const {
  List<int> numbers = List<int>::New();
  for (Text part : m_cells[column].SplitFilled(separator)) numbers.Add(NumberIn<int>(part, ParseInt32));
  return numbers;
}

TableClass::Enlisted::Enlisted(const char* name, TableClass table) {
  Enlist(Classes(), "table class", name, table);
}

const TableClass& TableClass::Of(const Text& name) {
  auto at = Classes().find(name.String());
  if (at == Classes().end()) Throw(Str("there is no table class ", name).String());
  return at->second;
}
