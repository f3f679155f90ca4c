/*
 * Holds an account as a map from record names to JSON and mirrors it in a file with one line per
 * record. Open reads the lines in order, so that a later one replaces an earlier one of the same
 * name. Change updates the map and collects the new lines, and Save either appends these or has
 * Rewrite put down the whole map.
 */
#include "clientdll/AccountFile.h"

#include <utility>

#include "engine/base/Error.h"

namespace {

constexpr int mostPieces = 30;  // some five minutes of idle play

// Open splits at the first blank and at the line's end, so a record's name can't have a blank, nor
// the JSON a raw line break.
std::string LineOf(const std::string& record, const std::string& json) {
  return record + ' ' + json + '\n';
}

}  // namespace

const std::string& AccountFile::Saved(const std::string& record) {
  // Asking for an unknown record adds an empty one to the map; Rewrite leaves those out.
  return m_records[record];
}

void AccountFile::Open(const Text& path) {
  *this = AccountFile();
  if (path.IsEmpty()) return;
  m_file = KeptFile(path);
  std::string file = m_file.Read();
  // Thrown before m_isKept is set, so a later Save leaves the file alone.
  if (file.empty() && m_file.IsOlder()) Throw(Str("nothing of this account can be used: ", path).String());
  m_isKept = true;
  // A last line without its line break, as from an append cut short, is ignored.
  for (std::size_t at = 0, end; (end = file.find('\n', at)) != file.npos; at = end + 1) {
    std::size_t blank = file.find(' ', at);
    if (blank < end) m_records[file.substr(at, blank - at)] = file.substr(blank + 1, end - blank - 1);
  }
  // Drops outdated lines. Should it fail, m_pieces is still 0 and the next Save with changes
  // rewrites.
  if (!m_records.empty()) Guarded("tidying an account", [&] { Rewrite(); });
}

bool AccountFile::Change(const std::string& record, const std::string& json) {
  std::string& saved = m_records[record];
  if (saved == json) return false;
  saved = json;
  m_changes += LineOf(record, json);
  return true;
}

void AccountFile::Save() {
  std::string changes = std::exchange(m_changes, "");
  bool isOpen = m_file.GetState() == KeptFile::State::Open;
  if (!m_isKept || (changes.empty() && !isOpen)) return;
  // After 30 appended pieces m_pieces is 0, and the file is written whole again.
  if (isOpen || !m_pieces) return Rewrite();
  m_file.Append(changes);
  --m_pieces;
}

void AccountFile::Rewrite() {
  std::string all;
  for (auto& [record, json] : m_records) {
    if (!json.empty()) all += LineOf(record, json);
  }
  m_file.Write(all);
  m_pieces = mostPieces;
}
