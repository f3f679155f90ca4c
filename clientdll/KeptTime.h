// A moment that a record keeps, as Game::Now() counts them, and how many seconds it may lie ahead at most:
//
//   FIELD(free_at, KeptTime<20 * 3600>)
//
// A clock that was wrong for a day leaves some that lie further ahead. Whoever loads the record finds them
// set to now.
#pragma once

#include "engine/base/Record.h"

template <int mostAhead = 0>
class KeptTime {
 public:
  KeptTime(double time = 0) : m_time(time) {}
  operator double() const { return m_time; }
  KeptTime& operator+=(double seconds) {
    m_time += seconds;
    return *this;
  }

 private:
  double m_time;
};

namespace kept_time_detail {

template <class T>
struct AheadOf;
template <int mostAhead>
struct AheadOf<KeptTime<mostAhead>> {
  static constexpr int value = mostAhead;
};

const FieldType& Describe(FieldType like, int mostAhead);

}  // namespace kept_time_detail

template <class T>
requires requires {
  kept_time_detail::AheadOf<T>::value;
}
const FieldType& FieldTypeOf() {
  static const FieldType& type = []() -> const FieldType& {
    FieldType like = record_detail::Describe<double>();
    like.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return kept_time_detail::Describe(like, kept_time_detail::AheadOf<T>::value);
  }();
  return type;
}

void SetTimesRight(const RecordType& type, void* record, double now);
