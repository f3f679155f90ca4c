// The rows of the offline game: text tables of the folder sharedata/, read when the first row is asked for.
//
//   # A line for each hero.
//   card_sid_ | cardName_ | init_star_ | skills
//   1001      | 趙雲      | 3          | 10011 10012 10013
//
// Features add rows by files of their own, heroes/FEATURE.txt, with the columns that they need: the build
// makes one table of them.
//
// The first line names fields of the table's record type. What it leaves out and what is empty stays 0 or
// none. Arrays have blanks between their items, and nested records read "4:30013:2", in the order of their
// fields. A key of 1..10 makes ten rows, in which 100..1000 grows evenly from the first row to the last.
//
//   Table<SCardData> heroes("heroes", {"card_sid_"});
//   Address getSCardData(int card_sid) { return heroes.At(card_sid); }
//
// Rows and all that they lead to stay in their place as long as the library is loaded: the client follows
// addresses much later. What the game itself wants to know of a row goes into a record type derived from it.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "abi/Types.h"
#include "engine/base/Numbers.h"

// A column that doesn't hold its values themselves, but says what they are: names or records, for example.
struct Column {
  const char* field;
  std::function<Address(std::string_view item)> read;
};

class TableBase {
 public:
  // The name is that of the file, without its ending.
  TableBase(const char* name, const RecordType& (*type)(), Ref<Record> (*make)(),
            std::vector<const char*> keys, std::vector<Column> columns,
            std::function<void(Record&)> complete);

  const char* Name() const { return m_name; }
  void Load();                                       // unless it is
  void TryAgain() { m_isLoaded = !m_rows.empty(); }  // after a fault in its file
  void Reload(const std::string& file);  // the new rows take over; those that the client knows stay
  void ReadAhead();  // while a file of an update is read: the table's own, whose turn comes later
  Address Find(std::string_view key);  // of several fields: "1001:3"

 protected:
  struct Row {
    std::string key;
    Ref<Record> record;
    Address native;
  };
  const std::vector<Row>& Rows() {
    Load();
    return m_rows;
  }
  const Row* FindRow(std::string_view key);

 private:
  using Cells = std::vector<std::string>;
  std::vector<Row> Read(std::string_view text) const;
  void CheckNames(const Cells& names) const;
  void AddLine(const Cells& names, const Cells& cells, std::vector<Row>& rows) const;
  Row MakeRow(const Cells& names, const Cells& cells) const;
  void SetCell(const Field& field, Record& record, std::string_view cell) const;

  const char* m_name;
  const RecordType& (*m_type)();
  Ref<Record> (*m_make)();
  std::vector<const char*> m_keys;
  std::vector<Column> m_columns;
  std::function<void(Record&)> m_complete;
  bool m_isLoaded = false;
  std::vector<Row> m_rows;
  std::unordered_map<std::string, std::size_t> m_places;  // in m_rows, by key
};

template <class T>
class Table : public TableBase {
 public:
  // What a row has of other columns and tables is filled in by `complete`, before the client sees the row.
  Table(
      const char* name, std::vector<const char*> keys, std::vector<Column> columns = {},
      void (*complete)(T& row) = [](T&) {})
      : TableBase(
            name, &T::StaticType, []() -> Ref<Record> { return New<T>(); }, std::move(keys),
            std::move(columns), [complete](Record& row) { complete(static_cast<T&>(row)); }) {}

  // The row with this key, or none: its address for the client, or the row itself for the game.
  template <class... Key>
  Address At(const Key&... key) {
    return Find(KeyOf(key...));
  }
  template <class... Key>
  Ref<T> Get(const Key&... key) {
    const Row* row = FindRow(KeyOf(key...));
    return row ? Of(*row) : nullptr;
  }
  List<Ref<T>> GetAll() {
    auto all = List<Ref<T>>::New();
    for (const Row& row : Rows()) all.Add(Of(row));
    return all;
  }
  // The first row that passes, or none.
  template <class Test>
  Address First(Test test) {
    for (const Row& row : Rows()) {
      if (test(*Of(row))) return row.native;
    }
    return 0;
  }

  // Fill the client's array with the addresses or the numbers of all rows, and answer how many there are.
  template <int N>
  int Fill(Slots<Address, N> slots) {
    return Fill<N>([&](int i, const Row& row) { slots[i] = row.native; });
  }
  template <int N>
  int FillIds(Slots<int, N> ids) {
    return Fill<N>([&](int i, const Row& row) { ids[i] = ParseInt32(row.key).value_or(0); });
  }

 private:
  static Ref<T> Of(const Row& row) { return static_cast<T*>(row.record.Get()); }
  template <class First, class... More>
  static Text KeyOf(const First& first, const More&... more) {
    if constexpr (sizeof...(more) == 0) {
      return Str(first);
    } else {
      return Str(first, ':', KeyOf(more...));
    }
  }
  template <int N, class Set>
  int Fill(Set set) {
    int count = 0;
    for (const Row& row : Rows()) {
      if (count == N) break;
      set(count++, row);
    }
    return count;
  }
};

void ReadTablesFrom(const std::string& folder);  // which ends in "/"
std::string ReadShipped(const char* file);       // of that folder, which is no table

// A copy of the record that stays, for the client.
Address Keep(const Ref<Record>& record);

// --- Columns of names, and of what addresses lead to.

template <class E>
Column NamesIn(const char* field) {
  return {field, [field](std::string_view item) {
            auto value = ParseEnum<E>(item);
            if (!value) Throw(Str(field, " is never ", item).String());
            return static_cast<Address>(ToInt(*value));
          }};
}

Address PlaceRecord(const Ref<Record>& record, std::string_view item);

template <class T>
Column RecordsIn(const char* field) {
  return {field, [](std::string_view item) { return PlaceRecord(New<T>(), item); }};
}
template <>  // of rewards, which must be whole, and of items that there are
Column RecordsIn<GameClient::PlayerReward>(const char* field);
Column TextsIn(const char* field);
