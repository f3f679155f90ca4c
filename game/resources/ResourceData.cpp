#include "game/resources/ResourceData.h"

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
  for (const XmlElement& element : ParseXml(xml, "ResourceVersion.xml").children) {
    ResourceData file(element);
    // The login page of a wireless network is well-formed, too.
    if (file.fileLocalName.IsEmpty()) Throw("no list of files: an element names none");
    if (Files::StaysInside(file.fileLocalName)) {
      list.Add(file);
    } else {
      EngineLog(LogLevel::Error, Str("an update has no business with the file ", file.fileLocalName));
    }
  }
  return list;
}
