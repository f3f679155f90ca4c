#include "clientdll/AccountFile.h"

#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"

namespace {

constexpr std::string_view endOfPiece = "= ";    // and a number that tells whether the piece is whole
constexpr std::size_t mostChanges = 16'000'000;  // before the file is written anew

std::string LineOf(const std::string& record, const std::string& json) {
  return record + ' ' + json + '\n';
}

std::string EndOf(std::string_view piece) {
  std::uint64_t hash = 14695981039346656037u;
  for (unsigned char c : piece) hash = (hash ^ c) * 1099511628211u;
  return Str(endOfPiece, hash, "\n").String();
}

}  // namespace

void AccountFile::Open(const Text& path) {
  *this = AccountFile();
  m_path = path.String();
  if (m_path.empty()) return;
  Text file = Files::Read(m_path), lastLogin = Files::Read(m_path + ".last");
  if (!Read(file)) {
    m_isOlder = Read(lastLogin);
    // Who can save it later finds it beside the new one.
    if (!file.IsNone()) {
      Guarded("keeping a damaged account", [&] { Files::Write(m_path + ".damaged", file); });
    }
  }
  if (m_isOlder) EngineLog(LogLevel::Warning, "an account was damaged: it goes on as it was before");
  if (!m_records.empty()) Guarded("tidying an account", [&] { Rewrite(); });
}

void AccountFile::KeepLogin() {
  if (m_path.empty()) return;
  Guarded("keeping an account", [&] {
    if (Text file = Files::Read(m_path); !file.IsNone()) Files::Write(m_path + ".last", file);
  });
}

// Pieces count from the first on as long as each one's end fits. What follows the last end was being written
// when the program was killed. Only files of early versions have no end at all; but a part of a file hasn't,
// either, so they count where nothing else is left.
bool AccountFile::Read(const Text& text) {
  if (text.IsNone()) return false;
  std::string_view file = text.View();
  std::map<std::string, std::string> piece;
  std::size_t begin = 0;
  for (std::size_t at = 0, end; (end = file.find('\n', at)) != file.npos; at = end + 1) {
    std::string_view line = file.substr(at, end - at);
    if (line.starts_with(endOfPiece)) {
      if (file.substr(at, end + 1 - at) != EndOf(file.substr(begin, at - begin))) {
        m_isOlder = begin > 0;
        return m_isOlder;
      }
      for (auto& [record, json] : piece) m_records[record] = json;
      piece.clear();
      begin = end + 1;
    } else if (auto blank = line.find(' '); blank != line.npos) {
      piece[std::string(line.substr(0, blank))] = line.substr(blank + 1);
    }
  }
  if (begin == 0 && !Files::Exists(m_path + ".last")) m_records = piece;
  return !m_records.empty();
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
  if (m_path.empty() || (changes.empty() && m_isWhole)) return;
  if (!m_isWhole || !m_size || m_size > m_sizeWhenNew + mostChanges) return Rewrite();
  m_isWhole = false;
  changes += EndOf(changes);
  Files::Append(m_path, changes);
  m_size += changes.size();
  m_isWhole = true;
}

void AccountFile::Rewrite() {
  m_isWhole = false;
  std::string all;
  for (auto& [record, json] : m_records) {
    if (!json.empty()) all += LineOf(record, json);
  }
  all += EndOf(all);
  std::string beside = m_path + ".whole";
  Files::CreateFolder(Files::Folder(m_path));
  Files::Write(beside, all);
  Files::Sync(beside);
  std::filesystem::rename(beside, m_path);
  m_size = m_sizeWhenNew = all.size();
  m_isWhole = true;
}
