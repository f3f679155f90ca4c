// Format("{0} costs {1:N0}", name, price): places are filled with the arguments' text forms, or with a number
// in one of the formats of Numbers.h. Too few arguments throw; what an argument says is never a pattern.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Numbers.h"

class FormatArgument {
 public:
  template <class T>
  FormatArgument(const T& value) : m_text(ToText(value)) {
    if constexpr (std::is_constructible_v<Number, T> && !std::is_enum_v<T>) m_number.emplace(value);
  }
  Text In(std::string_view format) const;

 private:
  Text m_text;
  std::optional<Number> m_number;
};

Text FormatList(std::string_view pattern, const std::vector<FormatArgument>& arguments);

template <class... Arguments>
Text Format(std::string_view pattern, const Arguments&... arguments) {
  return FormatList(pattern, {FormatArgument(arguments)...});
}
