#include "engine/device/Pack.h"

#include <set>

#include "engine/base/Bytes.h"
#include "engine/device/Files.h"

std::vector<PackedFile> ReadPack(std::string_view pack) {
  ByteReader table(pack);
  std::vector<PackedFile> files;
  std::set<std::int32_t> numbers;
  std::uint64_t total = 0;  // files that share bytes would unpack to any size
  auto left = table.Read<std::int32_t>();
  if (left > mostPackedFiles) Throw("a pack has too many files");
  for (; left > 0; --left) {
    bool isNew = numbers.insert(table.Read<std::int32_t>()).second;
    auto start = table.Read<std::uint32_t>(), size = table.Read<std::uint32_t>();
    std::string_view path = table.Take(table.Read<std::uint32_t>());
    total += size;
    if (!isNew || start > pack.size() || size > pack.size() - start || total > pack.size())
      Throw("a pack is damaged");
    if (!Files::StaysInside(path)) Throw("a pack has a file that leads elsewhere: " + std::string(path));
    files.push_back({path, pack.substr(start, size)});
  }
  return files;
}

std::string WritePack(const std::vector<PackedFile>& files) {
  std::size_t start = 4;
  for (const PackedFile& file : files) start += 16 + file.path.size();
  ByteWriter pack;
  auto write = [&pack](std::size_t number) { pack.Write(static_cast<std::uint32_t>(number)); };
  write(files.size());
  for (std::size_t i = 0; i < files.size(); start += files[i++].content.size()) {
    write(i);
    write(start);
    write(files[i].content.size());
    write(files[i].path.size());
    pack.WriteBytes(files[i].path);
  }
  for (const PackedFile& file : files) pack.WriteBytes(file.content);
  return pack.Bytes();
}
