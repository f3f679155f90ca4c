// ConfigUtlis: small INI files: sections of typed "key=value" lines, in the order in which they were first
// set. Every change rewrites the whole file; comments are not kept.
//
//   [UserData]
//   ResVersion=3
#pragma once

#include <variant>

#include "engine/base/Map.h"
#include "engine/base/Text.h"

class ConfigUtlis : public Shared {
 public:
  // "true" and "false" in any case, numbers with a point, whole numbers, and texts between double quotes.
  using Value = std::variant<std::monostate, int, bool, float, Text>;

  // Both throw for a value of no known type.
  explicit ConfigUtlis(Text path);  // made by the first change when it is missing
  explicit ConfigUtlis(const List<Text>& lines) { Parse(lines); }  // which are saved nowhere

  template <class T>
  T Get(Text section, Text key) const {  // a missing or differently typed one reads as the type's first value
    auto keys = m_content.Find(section);
    const T* value = keys && keys.Contains(key) ? std::get_if<T>(&keys[key]) : nullptr;
    return value ? *value : T();
  }
  void Set(Text section, Text key, Value value);
  void Delete(Text section, Text key);
  Map<Text, Value> GetSection(Text section) const { return m_content.Find(section); }

 private:
  void Parse(const List<Text>& lines);
  void Save() const;

  Text m_path;
  Map<Text, Map<Text, Value>> m_content = Map<Text, Map<Text, Value>>::New();
};
