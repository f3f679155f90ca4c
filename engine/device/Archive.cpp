#include "engine/device/Archive.h"

#include <archive.h>
#include <archive_entry.h>

#include <filesystem>
#include <memory>

#include "engine/device/Files.h"

namespace {

using Progress = std::function<void(std::int64_t, std::int64_t)>;

void ExtractFile(archive* reader, std::int64_t total, const std::string& path, const Progress& progress) {
  FileWriter file(path);
  std::string piece(64 * 1024, '\0');
  std::int64_t done = 0;
  while (la_ssize_t count = archive_read_data(reader, piece.data(), piece.size())) {
    if (count < 0) Throw(archive_error_string(reader));
    file.Write(std::string_view(piece).substr(0, count));
    done += count;
    if (progress) progress(done, total);
  }
}

void ExtractEntry(archive* reader, archive_entry* entry, const std::string& folder,
                  const Progress& progress) {
  const char* name = archive_entry_pathname_utf8(entry);
  if (!name || !Files::StaysInside(name)) Throw("an entry leads out of the folder");
  std::filesystem::path path = std::filesystem::path(folder) / name;
  auto type = archive_entry_filetype(entry);
  if (type == AE_IFDIR) return Files::CreateFolder(path.native());
  if (type != AE_IFREG) Throw("an entry is no plain file");
  Files::CreateFolder(path.parent_path().native());
  try {
    ExtractFile(reader, archive_entry_size(entry), path, progress);
  } catch (const Error&) {
    Files::Delete(path.native());
    throw;
  }
}

}  // namespace

int Extract7z(const std::string& archive, const std::string& folder, const Progress& progress) try {
  std::unique_ptr<::archive, decltype(&archive_read_free)> reader(archive_read_new(), archive_read_free);
  archive_read_support_format_7zip(reader.get());
  if (archive_read_open_filename(reader.get(), archive.c_str(), 64 * 1024)) return 1;
  archive_entry* entry = nullptr;
  int result;
  while ((result = archive_read_next_header(reader.get(), &entry)) == ARCHIVE_OK) {
    ExtractEntry(reader.get(), entry, folder, progress);
  }
  return result == ARCHIVE_EOF ? 0 : 1;
} catch (const Error&) {
  return 1;
}
