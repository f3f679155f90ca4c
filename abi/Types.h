// The types with which the entries and callbacks of the native library are listed.
#pragma once

#include <array>

#include "abi/RecordNames.h"
#include "engine/base/Record.h"

// The address of a native record, text or number of that type, or none; CopyNative<T>(address) reads it. In
// the callbacks Ref<T> is a record that is always there.
template <class T>
using AddressOf = Address;

// The address of an array of N elements that the caller owns, or none. It crosses to the native library as
// that address, and neither side reads or writes outside of it.
//
//   std::array<int, 20> ids{};
//   int count = ClientImport::getRuneSuitIds(ids);     also a List of at least 20
template <class T, int N>
class Slots {
 public:
  Slots() = default;
  Slots(std::nullptr_t) {}
  template <std::size_t M>
  requires(M >= N) Slots(std::array<T, M>& items) : m_first(items.data()) {}
  Slots(const List<T>& items) {
    if (items) m_first = &items[N - 1] - (N - 1);  // throws when it is shorter
  }

  explicit operator bool() const { return m_first; }
  T& operator[](int index) const {
    if (!m_first || index < 0 || index >= N) ThrowOutside(index, m_first ? N : 0);
    return m_first[index];
  }

 private:
  T* m_first = nullptr;
};
