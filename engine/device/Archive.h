// 7z archives. Workers may use them.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

// Writes the archive's files into the folder, over older ones, and tells how many bytes of the current file
// are done. 0 when all is well; anything else when the archive is missing or damaged, can't be written, is
// far larger unpacked than any honest one, or of far more files, or holds what isn't a plain file or folder
// inside. A file that fails is not left behind, those before it are.
int Extract7z(const std::string& archive, const std::string& folder,
              const std::function<void(std::int64_t done, std::int64_t total)>& progress);

// An archive with this one file. Throws when it can't be written.
void Compress7z(const std::string& archive, const std::string& name, std::string_view content);
