// LanguageMap: texts by key: attribute names, captions, notices of the native library. The first text of a
// key counts.
#pragma once

#include "game/config/LocalDataMapBase.h"

class LanguageMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Text Translate(Text key, bool defaultUseKey) const;  // an unknown key: itself, or ""
  static Text Named(const Text& key);                  // the same; the key itself while nothing is loaded

 private:
  Map<Text, Text> m_contentMap = Map<Text, Text>::New();
};
