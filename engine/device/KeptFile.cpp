/*
 * Keeps content in pieces, each followed by a seal line with a hash of that piece. Write replaces
 * the copy beside and then the file itself, while Append adds a sealed piece to the file alone.
 * Read takes the leading pieces whose seals fit, then turns to the copy, then to what ships, and
 * writes back what it rescued from the first two.
 */
#include "engine/device/KeptFile.h"

#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"

namespace {

constexpr std::string_view seal = "= ";  // and a number that tells whether the piece before it is whole
constexpr const char *beside = ".last", *damaged = ".damaged";

std::string SealOf(std::string_view piece) {
  std::uint64_t hash = 14695981039346656037u;
  // The arithmetic wraps at 64 bits. If it changes, files already sealed look damaged.
  for (unsigned char c : piece) hash = (hash ^ c) * 1099511628211u;
  return Str(seal, hash, "\n").String();
}

std::string Sealed(std::string_view piece) {
  std::string line(piece);
  // Seals are looked for at the start of a line, so a piece has to end its last one: "a" is kept,
  // and read back, as "a\n".
  if (!line.ends_with('\n')) line += '\n';
  return line + SealOf(line);
}

// Pieces count from the first on as long as each one's seal fits. What follows the last seal was being
// written when the program was killed.
struct Pieces {
  explicit Pieces(std::string_view file) {
    std::size_t begin = 0;
    for (std::size_t at = 0, end; (end = file.find('\n', at)) != file.npos; at = end + 1) {
      if (!file.substr(at).starts_with(seal)) continue;
      std::string_view piece = file.substr(begin, at - begin);
      isDamaged = file.substr(at, end + 1 - at) != SealOf(piece);
      if (isDamaged) return;
      content += piece;
      // True only for a single piece whose seal ends the file. After an Append, or with a torn
      // end, Take therefore sets the state to Open.
      isOne = begin == 0 && end + 1 == file.size();
      begin = end + 1;
    }
  }
  std::string content;
  bool isDamaged = false, isOne = false;
};

void Replace(const std::string& path, const std::string& content) {
  std::string whole = path + ".whole";
  Files::Write(whole, content);
  // Before the rename, so that the name doesn't lead to contents that haven't reached the disk.
  Files::Sync(whole);
  std::filesystem::rename(whole, path);
}

}  // namespace

KeptFile::KeptFile(const Text& path, Check check, const Text& shipped)
    : m_path(path.String()), m_check(std::move(check)), m_shipped(shipped) {}

Text KeptFile::ReadOne(const std::string& path) const {
  return m_shipped.IsNone() ? Files::ReadIfThere(path) : Files::Read(path);
}

// False when nothing of it can be used.
bool KeptFile::Take(const Text& file, std::string& content) {
  if (file.IsNone()) return false;
  Pieces pieces(file.View());
  m_state = pieces.isOne ? State::Whole : State::Open;
  bool isSealed = !pieces.content.empty();
  std::string found = isSealed ? pieces.content : pieces.isDamaged ? "" : file.String();
  // Without a check, unsealed content counts only while no copy lies beside it: Write makes that
  // copy, and what it writes is sealed.
  bool isFine = m_check ? m_check(found, isSealed) : isSealed || !Files::Exists(m_path + beside);
  if (found.empty() || !isFine) return false;
  m_isOlder |= pieces.isDamaged;
  content = std::move(found);
  return true;
}

std::string KeptFile::Read() {
  std::string content;
  m_isOlder = false;
  m_state = State::Whole;
  Text file = ReadOne(m_path);
  bool isWhole = Take(file, content) && !m_isOlder;
  if (isWhole) return content;
  // Who can save it later finds it beside the new one.
  if (!file.IsNone()) Guarded("keeping a damaged file", [&] { Files::Write(m_path + damaged, file); });
  // Good leading pieces of the file go before the copy, which lacks what was appended since the
  // last Write.
  if (content.empty()) {
    Text last = ReadOne(m_path + beside);
    m_isOlder = Take(last, content) || !file.IsEmpty() || !last.IsEmpty();
  }
  if (m_isOlder && !content.empty())
    EngineLog(LogLevel::Warning, Str("a file was damaged: it goes on as it was before: ", m_path));
  if (content.empty()) return m_shipped.IsNone() ? "" : m_shipped.String();
  Guarded("mending a damaged file", [&] { Write(content); });
  return content;
}

void KeptFile::Write(std::string_view content) {
  m_state = State::Open;
  std::string file = Sealed(content);
  Files::CreateFolder(Files::Folder(m_path));
  // The copy goes first: until it is in place the old file stands, and from then on the copy can
  // replace it.
  Replace(m_path + beside, file);
  Replace(m_path, file);
  m_state = State::Whole;
}

void KeptFile::Append(std::string_view piece) {
  // Stays Open if appending throws, since part of the piece may be in the file.
  m_state = State::Open;
  Files::Append(m_path, Sealed(piece));
  m_state = State::Grown;
}
