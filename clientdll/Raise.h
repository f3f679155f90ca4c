// Calls the client: callbacks tell it what happened, agents do something for the native library. The
// callbacks are declared in raise/, by the lists of abi/callbacks/.
//
//   Raise::handleCoinChange(client, 500);
//   Raise::handleUseGiftBox(client, 2, {gold, horse});
//   double now = Raise::GetTimeAgent();
//
// Records are copied for the call, or given by an address that stays. Arrays are filled up with zeros to the
// length that the client reads. What the client hasn't registered does nothing and answers 0.
#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "abi/Native.h"

namespace Raise {

// Native memory that the client gets the address of.
class Memory {
 public:
  operator ::Address() const { return m_address; }

 protected:
  explicit Memory(::Address address) : m_address(address) {}
  explicit Memory(const ::Ref<Record>& record);  // a copy that lives as long as the call

 private:
  std::shared_ptr<NativeMemory> m_copy;
  ::Address m_address;
};

// A record of that type; of any for void.
template <class T>
class Row : public Memory {
 public:
  Row(const void* native = nullptr) : Memory(reinterpret_cast<::Address>(native)) {}
  template <std::integral Number>
  Row(Number address) : Memory(static_cast<::Address>(address)) {}
  template <class R>
  requires std::is_convertible_v<R*, T*> && std::is_base_of_v<Record, R> Row(const ::Ref<R>& record)
      : Memory(::Ref<Record>(record)) {}
};

// At most N elements, or none.
template <class T, int N>
class UpTo {
 public:
  UpTo(std::nullptr_t) {}
  UpTo(std::initializer_list<T> items) : UpTo(std::vector<T>(items)) {}
  template <class Items>
  requires requires(Items items) { items.begin(); }
  UpTo(const Items& items) : m_none(false) {
    for (const auto& item : items) m_items.push_back(item);
    if (m_items.size() > N) ThrowOutside(static_cast<int>(m_items.size()) - 1, N);
  }

  bool IsNone() const { return m_none; }
  const std::vector<T>& Items() const { return m_items; }

 private:
  std::vector<T> m_items;
  bool m_none = true;
};

// What the words of the lists mean below.
using Address = Row<void>;
template <class T>
using AddressOf = Row<T>;
template <class T>
using Ref = Row<T>;
template <class T, int N>
using Slots = UpTo<T, N>;

#define AGENT(Result, name, handler, ...) extern Result (&name)(__VA_ARGS__);
#include "abi/agents.inc"
#undef AGENT

}  // namespace Raise

// What the client registered last under a callback's or an agent's name, or null.
extern "C" [[gnu::visibility("default")]] void* registeredFunction(const char* name);
