#include "engine/device/Settings.h"

#include <charconv>
#include <cstdlib>
#include <map>
#include <variant>

#include "engine/base/Error.h"
#include "engine/device/Files.h"
#include "engine/device/KeptFile.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

constexpr double retryAfter = 10;  // seconds

// On disk each entry is a line, key=7 or key="text, with what would break the line escaped.
constexpr std::pair<char, char> escapes[] = {{'\\', '\\'}, {'\n', 'n'}, {'=', 'e'}};

std::string Escaped(std::string_view text) {
  std::string line;
  for (char c : text) {
    for (auto [plain, escaped] : escapes) {
      if (c == plain) line += '\\', c = escaped;
    }
    line += c;
  }
  return line;
}

std::string Unescaped(std::string_view line) {
  std::string text;
  for (std::size_t i = 0; i < line.size(); ++i) {
    char c = line[i];
    if (c == '\\' && ++i < line.size()) {
      for (auto [plain, escaped] : escapes) {
        if (line[i] == escaped) c = plain;
      }
    }
    text += c;
  }
  return text;
}

using Value = std::variant<int, std::string>;

std::string LineOf(std::string_view key, const Value& value) {
  auto* number = std::get_if<int>(&value);
  return Escaped(key) + "=" +
         (number ? std::to_string(*number) : '"' + Escaped(std::get<std::string>(value))) + "\n";
}

struct Store {
  std::string path;
  KeptFile file;
  bool isRead = false;
  std::map<std::string, Value, std::less<>> values;
  std::string changes;  // lines that aren't in the file yet; of two with one key the later counts
  double refused = -retryAfter;

  void Load(const std::string& from) {
    Flush();
    path = from;
    values.clear();
    changes.clear();
    file = KeptFile(path);
    std::string lines;
    isRead = Guarded("reading the settings", [&] { lines = file.Read(); });
    for (std::size_t start = 0, end; (end = lines.find('\n', start)) != lines.npos; start = end + 1) {
      ReadLine(std::string_view(lines).substr(start, end - start));
    }
    Flush();
  }

  void ReadLine(std::string_view line) {
    std::size_t equals = line.find('=');
    if (equals == line.npos) return;
    std::string key = Unescaped(line.substr(0, equals));
    std::string_view value = line.substr(equals + 1);
    if (value.starts_with('"')) {
      values[key] = Unescaped(value.substr(1));
    } else {
      int number = 0;
      std::from_chars(value.data(), value.data() + value.size(), number);
      values[key] = number;
    }
  }

  void Set(std::string_view key, Value value) {
    auto [at, isNew] = values.try_emplace(std::string(key));
    if (!isNew && at->second == value) return;
    at->second = std::move(value);
    changes += LineOf(key, at->second);
  }

  void Clear() {
    values.clear();
    changes.clear();
    if (IsThere()) Write();
  }

  // What can't be read may be there at the next start. A fresh home goes with the program.
  bool IsThere() const { return isRead && Files::FolderExists(Files::Folder(path)); }

  // Costs a frame next to nothing.
  void Keep() {
    if (file.GetState() == KeptFile::State::Open) {
      if (Clock::UnscaledTime() > refused + retryAfter) Flush();
    } else if (!changes.empty() && IsThere()) {
      Save([&] { file.Append(changes); });
    }
  }

  void Flush() {
    if ((file.GetState() != KeptFile::State::Whole || !changes.empty()) && IsThere()) Write();
  }

  void Write() {
    std::string lines;
    for (auto& [key, value] : values) lines += LineOf(key, value);
    Save([&] { file.Write(lines); });
  }

  void Save(const std::function<void()>& how) {
    if (Guarded("saving the settings", how)) {
      changes.clear();
    } else {
      refused = Clock::UnscaledTime();
    }
  }
};

Store& TheStore() {
  static Store* store = [] {
    std::atexit(Settings::Flush);
    return new Store();  // outlives whatever still asks at exit
  }();
  return *store;
}

Store& Loaded() {
  std::string path = Str(Paths::Home(), "/settings").String();
  if (TheStore().path != path) TheStore().Load(path);
  return TheStore();
}

const bool s_registered = (World::On(Phase::Draw, [] { TheStore().Keep(); }), true);

template <class T>
const T* Find(std::string_view key) {
  auto& values = Loaded().values;
  auto at = values.find(key);
  return at == values.end() ? nullptr : std::get_if<T>(&at->second);
}

}  // namespace

namespace Settings {

bool Has(std::string_view key) {
  return Loaded().values.contains(key);
}

int GetInt(std::string_view key, int otherwise) {
  auto* value = Find<int>(key);
  return value ? *value : otherwise;
}

Text GetText(std::string_view key, const Text& otherwise) {
  auto* value = Find<std::string>(key);
  return value ? Text(*value) : otherwise;
}

void SetInt(std::string_view key, int value) {
  Loaded().Set(key, value);
}

void SetText(std::string_view key, std::string_view value) {
  Loaded().Set(key, std::string(value));
}

void DeleteAll() {
  Loaded().Clear();
}

void Flush() {
  TheStore().Flush();
}

}  // namespace Settings
