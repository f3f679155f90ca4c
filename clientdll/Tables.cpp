/*
 * Turns text files into records that the client can hold by address. Tables register themselves
 * when constructed and read their file on the first lookup, once ReadTablesFrom has set the
 * folder. Reload parses a whole file into new rows, checks their keys and only then replaces the
 * old ones. On the way a line is split into cells, spread over several rows if its key is a range,
 * written field by field into a record, completed and copied to a heap that is never freed.
 * Updates take the same path from another folder.
 */
#include "clientdll/Tables.h"

#include <algorithm>
#include <array>

#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "engine/base/Error.h"
#include "engine/base/NativeHeap.h"

namespace {

constexpr std::string_view ending = ".txt";
constexpr std::string_view nextFile =
    "--- ";                            // before its name: the build puts the files of a table together
constexpr int largestFile = 0x500000;  // that the client reads

// Made on first use, since tables in other source files register from their constructors, and the
// order in which globals of different files are built isn't fixed.
std::vector<TableBase*>& Tables() {
  static std::vector<TableBase*> tables;
  return tables;
}

std::string& Folder() {
  static std::string folder;
  return folder;
}

const char* updateFolder = nullptr;  // while a file of it is read

// Never freed: the client may look at a row until the very end.
NativeHeap& Heap() {
  static auto* heap = new NativeHeap;
  return *heap;
}

// The text is copied out of the shared buffer before returning, so a later read can't change it.
// Two threads must not read at the same time. An empty file counts as unreadable.
std::string ReadFile(const std::string& path) {
  static std::array<char, largestFile> buffer;  // of which no more is used than the longest one takes
  int size = Raise::ReadFileAgent(Text(path), buffer.data(), largestFile);
  if (size <= 0) Throw(path + " can't be read");
  return {buffer.data(), static_cast<std::size_t>(size)};
}

std::vector<std::string> CellsOf(const Text& line) {
  std::vector<std::string> cells;
  for (const Text& cell : line.Split("|")) cells.emplace_back(Trimmed(cell));
  return cells;
}

// --- "100..1000"

struct Range {
  // Half open: start is the first character of the range, end the one after its last.
  std::size_t start = 0, end = 0;  // in its cell
  double from = 0, to = 0;
  bool isWhole = true;
};

// Finds the first range in a cell, even inside a nested record. In "4:100..1000:2" the dots are at
// 5; going back to the colon gives start 2, going on to the next gives end 11, and the parts are
// "100" and "1000". At the edges of the cell, npos + 1 wraps to 0 and min cuts npos to the size.
// Dots without a number on both sides are no range.
std::optional<Range> FindRange(std::string_view cell) {
  constexpr std::string_view numbers = "0123456789.-";
  auto dots = cell.find("..");
  if (dots == std::string_view::npos) return {};
  Range range;
  range.start = cell.find_last_not_of(numbers, dots) + 1;
  range.end = std::min(cell.find_first_not_of(numbers, dots), cell.size());
  std::string_view from = cell.substr(range.start, dots - range.start);
  std::string_view to = cell.substr(dots + 2, range.end - dots - 2);
  auto first = ParseDouble(from), last = ParseDouble(to);
  if (!first || !last) return {};
  range.from = *first;
  range.to = *last;
  range.isWhole = ParseInt64(from) && ParseInt64(to);
  return range;
}

// The cell in one of the rows that its line stands for.
std::string Spread(const std::string& cell, int row, int rows) {
  auto range = FindRange(cell);
  if (!range) return cell;
  // For 100..1000 over 10 rows, row 3 gets 100 + 900 * 3 / 9 = 400. The max avoids dividing by 0
  // for a single row.
  double value = range->from + (range->to - range->from) * row / std::max(rows - 1, 1);
  Text text = range->isWhole ? Str(static_cast<std::int64_t>(std::llround(value))) : Str(value);
  // The rest of the cell is searched again, so one cell may hold several ranges.
  return cell.substr(0, range->start) + text.String() + Spread(cell.substr(range->end), row, rows);
}

}  // namespace

TableBase::TableBase(const char* name, const RecordType& (*type)(), Ref<Record> (*make)(),
                     std::vector<const char*> keys, std::vector<Column> columns,
                     std::function<void(Record&)> complete)
    : m_name(name),
      m_type(type),
      m_make(make),
      m_keys(std::move(keys)),
      m_columns(std::move(columns)),
      m_complete(std::move(complete)) {
  // Nothing is read yet, as the folder isn't known at this time. The pointer stays in the list, so
  // a table has to live as long as the library.
  Tables().push_back(this);
}

void TableBase::Load() {
  if (m_isLoaded || Folder().empty()) return;
  // Set before reading, so a faulty file is tried and told once and not at each lookup, and a
  // lookup in this table while its rows are completed doesn't start over. TryAgain clears it if no
  // rows came of it.
  m_isLoaded = true;
  try {
    Reload(Str(Folder(), m_name, ending).String());
  } catch (const Error& error) {
    Raise::HandleException(error.what());
  }
}

void TableBase::Reload(const std::string& file) {
  std::vector<Row> rows = Read(ReadFile(file));
  std::unordered_map<std::string, std::size_t> places;
  for (const Row& row : rows) {
    // The size is taken before the insertion and so equals the row's index in rows. This holds
    // because a repeated key throws.
    if (!places.emplace(row.key, places.size()).second) {
      Throw(Str(m_name, ending, ": two rows ", row.key).String());
    }
  }
  // Reached only if the whole file was good; any throw above leaves the old rows and their index
  // in place together.
  m_rows = std::move(rows);
  m_places = std::move(places);
  m_isLoaded = true;
}

void TableBase::ReadAhead() {
  if (!updateFolder) return;
  try {
    Reload(Str(updateFolder, m_name, ending).String());
  } catch (const Error&) {
    // The update has no such file, or its fault is told when its turn comes.
  }
}

std::vector<TableBase::Row> TableBase::Read(std::string_view text) const {
  Text file = Str(m_name, ending);
  Cells names;
  std::vector<Row> rows;
  int number = 0;
  for (const Text& line : Text(text).Split("\n")) {
    // Blank lines and remarks count too, so that the number in a message is the one in the file.
    ++number;
    if (line.StartsWith(nextFile)) {
      file = Str(m_name, "/", line.Sub(nextFile.size()));
      // Each joined file has a header of its own, so its columns may differ in choice and order.
      // Its line numbers start at 1 again.
      names.clear();
      number = 0;
      continue;
    }
    if (Trimmed(line).empty() || line.StartsWith("#")) continue;
    try {
      if (names.empty()) {
        names = CellsOf(line);
        CheckNames(names);
      } else {
        AddLine(names, CellsOf(line), rows);
      }
    } catch (const Error& error) {
      Throw(Str(file, ":", number, ": ", error.what()).String());
    }
  }
  return rows;
}

// A row without a header is taken for one.
void TableBase::CheckNames(const Cells& names) const {
  // MakeRow uses the fields found by these names without a check, so an unknown one has to stop
  // here.
  for (const std::string& name : names) {
    if (!m_type().Find(name)) Throw("no field " + name);
  }
  // MakeRow also takes for granted that each key column is there.
  for (const char* key : m_keys) {
    if (std::find(names.begin(), names.end(), key) == names.end()) Throw(std::string("no column ") + key);
  }
}

// Only a range in a key column makes several rows: a key of 1..10 gives 10. The other cells are
// spread over that count, and in a line for a single row they are kept as written, dots included.
void TableBase::AddLine(const Cells& names, const Cells& cells, std::vector<Row>& rows) const {
  if (cells.size() != names.size()) Throw("not as many cells as names");
  int count = 1;
  for (std::size_t i = 0; i < names.size(); ++i) {
    bool isKey = std::find(m_keys.begin(), m_keys.end(), names[i]) != m_keys.end();
    auto range = isKey ? FindRange(cells[i]) : std::nullopt;
    if (range) count = static_cast<int>(range->to - range->from) + 1;
  }
  for (int i = 0; i < count; ++i) {
    Cells spread;
    for (const std::string& cell : cells) spread.push_back(count > 1 ? Spread(cell, i, count) : cell);
    rows.push_back(MakeRow(names, spread));
  }
}

// The key joins the cells' text in the order of m_keys, whatever the order of the columns. The
// text is taken as it stands: a key written "01" isn't found by At(1).
TableBase::Row TableBase::MakeRow(const Cells& names, const Cells& cells) const {
  Row row{{}, m_make(), 0};
  for (std::size_t i = 0; i < names.size(); ++i) {
    SetCell(*m_type().Find(names[i]), *row.record.Get(), cells[i]);
  }
  for (const char* key : m_keys) {
    auto at = std::find(names.begin(), names.end(), key);
    if (!row.key.empty()) row.key += ':';
    row.key += cells[at - names.begin()];
  }
  // Has to come before Keep, which copies the record: what is filled in later wouldn't reach the
  // client's copy.
  m_complete(*row.record.Get());
  row.native = Keep(row.record);
  return row;
}

// Writes one cell. An array of four given "10011 10012 10013" fills three places, one element size
// apart, and leaves the fourth as it was; a fifth item would throw. A field that is no array takes
// the cell whole, blanks included.
void TableBase::SetCell(const Field& field, Record& record, std::string_view cell) const {
  if (cell.empty()) return;
  auto column = std::find_if(m_columns.begin(), m_columns.end(), [&](const Column& column) {
    return std::string_view(column.field) == field.name;
  });
  FieldType type = *field.type;
  type.count = 0;
  Field element{field.name, field.offset, &type};
  int left = std::max(field.type->count, 1);
  for (const Text& item : field.type->count ? Text(cell).SplitFilled(" ") : List<Text>{cell}) {
    if (left-- == 0) Throw(std::string("too many items for ") + field.name);
    if (column != m_columns.end()) {
      Address value = column->read(item);
      // Only as many bytes as the element has are copied. On a little-endian machine these are the
      // low ones, so the number of a name fits an int field. The element must not be wider than an
      // Address.
      std::memcpy(reinterpret_cast<char*>(&record) + element.offset, &value, type.size);
    } else {
      SetField(element, &record, item);
    }
    element.offset += type.size;
  }
}

// The pointer holds only until the next Reload, which replaces the vector. The native address in
// the row outlives that.
const TableBase::Row* TableBase::FindRow(std::string_view key) {
  Load();
  auto at = m_places.find(std::string(key));
  return at == m_places.end() ? nullptr : &m_rows[at->second];
}

Address TableBase::Find(std::string_view key) {
  const Row* row = FindRow(key);
  return row ? row->native : 0;
}

// Reads nothing itself. Tables that have rows keep them; the others are read from the new folder
// at their next lookup.
void ReadTablesFrom(const std::string& folder) {
  Folder() = folder;
  for (TableBase* table : Tables()) table->TryAgain();
}

std::string ReadShipped(const char* file) {
  return ReadFile(Folder() + file);
}

Address Keep(const Ref<Record>& record) {
  return KeepNative(record, Heap());
}

// --- Columns.

Address PlaceRecord(const Ref<Record>& record, std::string_view item) {
  // Parts go to the fields in order, so "4:30013:2" sets the first three. Fewer parts leave the
  // remaining fields as they were made.
  auto field = record->DynamicType().Fields().begin();
  for (const Text& part : Text(item).Split(":")) {
    if (field == record->DynamicType().Fields().end()) Throw("too many parts: " + std::string(item));
    SetField(*field++, record.Get(), part);
  }
  return Keep(record);
}

Column TextsIn(const char* field) {
  // The item is only a view of the text being read, so the characters are kept on the lasting
  // heap.
  return {field, [](std::string_view item) { return Heap().Keep(item); }};
}

// --- What the client asks for.

int loadConfigs() {
  return static_cast<int>(Tables().size());
}

// The client asks once a frame, while its loading screen moves.
int doLoadConfig(int index) {
  // Returns the index to go on with, or -1 when done. With 70 tables the answers to 0, 32 and 64
  // are 32, 64 and -1.
  constexpr int atOnce = 32;
  if (index < 0) return -1;
  int end = std::min(index + atOnce, loadConfigs());
  for (; index < end; ++index) Tables()[index]->Load();
  return index < loadConfigs() ? index : -1;
}

void reloadFileDataRes(const char* rd_path, const char* filename) {
  // Lets a row's completion read ahead another table of the same update, through ReadAhead.
  updateFolder = rd_path;
  for (TableBase* table : Tables()) {
    if (Str(table->Name(), ending).View() != filename) continue;
    // A faulty update leaves the rows as they are.
    Guarded(filename, [&] { table->Reload(Str(rd_path, filename).String()); });
  }
  // The path belongs to the caller and isn't used after this call.
  updateFolder = nullptr;
}
