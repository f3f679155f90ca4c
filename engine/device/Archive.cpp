/*
 * Unpacks 7z archives into a folder, and packs a single content into a new one, with libarchive.
 * Extract7z takes the entries in their order, ExtractEntry checks name and type, and ExtractFile
 * copies the bytes. One allowance from MostBytes is handed down by reference and shrinks across
 * all entries, so it limits their sum. Extract7z reports errors as 1 and leaves files finished
 * before in place, whereas Compress7z throws.
 */
#include "engine/device/Archive.h"

#include <archive.h>
#include <archive_entry.h>

#include <algorithm>
#include <filesystem>
#include <memory>

#include "engine/device/Files.h"
#include "engine/device/Pack.h"

namespace {

using Progress = std::function<void(std::int64_t, std::int64_t)>;

// How much an archive may unpack to. Repeated bytes take next to no room in it.
std::int64_t MostBytes(const std::string& archive) {
  // A small archive may always give 64 MiB, one of 10 MiB gives up to 1000 MiB, and one of 100 MiB
  // stops at 4 GiB. If the size can't be read the allowance is 0, and the first byte unpacked
  // throws.
  constexpr std::int64_t always = 64 << 20, atMost = 4ll << 30, times = 100;
  std::error_code error;
  auto size = static_cast<std::int64_t>(std::filesystem::file_size(archive, error));
  return error ? 0 : std::min(std::max(always, size * times), atMost);
}

void ExtractFile(archive* reader, std::int64_t total, const std::string& path, std::int64_t& left,
                 const Progress& progress) {
  FileWriter file(path);
  std::string piece(64 * 1024, '\0');
  std::int64_t done = 0;
  while (la_ssize_t count = archive_read_data(reader, piece.data(), piece.size())) {
    if (count < 0) Throw(archive_error_string(reader));
    // Counts what really comes out, not the size that the entry claims, which serves only for
    // progress. It is taken off before writing, so nothing beyond the allowance reaches the disk.
    left -= count;
    if (left < 0) Throw("an archive unpacks to more than it may");
    file.Write(std::string_view(piece).substr(0, count));
    done += count;
    if (progress) progress(done, total);
  }
}

void ExtractEntry(archive* reader, archive_entry* entry, const std::string& folder, std::int64_t& left,
                  const Progress& progress) {
  const char* name = archive_entry_pathname_utf8(entry);
  if (!name || !Files::StaysInside(name)) Throw("an entry leads out of the folder");
  // An absolute name would replace the folder here, so the name has to be checked before.
  std::filesystem::path path = std::filesystem::path(folder) / name;
  auto type = archive_entry_filetype(entry);
  if (type == AE_IFDIR) return Files::CreateFolder(path.native());
  // This refuses links as well, through which a later entry could be written elsewhere.
  if (type != AE_IFREG) Throw("an entry is no plain file");
  // An archive may name a file before its folder, or not name the folder at all.
  Files::CreateFolder(path.parent_path().native());
  try {
    ExtractFile(reader, archive_entry_size(entry), path, left, progress);
  } catch (const Error&) {
    // The FileWriter went out of scope with ExtractFile, so the half-written file is closed and
    // can go.
    Files::Delete(path.native());
    throw;
  }
}

}  // namespace

// Gives 0 when all was unpacked and 1 otherwise.
int Extract7z(const std::string& archive, const std::string& folder, const Progress& progress) try {
  std::unique_ptr<::archive, decltype(&archive_read_free)> reader(archive_read_new(), archive_read_free);
  archive_read_support_format_7zip(reader.get());
  if (archive_read_open_filename(reader.get(), archive.c_str(), 64 * 1024)) return 1;
  archive_entry* entry = nullptr;
  std::int64_t left = MostBytes(archive);
  int result;
  for (int count = 0; (result = archive_read_next_header(reader.get(), &entry)) == ARCHIVE_OK; ++count) {
    // Folders count too. Exactly mostPackedFiles entries pass, and the next one throws before it
    // is unpacked.
    if (count == mostPackedFiles) Throw("an archive has too many files");
    ExtractEntry(reader.get(), entry, folder, left, progress);
  }
  // The loop also ends at a damaged header or a warning; only the regular end of the archive is a
  // success.
  return result == ARCHIVE_EOF ? 0 : 1;
} catch (const Error&) {
  return 1;
}

void Compress7z(const std::string& archive, const std::string& name, std::string_view content) {
  std::unique_ptr<::archive, decltype(&archive_write_free)> writer(archive_write_new(), archive_write_free);
  std::unique_ptr<archive_entry, decltype(&archive_entry_free)> entry(archive_entry_new(),
                                                                      archive_entry_free);
  archive_entry_set_pathname(entry.get(), name.c_str());
  archive_entry_set_filetype(entry.get(), AE_IFREG);
  archive_entry_set_perm(entry.get(), 0644);
  archive_entry_set_size(entry.get(), static_cast<la_int64_t>(content.size()));
  // Stops at the first step that fails, so the error text below belongs to it. Closing is a step
  // of its own because the 7z writer finishes the file only then, and a failure there must not go
  // unnoticed.
  bool isWritten = archive_write_set_format_7zip(writer.get()) == ARCHIVE_OK &&
                   archive_write_open_filename(writer.get(), archive.c_str()) == ARCHIVE_OK &&
                   archive_write_header(writer.get(), entry.get()) == ARCHIVE_OK &&
                   archive_write_data(writer.get(), content.data(), content.size()) ==
                       static_cast<la_ssize_t>(content.size()) &&
                   archive_write_close(writer.get()) == ARCHIVE_OK;
  if (!isWritten) Throw("write " + archive + ": " + archive_error_string(writer.get()));
}
