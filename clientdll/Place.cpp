#include "clientdll/Place.h"

Address Place::Show(const RecordType& type, const Ref<Record>& record) {
  if (!m_native) m_native = m_memory.Take(type.NativeSize());
  NativeHeap texts;
  WriteNative(type, record.Get(), m_native, texts);
  std::swap(texts, m_texts);  // whoever reads a record copies its texts at once
  return reinterpret_cast<Address>(m_native);
}
