/*
 * Reads, writes and lists files through POSIX calls and std::filesystem; a change that fails
 * throws an error with the action, the path and the reason. OpenFile holds the descriptor for both
 * ways of reading: ContentsOf copies the bytes, FileView maps them. FileWriter does the writing
 * for Write and Append, and Write sends it to a neighbouring file that a rename then puts in
 * place. The helpers for parts of a path work on the text alone and don't look at the disk.
 */
#include "engine/device/Files.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

namespace fs = std::filesystem;

namespace {

[[noreturn]] void Refuse(std::string_view doing, std::string_view path, const std::string& reason) {
  Throw(std::string(doing) + " " + std::string(path) + ": " + reason);
}

void Check(const std::error_code& error, std::string_view doing, std::string_view path) {
  if (error) Refuse(doing, path, error.message());
}

List<Text> NamesIn(std::string_view path, bool folders) {
  List<Text> names = List<Text>::New();
  std::error_code error;
  // An error ends the listing without a throw: a missing folder gives no names, and one that fails
  // midway gives those found so far.
  for (fs::directory_iterator entry(path, error), end; !error && entry != end; entry.increment(error)) {
    std::error_code unknown;
    // A link counts as what it leads to. An entry that can't be examined counts as a file.
    if (entry->is_directory(unknown) == folders) names.Add(entry->path().filename().string());
  }
  names.Sort();
  return names;
}

// Open for reading; throws when there is no such file. Opening a pipe doesn't wait for who writes to it.
class OpenFile {
 public:
  explicit OpenFile(std::string_view path)
      : m_file(open(std::string(path).c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC)) {
    struct stat about {};
    // The reason is put into words here because close below may change errno.
    std::string reason = m_file < 0 || fstat(m_file, &about) != 0 ? std::strerror(errno)
                         : !S_ISREG(about.st_mode)                ? "it is no file"
                                                                  : "";
    m_size = about.st_size;
    if (reason.empty()) return;
    // When a constructor throws, its destructor doesn't run, so the descriptor has to be closed
    // here.
    if (m_file >= 0) close(m_file);
    Refuse("read", path, reason);
  }
  OpenFile(const OpenFile&) = delete;
  OpenFile& operator=(const OpenFile&) = delete;
  ~OpenFile() { close(m_file); }
  operator int() const { return m_file; }
  std::size_t Size() const { return m_size; }

 private:
  int m_file;
  std::size_t m_size;
};

std::string ContentsOf(std::string_view path) {
  OpenFile file(path);
  std::string contents(file.Size(), '\0');
  std::size_t size = 0;
  // A read may bring less than was asked for, so this goes on until one brings nothing: at the end
  // of the file, or when the buffer is full. A read that a signal interrupted is tried again.
  while (ssize_t count = read(file, contents.data() + size, contents.size() - size)) {
    if (count < 0 && errno != EINTR) Refuse("read", path, std::strerror(errno));
    if (count > 0) size += count;
  }
  contents.resize(size);  // it may have become shorter
  return contents;
}

// Where a link leads nowhere, nobody knows what is behind it. A folder is no file.
bool IsThere(fs::path path) {
  std::error_code error;
  fs::file_type type = fs::status(path, error).type();
  // Only a path that is surely missing goes on from here. One that can't be examined, as in a
  // forbidden folder, counts as there, so that ReadIfThere tries to open it and throws.
  if (type != fs::file_type::not_found) return type != fs::file_type::directory;
  // Climbs to the nearest part of the path that exists, without following links. If "a" is a link
  // to nowhere, "a/b/c" climbs to "a" and counts as there.
  while (path.has_relative_path() && fs::symlink_status(path, error).type() == fs::file_type::not_found)
    path = path.parent_path();
  return fs::is_symlink(path, error) && !fs::exists(path, error);
}

}  // namespace

namespace Files {

bool Exists(std::string_view path) {
  std::error_code error;
  return fs::exists(path, error) && !fs::is_directory(path, error);
}

bool FolderExists(std::string_view path) {
  std::error_code error;
  return fs::is_directory(path, error);
}

Text Read(std::string_view path) {
  try {
    return Exists(path) ? Text(ContentsOf(path)) : Text();
  } catch (const Error&) {
    return nullptr;
  }
}

Text ReadIfThere(std::string_view path) {
  return IsThere(path) ? Text(ContentsOf(path)) : Text();
}

List<Text> ReadLines(std::string_view path) {
  Text contents = Read(path);
  if (contents.IsNone()) return nullptr;
  List<Text> lines = contents.Split("\n");
  // The last line end leaves an empty piece behind it: "a\r\nb\n" splits into "a\r", "b" and "",
  // and comes out as "a" and "b".
  if (lines.Last().IsEmpty()) lines.RemoveAt(lines.Count() - 1);
  for (int i = 0; i < lines.Count(); ++i) {
    if (lines[i].EndsWith("\r")) lines[i] = lines[i].Sub(0, static_cast<int>(lines[i].Size()) - 1);
  }
  return lines;
}

void Write(std::string_view path, std::string_view contents) {
  // In the same folder, because a rename replaces a file in one step only within one file system.
  // When writing fails, this one is removed and the old file stays untouched.
  std::string beside = std::string(path) + ".new";
  std::error_code error;
  try {
    FileWriter(beside).Write(contents);
  } catch (const Error&) {
    fs::remove(beside, error);
    throw;
  }
  fs::rename(beside, path, error);
  Check(error, "write", path);
}

void Sync(std::string_view path) {
  // fsync concerns the file and not just what this descriptor wrote, so opening it again for
  // reading is enough.
  int file = open(std::string(path).c_str(), O_RDONLY | O_CLOEXEC);
  bool isSafe = file >= 0 && fsync(file) == 0;
  std::string reason = std::strerror(errno);
  if (file >= 0) close(file);
  if (!isSafe) Refuse("keep", path, reason);
}

void Append(std::string_view path, std::string_view contents) {
  FileWriter(path, FileWriter::Start::AtEnd).Write(contents);
}

void Delete(std::string_view path) {
  // fs::remove would take an empty folder too, so folders are refused first.
  if (FolderExists(path)) Refuse("delete", path, "it is a folder");
  std::error_code error;
  fs::remove(path, error);
  Check(error, "delete", path);
}

void CreateFolder(std::string_view path) {
  std::error_code error;
  fs::create_directories(path, error);
  Check(error, "create", path);
}

void DeleteFolder(std::string_view path) {
  std::error_code error;
  fs::remove_all(path, error);
  Check(error, "delete", path);
}

List<Text> FoldersIn(std::string_view path) {
  return NamesIn(path, true);
}

List<Text> FilesIn(std::string_view path) {
  return NamesIn(path, false);
}

void CopyFolder(std::string_view from, std::string_view to) {
  std::error_code error;
  fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing, error);
  Check(error, "copy", from);
}

Text Name(std::string_view path) {
  // Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole path is the name.
  return path.substr(path.rfind('/') + 1);
}

Text BareName(std::string_view path) {
  return fs::path(path).stem().string();
}

Text Folder(std::string_view path) {
  return fs::path(path).parent_path().string();
}

Text ChangeExtension(std::string_view path, std::string_view extension) {
  return fs::path(path).replace_extension(extension).string();
}

bool StaysInside(std::string_view name) {
  // The system would end the path at a zero byte and open something other than the name that was
  // tested.
  if (name.empty() || name.front() == '/' || name.find('\0') != name.npos) return false;
  fs::path path(name);
  // Whole parts are compared: "a/../b" is refused, while "a..b" passes.
  return std::find(path.begin(), path.end(), "..") == path.end();
}

Text Inside(std::string_view folder, std::string_view name) {
  if (!StaysInside(name)) Refuse("open", name, "the name leads out of its folder");
  return Str(folder, "/", name);
}

}  // namespace Files

FileWriter::FileWriter(std::string_view path, Start start) : m_path(path) {
  // O_TRUNC empties the file as soon as it is opened; O_APPEND puts each write at the end as it is
  // at that moment.
  int flags = O_WRONLY | O_CREAT | O_CLOEXEC | (start == Start::AtEnd ? O_APPEND : O_TRUNC);
  m_file = open(m_path.c_str(), flags, 0644);
  if (m_file < 0) Refuse("write", m_path, std::strerror(errno));
}

FileWriter::~FileWriter() {
  close(m_file);
}

void FileWriter::Write(std::string_view piece) {
  while (!piece.empty()) {
    ssize_t written = write(m_file, piece.data(), piece.size());
    if (written < 0 && errno != EINTR) Refuse("write", m_path, std::strerror(errno));
    // The system may take only part of a piece; what it took is cut off and the rest goes into the
    // next round.
    if (written > 0) piece.remove_prefix(written);
  }
}

FileView::FileView(std::string_view path) {
  OpenFile file(path);
  // mmap refuses a length of 0, so an empty file keeps the empty view, and the destructor has
  // nothing to unmap.
  if (!file.Size()) return;
  // The mapping outlasts the descriptor, which closes at the end of this constructor. Views taken
  // from this object end with it.
  void* bytes = mmap(nullptr, file.Size(), PROT_READ, MAP_PRIVATE, file, 0);
  if (bytes == MAP_FAILED) Refuse("read", path, std::strerror(errno));
  m_bytes = {static_cast<const char*>(bytes), file.Size()};
}

FileView::~FileView() {
  if (!m_bytes.empty()) munmap(const_cast<char*>(m_bytes.data()), m_bytes.size());
}
