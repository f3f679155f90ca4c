#include "engine/device/Memory.h"

#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <cstdlib>
#include <thread>

namespace {

constexpr std::uintptr_t kReady = 24 << 20, kPage = 4096;  // what a large screen takes at once

[[maybe_unused]] const bool isSet = [] {
  // Freed memory is joined piece by piece. Otherwise the allocator does it for the whole heap whenever
  // something large is freed, and destroying a tree takes longer the more there is.
  mallopt(M_MXFAST, 0);
  // Pictures come and go: the next one takes the memory of the last, or what is ready at the end of the heap.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  return mallopt(M_ARENA_MAX, 1);
}();

}  // namespace

void Memory::KeepReady() {
  std::thread([] {
    std::uintptr_t used = 0;  // the heap up to there
    for (;; std::this_thread::sleep_for(std::chrono::milliseconds(200))) {
      auto* memory = static_cast<volatile char*>(std::malloc(kReady));
      auto begin = reinterpret_cast<std::uintptr_t>(memory), end = begin + kReady;
      for (auto at = std::max(begin, used); memory && at < end; at += kPage) memory[at - begin] = 0;
      used = std::max(used, end);
      std::free(const_cast<char*>(memory));
    }
  }).detach();
}
