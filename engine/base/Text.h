// Text: UTF-8, never changed in place, cheap to copy, and possibly none, which differs from "" but shows and
// joins like it. Lengths, positions and cuts with 16 in their name count UTF-16 units, as names and chat
// limits do.
//
// Texts are put together with Str("Label_", 3); numbers in them look the same in every locale.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

template <class T>
class List;

class Text {
 public:
  Text() = default;
  Text(std::nullptr_t) {}
  Text(const char* text);  // null gives none
  Text(std::string_view text);
  Text(const std::string& text) : Text(std::string_view(text)) {}
  Text(const Text& other) : m_chars(other.m_chars) {
    if (m_chars) ++m_chars->uses;
  }
  Text(Text&& other) noexcept : m_chars(other.m_chars) { other.m_chars = nullptr; }
  ~Text() { Drop(); }
  Text& operator=(Text other) noexcept {
    std::swap(m_chars, other.m_chars);
    return *this;
  }

  bool IsNone() const { return !m_chars; }
  bool IsEmpty() const { return !m_chars || m_chars->size == 0; }   // none or ""
  std::size_t Size() const { return m_chars ? m_chars->size : 0; }  // in bytes
  std::string_view View() const {
    return m_chars ? std::string_view(Data(), m_chars->size) : std::string_view();
  }
  operator std::string_view() const { return View(); }
  const char* CStr() const { return m_chars ? Data() : ""; }
  std::string String() const { return std::string(View()); }

  // None and "" are not equal.
  friend bool operator==(const Text& a, const Text& b) {
    return a.IsNone() == b.IsNone() && a.View() == b.View();
  }
  friend bool operator==(const Text& a, const char* b) {
    return b ? !a.IsNone() && a.View() == b : a.IsNone();
  }
  friend bool operator<(const Text& a, const Text& b) { return a.View() < b.View(); }  // by bytes

  int Length16() const;
  char16_t At16(int index) const;  // throws outside
  Text Sub16(int start) const;     // both throw outside, as At16
  Text Sub16(int start, int length) const;

  // All ordinal, case-sensitive and free of any locale. Positions are in bytes, -1 when not found.
  int Find(std::string_view part, int from = 0) const;
  int FindLast(std::string_view part) const;
  bool Contains(std::string_view part) const { return Find(part) >= 0; }
  bool StartsWith(std::string_view part) const { return View().starts_with(part); }
  bool EndsWith(std::string_view part) const { return View().ends_with(part); }
  Text Sub(int start, int length = -1) const;                        // bytes; clamped to what is there
  Text Replace(std::string_view part, std::string_view with) const;  // one pass over all places
  Text Trim() const;                                                 // see Trimmed
  Text Lower() const;                                                // ASCII letters
  Text Upper() const;

  // "a,b," gives three pieces, "" gives one.
  List<Text> Split(std::string_view separator) const;
  List<Text> SplitFilled(std::string_view separator) const;  // leaves empty pieces out

 private:
  struct Chars {
    std::uint32_t uses;
    std::uint32_t size;
  };
  const char* Data() const { return reinterpret_cast<const char*>(m_chars + 1); }
  void Drop();

  Chars* m_chars = nullptr;
};

template <>
struct std::hash<Text> {
  std::size_t operator()(const Text& text) const { return std::hash<std::string_view>()(text.View()); }
};

std::string_view Trimmed(std::string_view text);  // without blanks, tabs and line breaks around it

std::u16string ToUtf16(std::string_view text);  // invalid bytes become the replacement character
Text FromUtf16(std::u16string_view text);

// The default text form of a number: "." in every locale, no trailing zeros, up to 7 significant digits of a
// float and 15 of a double, 1E+07 and 1E+15 from there on; "True" and "False". Numbers.h has other forms.
void AppendNumber(std::string& out, bool value);
void AppendNumber(std::string& out, std::int64_t value);
void AppendNumber(std::string& out, std::uint64_t value);
void AppendNumber(std::string& out, float value);
void AppendNumber(std::string& out, double value);

template <class T>
void AppendTo(std::string& out, const T& value) {
  if constexpr (std::is_same_v<T, char>) {
    out += value;
  } else if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>) {
    AppendNumber(out, value);
  } else if constexpr (std::is_enum_v<T>) {
    out += NameOf(value).View();
  } else if constexpr (std::is_unsigned_v<T>) {
    AppendNumber(out, static_cast<std::uint64_t>(value));
  } else if constexpr (std::is_integral_v<T>) {
    AppendNumber(out, static_cast<std::int64_t>(value));
  } else if constexpr (std::is_pointer_v<T>) {
    if (value) out += value;
  } else {
    out += std::string_view(value);
  }
}

// One text of all parts in their default form: Str("Btn_", index, "/", name).
template <class... Parts>
Text Str(const Parts&... parts) {
  std::string out;
  (AppendTo(out, parts), ...);
  return Text(out);
}

template <class T>
Text ToText(const T& value) {
  return Str(value);
}

// Join(ids, ",") gives "3,4,5".
template <class T>
Text Join(const List<T>& items, std::string_view separator) {
  std::string out;
  for (int i = 0; i < items.Count(); ++i) {
    if (i) out += separator;
    AppendTo(out, items[i]);
  }
  return out;
}

Text operator+(const Text& a, const Text& b);
