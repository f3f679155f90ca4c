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
  Text file = path.IsEmpty() ? Text() : Files::Read(path);
  if (file.IsNone()) return;
  std::string lastLogin = m_path + ".last";
  Read(file);
  if (!m_records.empty()) {
    Guarded("keeping an account", [&] { Files::Write(lastLogin, file); });
  } else if (Files::Exists(lastLogin)) {
    EngineLog(LogLevel::Error, "an account is damaged: it goes on as it was at its last login");
    Read(Files::Read(lastLogin));
  }
  Guarded("tidying an account", [&] { Rewrite(); });
}

// A piece counts when its end is there and fits. Files of earlier versions have none.
void AccountFile::Read(std::string_view file) {
  std::map<std::string, std::string> piece;
  std::size_t begin = 0;
  for (std::size_t at = 0, end; (end = file.find('\n', at)) != file.npos; at = end + 1) {
    std::string_view line = file.substr(at, end - at);
    if (line.starts_with(endOfPiece)) {
      if (file.substr(at, end + 1 - at) == EndOf(file.substr(begin, at - begin))) {
        for (auto& [record, json] : piece) m_records[record] = json;
      }
      piece.clear();
      begin = end + 1;
    } else if (auto blank = line.find(' '); blank != line.npos) {
      piece[std::string(line.substr(0, blank))] = line.substr(blank + 1);
    }
  }
  if (begin == 0) m_records.insert(piece.begin(), piece.end());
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
