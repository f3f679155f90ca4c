#include "engine/base/NativeHeap.h"

NativeHeap::NativeHeap() = default;
NativeHeap::NativeHeap(NativeHeap&&) noexcept = default;
NativeHeap::~NativeHeap() = default;
NativeHeap& NativeHeap::operator=(NativeHeap&&) noexcept = default;

void* NativeHeap::Take(std::size_t bytes) {
  m_places.push_back(std::make_unique<char[]>(bytes));
  return m_places.back().get();
}
