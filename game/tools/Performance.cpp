/*
 * Adds storage, graphics memory, graphics chip and processor up to one number. The chip is
 * recognised by its renderer name: estimateRankForRenderer picks the family, a table gives the
 * speed of the model, and rankWith weighs it by the cores. estimateRank joins the parts and lets
 * the processor count for at most half of what the graphics do. getRank keeps its first result,
 * while getRankInString measures the parts again.
 */
#include "game/tools/Performance.h"

#include <span>

#include "engine/base/Math.h"
#include "engine/device/Device.h"
#include "game/tools/HWInfo.h"
#include "game/ui/Util.h"

namespace Performance {

namespace {

struct Chip {
  // The two rates are summed in rankWith; where the second is 0, the first counts alone.
  int version, fillrate, triangelrate;
};

// In this order: of versions between two, the first that isn't newer counts.
constexpr Chip powervrInfo[] = {{6430, 6400, 30}, {6230, 6000, 30}, {554, 2000, 100}, {544, 1300, 55},
                                {543, 1200, 55},  {545, 500, 40},   {540, 400, 30},   {535, 200, 20},
                                {531, 150, 15},   {530, 120, 12},   {520, 100, 10}};
constexpr Chip nvidiaInfo[] = {{4, 6400, 0}, {3, 1600, 0}, {2, 1200, 0}};
constexpr Chip adrenoInfo[] = {{420, 10000, 0}, {330, 6000, 0},   {320, 3200, 0},   {305, 800, 80},
                               {302, 600, 80},  {230, 2500, 125}, {225, 2400, 125}, {220, 1600, 88},
                               {205, 540, 57},  {203, 600, 50},   {200, 245, 42}};
constexpr Chip maliInfo[] = {{760, 10000, 0}, {720, 10000, 0}, {678, 8000, 0}, {658, 8000, 0},
                             {628, 6000, 0},  {624, 6000, 0},  {622, 5000, 0}, {604, 5000, 0},
                             {450, 1100, 50}, {400, 400, 30},  {300, 300, 30}, {200, 275, 16}};
constexpr Chip gcInfo[] = {
    {4000, 2500, 200}, {2000, 1250, 100}, {1000, 650, 50}, {800, 325, 35}, {400, 150, 15}};

// This very version, else the nearest older one, else the last.
Chip FindChip(int version, std::span<const Chip> chips) {
  // An exact match needs its own pass because the rows aren't strictly sorted: for PowerVR 545 the
  // second loop would already stop at 544.
  for (const Chip& chip : chips) {
    if (chip.version == version) return chip;
  }
  for (const Chip& chip : chips) {
    if (chip.version <= version) return chip;
  }
  // A version older than the whole table, 0 included, gets the last row.
  return chips.back();
}

// More cores bring less than as many times the speed.
float discountForMultiCore(float coreNum) {
  // One core gives 1, two give 0.83, eight give 0.61, so eight cores count as about 4.9.
  return (coreNum + 3) / (coreNum + 1) * 0.5f;
}

int rankWith(int gpuCoreNum, int pixelFillrate, int triangleRate) {
  // Widened before multiplying, as the number of cores is read from a name and may be large.
  float all = static_cast<float>(std::int64_t{gpuCoreNum} * (pixelFillrate + triangleRate));
  return TruncateToInt(discountForMultiCore(static_cast<float>(gpuCoreNum)) * all);
}
int rankWith(int gpuCoreNum, const Chip& chip) {
  return rankWith(gpuCoreNum, chip.fillrate, chip.triangelrate);
}

// The number behind a word; `at` is left behind it.
int NumberBehind(const Text& renderer, const char* word, int& at) {
  at = renderer.Find(word) + static_cast<int>(std::string_view(word).size());
  return Util::transferString2IntFrom(renderer, at);
}
int NumberBehind(const Text& renderer, const char* word) {
  int at = 0;
  return NumberBehind(renderer, word, at);
}

// "mali-t760 mp8": eight cores.
int RankOfManyCores(const Text& renderer, const char* word, std::span<const Chip> chips) {
  int at = 0, cores = 0;
  // For the example above: 8 cores * 10000 = 80000, times 0.611 gives 48888.
  Chip chip = FindChip(NumberBehind(renderer, word, at), chips);
  if (at + 2 <= static_cast<int>(renderer.Size())) {
    // Steps over two of the characters between model and cores; the condition keeps the position
    // within the name.
    at += 2;
    cores = Util::transferString2IntFrom(renderer, at);
  }
  return rankWith(std::max(cores, 1), chip);
}

int rankForGeforceSeries(const Text& renderer) {
  if (renderer.Contains("tegra")) {
    int version = NumberBehind(renderer, "tegra");
    // A Tegra without a number gets a fixed 5000 instead of the oldest row.
    return version ? rankWith(1, FindChip(version, nvidiaInfo)) : 5000;
  }
  int version = NumberBehind(renderer, "geforce");
  // 13 to 15 give 0, which GraphicsRank turns into its default.
  return version >= 16 ? rankWith(1, 1600, 120) : version <= 12 ? rankWith(1, 1200, 71) : 0;
}

int rankForVivanteGCSeries(const Text& renderer) {
  int version = NumberBehind(renderer, "gc");
  Chip chip = FindChip(version, gcInfo);
  // The endings are in lower case because the caller has lowered the name. An 800 G+ comes to 575
  // + 60 = 635, a plain 800 to 360.
  if (version == 800 && renderer.EndsWith("g+")) {
    chip = {version, chip.fillrate + 250, chip.triangelrate + 25};
  } else if (version == 800 && renderer.EndsWith("lp")) {
    chip = {version, chip.fillrate - 10, chip.triangelrate - 30};
  } else if (version == 1000 && renderer.EndsWith("t")) {
    chip = {version, 2800, 200};
  }
  return rankWith(1, chip);
}

constexpr int most = 500;  // megabytes that count

int StorageRank() {
  // The limit is applied in 64 bits, so that a large size can't overflow the int.
  return static_cast<int>(std::min<std::int64_t>(most, HWInfo::getRomTotleMemSize()));
}
int GraphicsRank() {
  int rank = estimateRankForRenderer(Device::GraphicsName());
  // An unknown chip counts as 1000, which also leaves the processor up to 500.
  return rank ? rank : 1000;
}

}  // namespace

int estimateRankForRenderer(Text renderer) {
  Text name = renderer.Lower();
  if (name.Contains("powervr") || name.Contains("power vr")) return RankOfManyCores(name, "vr", powervrInfo);
  // Multiplied before the division to stay in whole numbers: Adreno 330 gives 6000 * 3 / 5 = 3600.
  if (name.Contains("adreno")) return rankWith(1, FindChip(NumberBehind(name, "adreno"), adrenoInfo)) * 3 / 5;
  if (name.Contains("geforce") || name.Contains("tegra")) return rankForGeforceSeries(name);
  if (name.Contains("mali")) return RankOfManyCores(name, "mali", maliInfo);
  // So short a word is tried after the longer family names.
  if (name.Contains("gc")) return rankForVivanteGCSeries(name);
  if (int fillrate = Device::PixelFillRate(); fillrate != -1) return rankWith(1, fillrate, 0);
  EngineLog(LogLevel::Warning, Str("Unknown GPU:", renderer).View());
  return 0;
}

int estimateRank() {
  int cores = Clamp(Device::ProcessorCount(), 1, 12);
  float clock = static_cast<float>(HWInfo::getCpuMaxFre() / 1024);
  int cpu =
      static_cast<int>(discountForMultiCore(static_cast<float>(cores)) * clock * static_cast<float>(cores));
  int gpu = GraphicsRank();
  // With 4 cores and a clock of 2000 the processor makes about 5600, but beside graphics of 6000
  // only 3000 of it count.
  return StorageRank() + Clamp(Device::GraphicsMemory(), 0, most) + gpu + std::min(cpu, gpu / 2);
}

int getRank() {
  static const int rank = estimateRank();
  return rank;
}

Text getRankInString() {
  // Here cores and graphics memory aren't clamped, so the parts needn't add up to getRank.
  float cores = static_cast<float>(Device::ProcessorCount());
  float clock = static_cast<float>(HWInfo::getCpuMaxFre()) / 1024;
  int cpu = static_cast<int>(clock * cores * discountForMultiCore(cores)), gpu = GraphicsRank();
  return Str("SM:", StorageRank(), " GM:", Device::GraphicsMemory(), " CPU:", std::min(cpu, gpu / 2),
             " GPU:", gpu);
}

}  // namespace Performance
