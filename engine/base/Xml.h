// XML as a tree of elements: names, attributes and children in their order. Text between elements, comments
// and the like are left out.
//
//   for (const XmlElement& file : ParseXml(text, path).children) files.Add(file.Attribute("MD5"));
//
//   XmlElement root("Files");
//   root.Add("File").Set("MD5", md5);
//   Files::Write(path, WriteXml(root));
#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Text.h"

struct XmlElement {
  explicit XmlElement(const Text& name) : name(name) {}

  Text Attribute(std::string_view attribute) const;  // "" when it isn't there
  XmlElement& Set(const Text& attribute, const Text& value);
  XmlElement& Add(const Text& child);  // stays until the next one is added

  Text name;
  std::vector<std::pair<Text, Text>> attributes;
  std::vector<XmlElement> children;
  int line = 0;               // in the text that was parsed, from 1
  bool isSelfClosed = false;  // written as <name/>
};

// The root element. Malformed text throws an error that begins with source:line, the source being the file's
// name or whatever tells the reader where to look.
XmlElement ParseXml(std::string_view text, std::string_view source);

// Whether an element or attribute may be called so.
bool IsXmlName(std::string_view name);

// Indented, with a declaration in front. Throws for names that XML can't hold.
Text WriteXml(const XmlElement& root);
