// The client's tables: CSV files of which each fills one table class. A class is known by its name to the
// registry (VNLocalDataManager), which says which file it reads and when:
//
//   class UrlMap : public LocalDataMapBase { void SetMapCsv(List<Text> rows) override; ... };
//   CLIENT_TABLE(UrlMap);                                                       in UrlMap.cpp
//
// Most tables are lists of rows, whose columns are fields in order:
//
//   void LoadingTipsDataMap::SetMapCsv(List<Text> rows) {
//     using Row = LoadingTipsData;
//     TipsDataList = ReadRows<Row>(rows, &Row::id, &Row::grounpId, &Row::description);
//   }
//
// Others go through the cells of each line:
//
//   for (const Cells& cells : FilledLines(rows)) m_texts.Add(cells.GetInt(0), cells.GetText(1));
//
// Lines are split at every comma; there are no quotes. A line that doesn't fit throws, and the whole table is
// missing.
#pragma once

#include <typeindex>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"

class LocalDataMapBase : public Shared {
 public:
  // All lines of the file, the header too; in a file with CR LF they end in CR.
  virtual void SetMapCsv(List<Text> rows) = 0;
};

// The cells of one line. Numbers may have blanks around them; an empty cell is 0 or false. A missing cell
// throws.
class Cells {
 public:
  explicit Cells(const Text& line, int number = 1);  // which is told of what doesn't fit
  int Count() const { return m_cells.Count(); }

  Text GetText(int column) const { return m_cells[column]; }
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
  Vec3 GetPoint(int column, Vec3 otherwise = {}) const;  // "1|2|3"; another one for anything shorter

  template <class T>
  T Get(int column) const;

 private:
  template <class T>
  T Number(int column, const Text& text, std::optional<T> number) const;
  [[noreturn]] void ThrowCell(int column) const;

  List<Text> m_cells;
  int m_line;
};

template <class T>
T Cells::Get(int column) const {
  if constexpr (std::is_same_v<T, int>) {
    return GetInt(column);
  } else if constexpr (std::is_same_v<T, float>) {
    return GetFloat(column);
  } else if constexpr (std::is_same_v<T, bool>) {
    return GetBool(column);
  } else if constexpr (std::is_same_v<T, List<int>>) {
    return GetInts(column);
  } else if constexpr (std::is_same_v<T, List<Text>>) {
    return GetText(column).SplitFilled("|");
  } else if constexpr (std::is_enum_v<T>) {
    return GetEnum<T>(column);
  } else {
    return T(GetText(column));
  }
}

// The lines of a table below its header, but for empty ones. Rows of so many columns may have more cells than
// are read only where the header has them too: a comma within a text would cut it off.
std::vector<Cells> FilledLines(const List<Text>& lines, int columns = 0);

template <class Row, class... Fields>
List<Ref<Row>> ReadRows(const List<Text>& lines, Fields... fields) {
  List<Ref<Row>> rows = List<Ref<Row>>::New();
  for (const Cells& cells : FilledLines(lines, sizeof...(fields))) {
    Ref<Row> row = New<Row>();
    auto read = [&, column = 0](auto& field) mutable {
      field = cells.Get<std::decay_t<decltype(field)>>(column++);
    };
    (read((*row).*fields), ...);
    rows.Add(row);
  }
  return rows;
}

struct TableClass {
  std::type_index type;
  Ref<LocalDataMapBase> (*make)();

  static const TableClass& Of(const Text& name);  // throws for a class that isn't there
  struct Enlisted {
    Enlisted(const char* name, TableClass table);
  };
};
#define CLIENT_TABLE(Name)                       \
  static const TableClass::Enlisted table##Name( \
      #Name, {typeid(Name), []() -> Ref<LocalDataMapBase> { return New<Name>(); }})
