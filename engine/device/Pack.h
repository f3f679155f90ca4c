// Packs: many files in one, as bundles and the packages of updates are. Workers may use them.
//
//   FileView pack(path);
//   for (const PackedFile& file : ReadPack(pack)) ...
//
// All numbers have 4 bytes, the lowest first: how many files; of each its number, where it begins, its size
// and its path with that path's length in front; then the files themselves.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Empty files take next to no room in a pack, and much time to unpack.
constexpr int mostPackedFiles = 10'000;

struct PackedFile {
  std::string_view path;  // never leads out of a folder
  std::string_view content;
};

std::vector<PackedFile> ReadPack(std::string_view pack);  // parts of the pack; throws for a damaged one
std::string WritePack(const std::vector<PackedFile>& files);
