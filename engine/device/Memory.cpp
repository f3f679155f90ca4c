#include "engine/device/Memory.h"

#include <malloc.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdlib>
#include <thread>

namespace {

constexpr std::uintptr_t kReady = 24 << 20;  // what a large screen takes at once
constexpr std::uintptr_t kLarge = 4 << 20, kPage = 4096;

[[maybe_unused]] const bool isSet = [] {
  // Freed memory is joined piece by piece. Otherwise the allocator does it for the whole heap whenever
  // something large is freed, and destroying a tree takes longer the more there is. Pictures come and go: in
  // the heap they would leave holes that nothing else fits into, so what is large comes from the system and
  // goes back to it.
  mallopt(M_MXFAST, 0);
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  return mallopt(M_ARENA_MAX, 1);
}();

}  // namespace

std::size_t Memory::GetUsed() {
  auto heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

void Memory::KeepReady() {
  std::thread([] {
    std::uintptr_t used = 0;  // the heap up to there
    std::array<void*, 2 * kReady / kLarge> parts;
    for (;; std::this_thread::sleep_for(std::chrono::milliseconds(200))) {
      for (void*& part : parts) {
        part = std::malloc(kLarge / 2);
        auto* memory = static_cast<volatile char*>(part);
        auto begin = reinterpret_cast<std::uintptr_t>(part), end = begin + kLarge / 2;
        for (auto at = std::max(begin, used); part && at < end; at += kPage) memory[at - begin] = 0;
        used = std::max(used, end);
      }
      for (void* part : parts) std::free(part);
    }
  }).detach();
}
