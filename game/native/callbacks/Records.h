// An array of native records, as a callback gets it with a count: each record is copied when it is asked for.
// A count of 0 or less gives an empty list, also without an array; one that goes past the end throws. What a
// null pointer among the records means differs from callback to callback.
#pragma once

#include "engine/base/Record.h"

template <class T>
class Records {
 public:
  explicit Records(List<Address> addresses) : m_addresses(addresses) {}

  int Slots() const { return m_addresses.Count(); }  // whatever the count
  Ref<T> operator[](int index) const { return CopyNative<T>(m_addresses[index]); }

  List<Ref<T>> First(int count) const {  // every one must be there
    return Take(count, [](const Ref<T>& record) { return *record, true; });
  }
  List<Ref<T>> WithNone(int count) const {
    return Take(count, [](const Ref<T>&) { return true; });
  }
  List<Ref<T>> SkippingNull(int count) const {
    return Take(count, [](const Ref<T>& record) { return static_cast<bool>(record); });
  }
  List<Ref<T>> UntilNull(int count) const {
    List<Ref<T>> records = List<Ref<T>>::New();
    for (int i = 0; i < count && m_addresses[i]; ++i) records.Add((*this)[i]);
    return records;
  }

 private:
  template <class Test>
  List<Ref<T>> Take(int count, Test test) const {
    List<Ref<T>> records = List<Ref<T>>::New();
    for (int i = 0; i < count; ++i) {
      Ref<T> record = (*this)[i];
      if (test(record)) records.Add(record);
    }
    return records;
  }

  List<Address> m_addresses;
};

// What arrives for an array of such elements.
template <class T>
struct ReceivedArray {
  using Type = List<T>;
};
template <class T>
struct ReceivedArray<Ref<T>> {
  using Type = Records<T>;
};
