/*
 * Turns XML text into a tree of XmlElement and back, with pugixml doing the parsing and the
 * writing. ParseXml has a Reader load the whole text and then copy the elements, parents before
 * children; whatever is wrong ends in Fail, which throws with source and line. WriteXml goes the
 * other way through Write, which checks each name first.
 */
#include "engine/base/Xml.h"

#include <algorithm>
#include <cstring>
#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Error.h"

namespace {

// Deeper nesting is no honest file, and would exhaust the stack.
constexpr int kDeepest = 500;
// More attributes are no honest element, and each is compared with all before it.
constexpr int kMostAttributes = 200;

// Holds only views, so the text and the source must outlive it. One Reader serves one text, as its
// line count only moves forward.
class Reader {
 public:
  Reader(std::string_view text, std::string_view source) : m_text(text), m_source(source) {}

  XmlElement ReadRoot() {
    pugi::xml_document document;
    auto result =
        document.load_buffer(m_text.data(), m_text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) Fail(result.offset, result.description());
    pugi::xml_node root = document.document_element();
    // pugixml accepts several elements at the top. Comments behind the root don't matter here,
    // because parse_default drops them.
    for (auto node = root.next_sibling(); node; node = node.next_sibling()) {
      Fail(node.offset_debug(), "a second root element");
    }
    return ReadElement(root, 0);
  }

 private:
  XmlElement ReadElement(pugi::xml_node node, int depth) {
    std::size_t offset = node.offset_debug();
    if (depth > kDeepest) Fail(offset, "elements are nested too deeply");
    XmlElement element(node.name());
    // Must come before the children are read: their offsets are larger, and LineAt can't go back.
    element.line = LineAt(offset);
    // The parsed tree doesn't tell <a/> from <a></a>, so the text itself is asked.
    element.isSelfClosed = !node.first_child() && EndsWithSlash(offset);
    int left = kMostAttributes;
    for (auto attribute : node.attributes()) {
      // Lets exactly kMostAttributes through and fails at the next one.
      if (left-- == 0) Fail(offset, "too many attributes");
      // When an attribute is repeated, the last value wins, at the place of the first.
      element.Set(attribute.name(), attribute.value());
    }
    for (auto child : node.children()) {
      if (child.type() == pugi::node_element) element.children.push_back(ReadElement(child, depth + 1));
    }
    return element;
  }

  // Of the tag whose name starts here.
  bool EndsWithSlash(std::size_t offset) const {
    // The quotation mark that is open, or 0. Inside a value neither ">" nor the other kind of mark
    // counts, so <a b=">"/> is followed to its real end.
    char quote = 0;
    for (; offset < m_text.size() && (quote || m_text[offset] != '>'); ++offset) {
      char c = m_text[offset];
      if (quote ? c == quote : c == '"' || c == '\'') quote = quote ? 0 : c;
    }
    return m_text[offset - 1] == '/';
  }

  // Elements are asked for in their order, so the text is counted once.
  int LineAt(std::size_t offset) {
    m_line += static_cast<int>(std::count(m_text.begin() + m_counted, m_text.begin() + offset, '\n'));
    m_counted = offset;
    return m_line;
  }

  // Counts from the beginning rather than with LineAt, since it can be called before any element
  // was counted.
  [[noreturn]] void Fail(std::size_t offset, const char* what) {
    auto line = 1 + std::count(m_text.begin(), m_text.begin() + std::min(offset, m_text.size()), '\n');
    Throw(std::string(m_source) + ":" + std::to_string(line) + ": " + what);
  }

  std::string_view m_text, m_source;
  std::size_t m_counted = 0;
  int m_line = 1;
};

// The result points into the name, which must live until pugixml has copied it.
const char* CheckedName(const Text& name) {
  if (!IsXmlName(name)) Throw("no name for XML: \"" + name.String() + "\"");
  return name.CStr();
}

void Write(const XmlElement& element, pugi::xml_node parent) {
  auto node = parent.append_child(CheckedName(element.name));
  for (auto& [name, value] : element.attributes) {
    // Values go in as they are; pugixml escapes them when it saves.
    node.append_attribute(CheckedName(name)).set_value(value.CStr());
  }
  for (const XmlElement& child : element.children) Write(child, node);
}

}  // namespace

Text XmlElement::Attribute(std::string_view attribute) const {
  for (auto& [known, value] : attributes) {
    if (known.View() == attribute) return value;
  }
  return "";
}

XmlElement& XmlElement::Set(const Text& attribute, const Text& value) {
  for (auto& [known, old] : attributes) {
    if (known == attribute) {
      old = value;
      return *this;
    }
  }
  attributes.emplace_back(attribute, value);
  return *this;
}

XmlElement& XmlElement::Add(const Text& child) {
  return children.emplace_back(child);
}

XmlElement ParseXml(std::string_view text, std::string_view source) {
  return Reader(text, source).ReadRoot();
}

// Bytes from 128 on all pass, so letters beyond ASCII are allowed without being looked at one by
// one. Digits, "-" and "." may not come first.
bool IsXmlName(std::string_view name) {
  // Setting bit 32 makes capitals small: "A" is 65 and becomes 97.
  auto isLetter = [](char c) { return (c | 32) >= 'a' && (c | 32) <= 'z'; };
  auto isOther = [](char c) { return (c >= '0' && c <= '9') || c == '-' || c == '.'; };
  auto starts = [&](char c) { return isLetter(c) || c == '_' || c == ':' || (c & 128); };
  return !name.empty() && starts(name[0]) &&
         std::all_of(name.begin(), name.end(), [&](char c) { return starts(c) || isOther(c); });
}

Text WriteXml(const XmlElement& root) {
  pugi::xml_document document;
  Write(root, document);
  std::ostringstream out;
  document.save(out, "  ");
  return out.str();
}
