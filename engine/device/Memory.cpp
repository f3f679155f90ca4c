#include "engine/device/Memory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <new>
#include <thread>

namespace {

constexpr std::uintptr_t kReady = 24 << 20;  // what a large screen takes at once
constexpr std::uintptr_t kLarge = 4 << 20, kPage = 4096;

[[maybe_unused]] const bool isSet = [] {
  // Freed memory is joined piece by piece. Otherwise the allocator does it for the whole heap whenever
  // something large is freed, and destroying a tree takes longer the more there is.
  mallopt(M_MXFAST, 0);
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  return mallopt(M_ARENA_MAX, 1);
}();

// Lies before each large block, in the middle of whose first page the block begins.
struct Mapping {
  static constexpr std::uint64_t kSign = 0x8f3d1c6ba75e924d;
  static constexpr std::uintptr_t kLength = kPage / 2;
  std::uint64_t sign;
  std::size_t size;
};
std::atomic<std::size_t> mapped = 0;

}  // namespace

#ifndef __SANITIZE_ADDRESS__  // which has its own

// Pictures come and go. In the heap they would leave holes that nothing else fits into, so large blocks come
// from the system, with all of their pages at once, and go back to it.
void* operator new(std::size_t size) {
  if (size < kLarge) {
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
  }
  size += Mapping::kLength;
  void* memory =
      mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS | MAP_POPULATE, -1, 0);
  if (memory == MAP_FAILED) throw std::bad_alloc();
  mapped += size;
  *static_cast<Mapping*>(memory) = {Mapping::kSign, size};
  return static_cast<char*>(memory) + Mapping::kLength;
}

void operator delete(void* memory) noexcept {
  if (reinterpret_cast<std::uintptr_t>(memory) % kPage == Mapping::kLength) {
    auto* mapping = reinterpret_cast<Mapping*>(static_cast<char*>(memory) - Mapping::kLength);
    if (mapping->sign == Mapping::kSign) {
      mapped -= mapping->size;
      munmap(mapping, mapping->size);
      return;
    }
  }
  std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
  operator delete(memory);
}

#endif

std::size_t Memory::GetUsed() {
  auto heap = mallinfo2();
  return heap.uordblks + heap.hblkhd + mapped;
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
