/*
 * Reads a list of files from XML and writes single entries back under the same attribute names.
 * ReadList checks the size first, then the form, then each name.
 */
#include "game/resources/ResourceData.h"

#include <algorithm>

#include "engine/base/Xml.h"
#include "engine/device/Files.h"

ResourceData::ResourceData(const XmlElement& element)
    : fileLocalName(element.Attribute("fileLocalName")),
      fileServerName(element.Attribute("fileServerName")),
      MD5(element.Attribute("MD5")) {}

void ResourceData::AddTo(XmlElement& root) const {
  root.Add("File").Set("fileLocalName", fileLocalName).Set("fileServerName", fileServerName).Set("MD5", MD5);
}

List<ResourceData> ResourceData::ReadList(const Text& xml) {
  List<ResourceData> list = List<ResourceData>::New();
  constexpr std::ptrdiff_t most = 50'000;  // counted before each takes a hundred times its text
  // Closing tags count as well: an entry that closes itself uses one of the 50,000, one with a
  // separate end tag uses two.
  if (std::count(xml.View().begin(), xml.View().end(), '<') > most) Throw("a list of too many files");
  XmlElement root = ParseXml(xml, "ResourceVersion.xml");
  // The login page of a wireless network is well-formed, too.
  if (root.name.Lower() == "html") Throw("no list of files, but a page");
  for (const XmlElement& element : root.children) {
    ResourceData file(element);
    // An entry without a name rejects the whole list, while one that leads out of its folder only
    // drops itself.
    if (file.fileLocalName.IsEmpty()) Throw("no list of files: an element names none");
    if (Files::StaysInside(file.fileLocalName)) {
      list.Add(file);
    } else {
      EngineLog(LogLevel::Error, Str("an update has no business with the file ", file.fileLocalName));
    }
  }
  return list;
}
