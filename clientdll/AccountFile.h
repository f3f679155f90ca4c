// What is kept of an account: records by their names, as JSON. A save appends what has changed, as one piece
// that the next start finds whole or not at all, so that it costs little however much there is. Now and then
// the file is written anew. What there was at the last login is kept beside it, for the day on which the file
// is damaged.
//
//   file.Open(path);         the account as it was last, or at its last login (IsOlder)
//   file.Change(record, json); file.Save();
//   file.KeepLogin();        once a login has succeeded: from now on this is the last one
#pragma once

#include <map>
#include <string>

#include "engine/base/Text.h"

class AccountFile {
 public:
  void Open(const Text& path);                // "" for one that lives in memory only
  bool IsOlder() const { return m_isOlder; }  // something of it was damaged and is lost
  void KeepLogin();
  const std::string& Saved(const std::string& record) { return m_records[record]; }

  bool Change(const std::string& record, const std::string& json);  // false when it says the same
  void Save();  // the changes; throws when they can't be kept

 private:
  bool Read(const Text& file);  // false when there is nothing that could be trusted
  void Rewrite();

  std::string m_path;
  std::map<std::string, std::string> m_records;
  std::string m_changes;
  std::size_t m_size = 0, m_sizeWhenNew = 0;
  bool m_isWhole = true;  // ends with a complete piece, so that more can follow
  bool m_isOlder = false;
};
