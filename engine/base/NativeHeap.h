// Native memory that stays until the heap goes.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Record.h"

class NativeHeap : public NativeMemory {
 public:
  NativeHeap();
  NativeHeap(NativeHeap&&) noexcept;
  ~NativeHeap() override;
  NativeHeap& operator=(NativeHeap&&) noexcept;
  void* Take(std::size_t bytes) override;

  // The address of a record of that type with these fields set: Place<PlayerReward>([](auto& r) { ... }).
  template <class T, class Set>
  Address Place(Set set) {
    Ref<T> record = New<T>();
    set(*record);
    return KeepNative(record, *this);
  }
  template <class T>
  Address PlaceNumber(T number) {
    return reinterpret_cast<Address>(std::memcpy(Take(sizeof number), &number, sizeof number));
  }

 private:
  std::vector<std::unique_ptr<char[]>> m_places;
};
