/*
 * Checks that ParseXml keeps elements in order with their lines, that malformed text fails with
 * the file's name and line, and that ParseXml reads back what WriteXml wrote.
 */
#include "engine/base/Xml.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"

namespace {

TEST(Xml, ReadsElementsInOrder) {
  XmlElement root = ParseXml(
      "\xEF\xBB\xBF<?xml version=\"1.0\" encoding=\"utf-8\"?>\n"
      "<!-- files -->\n"
      "<Files kind='a&lt;b'>\r\n"
      "  text <File MD5=\"1\" path=\"a/>\"/>\n"
      "  <Other></Other>\n\n"
      "  <File MD5=\"2\" />\n"
      "</Files>\n",
      "list.xml");
  EXPECT_EQ(root.name, "Files");
  EXPECT_EQ(root.Attribute("kind"), "a<b");
  EXPECT_EQ(root.Attribute("Kind"), "");
  EXPECT_FALSE(root.isSelfClosed);
  Text seen;
  for (auto& child : root.children) seen = Str(seen, child.line, child.name, child.isSelfClosed, " ");
  EXPECT_EQ(seen, "4FileTrue 5OtherFalse 7FileTrue ");
  EXPECT_EQ(root.children[0].attributes[1].second, "a/>");
  EXPECT_TRUE(ParseXml("<v version_str='1.0'/>", "").isSelfClosed);
}

TEST(Xml, NamesTheLineOfAnError) {
  std::string deep;
  for (int i = 0; i < 100'000; ++i) deep += "<a>";
  for (int i = 0; i < 100'000; ++i) deep += "</a>";
  const std::pair<std::string, const char*> cases[] = {{"", "a.xml:1: "},
                                                       {"<a>\n<b>\n</a>", "a.xml:3: "},
                                                       {"<a/>\n<b/>", "a.xml:2: "},
                                                       {"plain", "a.xml:1: "},
                                                       {deep, "a.xml:1: "}};
  for (auto& [text, start] : cases) {
    try {
      ParseXml(text, "a.xml");
      ADD_FAILURE() << text.substr(0, 50);
    } catch (const Error& error) {
      EXPECT_TRUE(std::string_view(error.what()).starts_with(start)) << error.what();
    }
  }
}

TEST(Xml, WritesWhatItReads) {
  XmlElement root("Files");
  // The second name replaces the first, and the quotes, signs and line break must survive
  // escaping.
  root.Add("File").Set("name", "old").Set("md5", "\"趙\" & <雲>\n").Set("name", "new");
  root.Add("Empty");
  XmlElement read = ParseXml(WriteXml(root), "");
  ASSERT_EQ(read.children.size(), 2u);
  EXPECT_EQ(read.children[0].attributes, root.children[0].attributes);
  EXPECT_EQ(read.children[0].Attribute("name"), "new");
  for (auto bad : {"", "a b", "1st", "a>"}) EXPECT_THROW(WriteXml(XmlElement(bad)), Error) << bad;
}

}  // namespace
