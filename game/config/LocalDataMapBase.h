// The client's tables: CSV files of which each fills one table class. A class is known by its name to the
// registry (VNLocalDataManager), which says which file it reads and when:
//
//   class UrlMap : public LocalDataMapBase { void SetMapCsv(List<Text> rows) override; ... };
//   CLIENT_TABLE(UrlMap);                                                       in UrlMap.cpp
//
// Rows are split at every comma; there are no quotes. A row that doesn't fit throws, and the whole table is
// missing.
#pragma once

#include "engine/base/Record.h"

class LocalDataMapBase : public Shared {
 public:
  virtual void SetMapCsv(
      List<Text> rows) = 0;  // all lines of the file, the header too; CR stays at their ends
};

// The cells of one row, read in order. Numbers may have blanks around them; an empty cell is 0 or false.
class Cells {
 public:
  explicit Cells(const Text& row) : m_cells(row.Split(",")) {}
  int Count() const { return m_cells.Count(); }
  Text GetText(int column) const { return m_cells[column]; }  // throws for a missing cell, as all of these do
  int GetInt(int column) const;
  float GetFloat(int column) const;
  bool GetBool(int column) const;
  template <NamedEnum E>  // a member's name in any letter case, or its number
  E GetEnum(int column) const {
    auto value = ParseEnum<E>(GetText(column).Trim(), true);
    if (!value) ThrowCell(column);
    return *value;
  }
  List<int> GetInts(int column, std::string_view separator = "|") const;

 private:
  [[noreturn]] void ThrowCell(int column) const;

  List<Text> m_cells;
};

// One record from a row: its fields are the columns, in order.
void ReadRow(const RecordType& type, void* record, const Text& row);
template <class Row>
Ref<Row> ReadRow(const Text& row) {
  Ref<Row> record = New<Row>();
  ReadRow(Row::StaticType(), record.Get(), row);
  return record;
}

class TableClass {
 public:
  TableClass(const char* name, Ref<LocalDataMapBase> (*make)());
  static Ref<LocalDataMapBase> Make(const Text& name);  // none for a class that isn't there
};
#define CLIENT_TABLE(Name) \
  static const TableClass table##Name(#Name, []() -> Ref<LocalDataMapBase> { return New<Name>(); })
