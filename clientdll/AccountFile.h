// What is kept of an account: records by their names, as JSON. A save appends what has changed, so that it
// costs little however much there is. Now and then the file is written anew, with its copy.
//
//   file.Open(path);         the account as it was last, or a few minutes before (IsOlder); throws when it is
//                            there, but can't be read
//   file.Change(record, json); file.Save();
#pragma once

#include <map>
#include <string>

#include "engine/device/KeptFile.h"

class AccountFile {
 public:
  void Open(const Text& path);  // "" for one that lives in memory only
  bool IsOlder() const { return m_file.IsOlder(); }
  const std::string& Saved(const std::string& record);

  bool Change(const std::string& record, const std::string& json);  // false when it says the same
  void Save();  // the changes; throws when they can't be kept

 private:
  void Rewrite();

  KeptFile m_file;
  std::map<std::string, std::string> m_records;
  std::string m_changes;
  bool m_isKept = false;
  int m_pieces = 0;  // that can follow until it is written anew
};
