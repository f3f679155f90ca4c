// Loading all of the client's tables, beside merely reading the same files and splitting them at commas.
#include <benchmark/benchmark.h>

#include <fstream>
#include <iterator>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/LocalDataMapBase.h"

namespace {

// Finds the packaged tables that exist, then loads each through its class, or only reads and cuts
// up the same files as a measure of the least such work can cost. Both go through the one list
// that Tables builds at its first call and keeps.
struct Table {
  Text file, name;
};

const std::vector<Table>& Tables() {
  static const std::vector<Table> tables = [] {
    std::vector<Table> found;
    auto add = [&](const char* key, const char* name) {
      Text file = Str(Paths::Packaged(), "/clientdata/", key, ".csv");
      if (Files::Exists(file)) found.push_back({file, name});
    };
// Each entry of the included list becomes a call of add, with the file's key and the class's name
// as strings; the other kinds of table are treated alike.
#define EARLIEST_TABLE(key, table) add(#key, #table);
#define AWAKE_TABLE EARLIEST_TABLE
#define START_TABLE EARLIEST_TABLE
#define NORMAL_TABLE EARLIEST_TABLE
#include "game/config/Tables.inc"
    return found;
  }();
  return tables;
}

void LoadTables(benchmark::State& state) {
  for (auto _ : state) {
    for (const Table& table : Tables()) {
      List<Text> rows = Files::Read(table.file).Split("\n");
      // Drops what follows the last line break, so a file has to end with one or it loses its last
      // row.
      rows.RemoveAt(rows.Count() - 1);
      TableClass::Of(table.name).make()->SetMapCsv(rows);
    }
  }
  state.counters["tables"] = static_cast<double>(Tables().size());
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

void SplitTables(benchmark::State& state) {
  std::int64_t bytes = 0;
  for (auto _ : state) {
    for (const Table& table : Tables()) {
      std::ifstream file(table.file.CStr(), std::ios::binary);
      std::string text{std::istreambuf_iterator<char>(file), {}};
      std::vector<std::string> cells;
      for (std::size_t start = 0, end; start < text.size(); start = end + 1) {
        // Without the min, a last cell with no separator would give npos, and npos + 1 wraps to 0
        // and starts the text over.
        end = std::min(text.find_first_of(",\n", start), text.size());
        cells.push_back(text.substr(start, end - start));
      }
      benchmark::DoNotOptimize(cells.data());
      bytes += static_cast<std::int64_t>(text.size());
    }
  }
  state.SetBytesProcessed(bytes);
}
BENCHMARK(SplitTables)->Unit(benchmark::kMillisecond);

}  // namespace
