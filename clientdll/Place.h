// A place in native memory where the client finds a record as long as the place lasts. What is shown there
// later takes the place of what was there before.
#pragma once

#include "engine/base/NativeHeap.h"

class Place {
 public:
  // Only the fields of that type, where the record's own type is derived from it.
  Address Show(const RecordType& type, const Ref<Record>& record);
  Address Show(const Ref<Record>& record) { return Show(record->DynamicType(), record); }
  Address Shown() const { return reinterpret_cast<Address>(m_native); }  // 0 before anything was

 private:
  NativeHeap m_memory, m_texts;
  void* m_native = nullptr;
};
