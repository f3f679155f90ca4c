// What callbacks get by address, beyond single records.
#pragma once

#include <string_view>

#include "engine/base/Record.h"

// An array of native records that comes with a count: each record is copied when it is asked for. A count of
// 0 or less gives an empty list, also without an array; one that goes past the end throws. What a null
// pointer among the records means differs from callback to callback.
template <class T>
class Records {
 public:
  using Copy =
      std::conditional_t<std::is_class_v<T>, Ref<T>, T>;  // there are arrays that lead to numbers, too

  explicit Records(List<Address> addresses) : m_addresses(addresses) {}

  int Slots() const { return m_addresses.Count(); }                                 // whatever the count
  int AtMost(int count) const { return count > 0 ? std::min(count, Slots()) : 0; }  // none of an absent array
  Copy operator[](int index) const { return CopyNative<T>(m_addresses[index]); }

  // What was copied before a count goes wrong is in the list then, which may be one that is there already.
  List<Copy> First(int count, List<Copy> into = List<Copy>::New()) const {  // every one must be there
    return Take(count, into, [](const Copy& record) { return *record, true; });
  }
  List<Copy> WithNone(int count) const {
    return Take(count, List<Copy>::New(), [](const Copy&) { return true; });
  }
  List<Copy> SkippingNull(int count, List<Copy> into = List<Copy>::New()) const {
    return Take(count, into, [](const Copy& record) { return static_cast<bool>(record); });
  }
  List<Copy> UntilNull(int count) const {
    auto records = List<Copy>::New();
    for (int i = 0; i < count && m_addresses[i]; ++i) records.Add((*this)[i]);
    return records;
  }

 private:
  template <class Test>
  List<Copy> Take(int count, List<Copy> into, Test test) const {
    for (int i = 0; i < count; ++i) {
      Copy record = (*this)[i];
      if (test(record)) into.Add(record);
    }
    return into;
  }

  List<Address> m_addresses;
};

// The record itself, which must be there.
template <class T>
const Ref<T>& Needed(const Ref<T>& record) {
  return *record, record;
}

// The same for arrays of numbers and texts.
template <class T>
List<T> FirstOf(const List<T>& items, int count) {
  auto first = List<T>::New();
  for (int i = 0; i < count; ++i) first.Add(items[i]);
  return first;
}

template <class T>
int SlotsOf(const List<T>& items) {
  return items ? items.Count() : 0;
}

// Bytes that stay where they are as long as the callback runs.
inline std::string_view NativeBytes(Address data, int size) {
  if (size < 0 || (size > 0 && !data)) Throw("no bytes");
  return {reinterpret_cast<const char*>(data), static_cast<std::size_t>(size)};
}

// What arrives for an array of such elements.
template <class T>
struct ReceivedArray {
  using Type = List<T>;
};
template <class T>
struct ReceivedArray<Ref<T>> {
  using Type = Records<T>;
};
