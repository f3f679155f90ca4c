/*
 * Translates between layer names and numbers through one fixed table, and builds bit masks from
 * them.
 */
#include "engine/scene/GameObject.h"

namespace {

constexpr std::pair<int, std::string_view> layers[] = {
    {0, "Default"}, {5, "UI"}, {8, "NPC"}, {9, "OtherPlayer"}, {10, "Scenes01"}};

}  // namespace

int LayerByName(std::string_view name) {
  for (auto& [number, known] : layers) {
    if (known == name) return number;
  }
  return -1;
}

std::uint32_t LayerMask(std::initializer_list<std::string_view> names) {
  std::uint32_t mask = 0;
  for (std::string_view name : names) {
    // "UI" and "NPC" give bits 5 and 8, so 32 + 256 = 288.
    if (int layer = LayerByName(name); layer >= 0) mask |= 1u << layer;
  }
  return mask;
}
