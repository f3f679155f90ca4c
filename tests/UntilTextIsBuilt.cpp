// Stands in until Text.cpp arrives, whose own definitions win over these weak ones; then this file goes.
#include <cstdlib>
#include <cstring>
#include "engine/base/Text.h"
__attribute__((weak)) Text::Text(std::string_view t) {
  m_chars = static_cast<Chars*>(std::malloc(sizeof(Chars) + t.size() + 1));
  m_chars->uses = 1;
  m_chars->size = t.size();
  std::memcpy(m_chars + 1, t.data(), t.size());
  reinterpret_cast<char*>(m_chars + 1)[t.size()] = 0;
}
__attribute__((weak)) Text::Text(const char* t) {
  if (t) *this = Text(std::string_view(t));
}
__attribute__((weak)) void Text::Drop() {
  if (m_chars && --m_chars->uses == 0) std::free(m_chars);
}
