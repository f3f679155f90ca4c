/*
 * Looks up the game's texts by number in the one language column that was kept when the table was
 * read. SetMapCsv chooses that column from the header by the system's language. The TI18N
 * functions fetch the loaded table at each call, so they work before it has come, too, and simply
 * find no text.
 */
#include "game/config/TI18N.h"

#include "engine/assets/Trees.h"
#include "game/config/VNLocalDataManager.h"
#include "game/login/ZGPlatform.h"

CLIENT_TABLE(TI18NDataMap);

TI18NDataMap::TI18NDataMap() : m_texts(m_texts.New()) {}

bool TI18NDataMap::CheckLangExist(int id) const {
  return m_texts.Contains(id);
}
Text TI18NDataMap::GetLangById(int id) const {
  return m_texts.Find(id, "");
}

void TI18NDataMap::SetMapCsv(List<Text> rows) {
  Text wanted = Str("lang_", Xsdk::ZGPlatform::GetSystemLanguageStr());
  // Without taking off the carriage return, a language in the last column wouldn't match its name.
  int column = rows[0].Replace("\r", "").Split(",").IndexOf(wanted);
  // Column 0 holds the numbers, so no language can be there; the fallback is the third column.
  if (column < 1) {
    EngineLog(LogLevel::Error, Str("cannot parse current lang in lang.csv : ", rows[0]));
    column = 2;
  }
  for (const Cells& cells : FilledLines(rows)) {
    m_texts.Add(cells.GetInt(0), column < cells.Count() ? cells.GetText(column) : "");
  }
}

// The bool exists only so that its initializer registers the lookup at program start.
static const bool isAskedByTrees = (OnNumberedText([](int id) { return TI18N::GetLang(id); }), true);

Text TI18N::GetLang(int id) {
  auto table = VNLocalDataManager::GetLocalDataMap<TI18NDataMap>();
  if (!table) return "";
  // Rows end at real line feeds, so the table spells breaks as a backslash and a letter.
  return table->GetLangById(id).Replace("\\n", "\n").Replace("\\r", "\r");
}

Text TI18N::GetLang(int id, std::initializer_list<LangArg> arguments) {
  Text text = GetLang(id);
  if (text.IsEmpty()) return Str("text not find: ", id);
  if (arguments.size() == 0) return text;
  // Two placeholders cut a text into three parts: "a {0} b {1}" gives "a ", "0} b " and "1}".
  if (text.Split("{").Count() != static_cast<int>(arguments.size()) + 1) {
    EngineLog(LogLevel::Error, Str("check the key in lang.csv: ", id));
    return "????";
  }
  int index = 0;
  for (const LangArg& argument : arguments) text = text.Replace(Str("{", index++, "}"), argument.text);
  return text;
}

bool TI18N::CheckLangExist(int id) {
  auto table = VNLocalDataManager::GetLocalDataMap<TI18NDataMap>();
  return table && table->CheckLangExist(id);
}
