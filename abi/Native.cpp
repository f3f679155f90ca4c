/*
 * Holds what a text list or a record becomes for the length of one native call. CallNative creates
 * these converters as temporaries in the call expression, so their buffers stay valid while the
 * function runs and are destroyed after it has returned. For records that end is also when the
 * result travels back: the constructor writes the native form and the destructor reads it into the
 * C++ record. Nothing on the native side may keep such an address beyond the call.
 */
#include "abi/Native.h"

namespace {

// Records that cross in both directions hold no texts.
class NoTexts : public NativeMemory {
  // Room for a text would be asked for here. Throwing while the record is being written means that
  // the native function isn't called at all.
  void* Take(std::size_t) override { Throw("this native record can't hold a text"); }
};

}  // namespace

// No list and an empty list stay distinct: the first becomes a null pointer, the second an array
// that holds just the closing null.
ToNative<List<Text>>::ToNative(const List<Text>& texts) : m_none(!texts) {
  if (m_none) return;
  // All copies are made before any address is taken. Growing the vector moves its elements, and a
  // short std::string keeps its characters inside itself, so an address taken in this loop could
  // point to freed memory after the next emplace_back.
  for (const Text& text : texts) m_copies.emplace_back(text);
  // A none text becomes a null pointer here, which reads the same as the end of the array, so a
  // list that is to be read in full must not hold one.
  for (const auto& copy : m_copies) m_addresses.push_back(copy);
  // No count is passed along, so this null is how a reader knows where to stop: two texts make
  // three addresses.
  m_addresses.push_back(nullptr);
}

// The buffer starts out zeroed, so bytes that WriteNative doesn't set are 0. Only the address of
// the record is kept, so the record must outlive this object.
RecordToNative::RecordToNative(const RecordType& type, void* record)
    : m_type(type), m_record(record), m_native(type.NativeSize()) {
  // Can be local because it never gives out memory, so nothing in the buffer points into it once
  // the constructor ends.
  NoTexts texts;
  // If this throws, the object was never complete and its destructor doesn't run, so the C++
  // record isn't overwritten from a half-written buffer.
  WriteNative(type, record, m_native.data(), texts);
}

// Runs at the end of the call expression in CallNative, after the native result has been read. The
// record is overwritten from the buffer whether or not the function changed it. A destructor
// doesn't let exceptions out by default, so one from ReadNative would end the program.
RecordToNative::~RecordToNative() {
  ReadNative(m_type, m_record, m_native.data());
}
