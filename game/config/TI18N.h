// The game's texts, by number, in the language of the player.
//
//   TI18N::GetLang(2476)                     "" for an unknown number
//   TI18N::GetLang(10538, {50, "金貨"})      fills "{0}" and "{1}"; there must be as many as arguments
#pragma once

#include "game/config/LocalDataMapBase.h"

// An argument of a text.
class LangArg {
 public:
  template <class T>
  LangArg(const T& value) : text(Str(value)) {}
  Text text;
};

namespace TI18N {

Text GetLang(int id);
Text GetLang(int id, std::initializer_list<LangArg> arguments);
bool CheckLangExist(int id);

}  // namespace TI18N

// The table "Lang": a column for each language, named in the header.
class TI18NDataMap : public LocalDataMapBase {
 public:
  TI18NDataMap();
  void SetMapCsv(List<Text> rows) override;
  bool CheckLangExist(int id) const;
  Text GetLangById(int id) const;
  int GetCount() const { return m_texts.Count(); }

 private:
  Map<int, Text> m_texts;
};
