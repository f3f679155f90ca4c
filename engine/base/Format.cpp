/*
 * Fills the places of a pattern from left to right, copying the text between them.
 */
#include "engine/base/Format.h"

#include "engine/base/Error.h"

Text FormatArgument::In(std::string_view format) const {
  if (!format.empty() && !m_number) Throw("no number for the format " + std::string(format));
  return format.empty() ? m_text : ToText(*m_number, format);
}

Text FormatList(std::string_view pattern, const std::vector<FormatArgument>& arguments) {
  std::string out;
  for (std::string_view rest = pattern; !rest.empty();) {
    auto open = rest.find('{'), close = rest.find('}', open);
    out += rest.substr(0, open);
    if (open == std::string_view::npos) break;
    auto place = rest.substr(open + 1, close - open - 1);
    // "1:N0" splits into index 1 and format "N0". Without a colon this is the whole length, which
    // leaves the format empty.
    auto colon = std::min(place.find(':'), place.size());
    auto index = ParseUInt16(place.substr(0, colon));
    // This check must come before `close` is used to move on, since npos + 1 would wrap to 0.
    if (close == std::string_view::npos || !index || *index >= arguments.size()) {
      Throw("too few arguments, or a stray brace, in \"" + std::string(pattern) + "\"");
    }
    out += arguments[*index].In(place.substr(std::min(colon + 1, place.size())));
    rest.remove_prefix(close + 1);
  }
  return out;
}
