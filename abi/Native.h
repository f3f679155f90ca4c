// How C++ values cross the border of the native library, for both sides of it. What crosses is listed in
// abi/entries.inc and abi/callbacks.inc, written with these types:
//
//   numbers, references to them   as they are; those of 8 and 16 bits widened to 32
//   bool                          a 32-bit number, true when it isn't 0
//   Text, List<Text>              UTF-8 that ends with NUL, copied for the call; none is a null pointer
//   Slots<int, 20>                the address of the caller's array
//   Ref<SGamePet>                 the address of a native record
//   SSceneNode&                   the same, and what it holds after the call is copied back
//   fieldInfo                     a record of plain numbers as it is
#pragma once

#include <string>
#include <vector>

#include "abi/Types.h"
#include "engine/base/Record.h"

// --- What the types of the lists are on the native side: NativeFunction<bool(Text)> is int(const char*).

template <class T>
struct NativeForm {
  using Type = T;
};
template <class T>
requires(std::is_integral_v<T> && sizeof(T) < sizeof(int)) struct NativeForm<T> {
  using Type = int;
};
template <class T>
requires std::is_class_v<T>
struct NativeForm<T&> {
  using Type = Address;
};
template <class T>
struct NativeForm<Ref<T>> {
  using Type = Address;
};
template <>
struct NativeForm<Text> {
  using Type = const char*;
};
template <>
struct NativeForm<List<Text>> {
  using Type = const char* const*;
};
template <int N>
struct NativeForm<Slots<Text, N>> {
  using Type = Slots<const char*, N>;
};
template <class T>
using Native = typename NativeForm<T>::Type;

template <class Signature>
struct NativeSignature;
template <class R, class... P>
struct NativeSignature<R(P...)> {
  using Type = Native<R>(Native<P>...);
};
template <class Signature>
using NativeFunction = typename NativeSignature<Signature>::Type;

// --- Over there: what an argument becomes lives until the call has ended.

template <class T>
class ToNative {
 public:
  explicit ToNative(T value) : m_value(value) {}
  operator Native<T>() const { return m_value; }

 private:
  T m_value;
};

template <>
class ToNative<Text> {
 public:
  explicit ToNative(const Text& text) : m_copy(text.View()), m_none(text.IsNone()) {}
  operator const char*() const { return m_none ? nullptr : m_copy.c_str(); }

 private:
  std::string m_copy;
  bool m_none;
};

template <>
class ToNative<List<Text>> {
 public:
  explicit ToNative(const List<Text>& texts);
  operator const char* const*() const { return m_none ? nullptr : m_addresses.data(); }

 private:
  std::vector<ToNative<Text>> m_copies;
  std::vector<const char*> m_addresses;  // and a null pointer after the last
  bool m_none;
};

class RecordToNative {
 public:
  RecordToNative(const RecordType& type, void* record);
  ~RecordToNative();  // copies it back
  operator Address() const { return reinterpret_cast<Address>(m_native.data()); }

 private:
  const RecordType& m_type;
  void* m_record;
  std::vector<char> m_native;
};
template <class T>
requires std::is_class_v<T>
class ToNative<T&> : public RecordToNative {
 public:
  explicit ToNative(T& record) : RecordToNative(T::StaticType(), &record) {}
};

// --- Over here: texts, arrays and records arrive as copies of all there is.

template <class T>
struct FromNative {
  using Type = T;
  static T Read(Native<T> native) { return static_cast<T>(native); }
};
template <class T>
struct FromNative<Ref<T>> {
  using Type = Ref<T>;
  static Type Read(Address native) { return CopyNative<T>(native); }
};
template <class T, int N>
struct FromNative<Slots<T, N>> {
  using Type = List<T>;
  static Type Read(Native<Slots<T, N>> native) {
    if (!native) return nullptr;
    Type copy = Type::New();
    for (int i = 0; i < N; ++i) copy.Add(native[i]);
    return copy;
  }
};

// Calls a native function with C++ values.
template <class R, class... P>
R CallNative(NativeFunction<R(P...)>* function, const P&... arguments) {
  if constexpr (std::is_void_v<R>) {
    function(ToNative<P>(arguments)...);
  } else {
    return FromNative<R>::Read(function(ToNative<P>(arguments)...));
  }
}
