// One file of a list that an update server gives: what it is called here and there, and the digest of its
// content.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

struct XmlElement;

struct ResourceData {
  Text fileLocalName, fileServerName, MD5;

  ResourceData() = default;
  explicit ResourceData(const XmlElement& element);
  void AddTo(XmlElement& root) const;  // as <File .../>

  // Throws for what is no list. Files that would lead out of their folder are left out.
  static List<ResourceData> ReadList(const Text& xml);
};
