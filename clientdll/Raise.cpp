/*
 * Makes each function of the callback list look up what the client registered under its name and
 * call that. On the way rows become addresses, and lists become arrays of a fixed length.
 */
#include "clientdll/Raise.h"

#include <array>

#include "engine/base/NativeHeap.h"

namespace {

// In arrays numbers keep their own size.
template <class T>
using Element = std::conditional_t<std::is_arithmetic_v<T>, T, Native<T>>;

}  // namespace

// The address points into m_copy, which copies of this object share, so it holds while one of them
// lives.
Raise::Memory::Memory(const ::Ref<Record>& record)
    : m_copy(std::make_shared<NativeHeap>()), m_address(KeepNative(record, *m_copy)) {}

template <class T>
struct NativeForm<Raise::Row<T>> {
  using Type = Address;
};
template <class T, int N>
struct NativeForm<Raise::UpTo<T, N>> {
  using Type = Slots<Element<T>, N>;
};

template <class T, int N>
class ToNative<Raise::UpTo<T, N>> {
 public:
  explicit ToNative(const Raise::UpTo<T, N>& items) : m_none(items.IsNone()) {
    for (const T& item : items.Items()) m_copies.emplace_back(item);
    // Elements are read only after all copies are made, because the vector may move them while it
    // grows.
    for (std::size_t i = 0; i < m_copies.size(); ++i) m_elements[i] = static_cast<Element<T>>(m_copies[i]);
  }
  operator Slots<Element<T>, N>() { return m_none ? Slots<Element<T>, N>() : m_elements; }

 private:
  std::vector<ToNative<T>> m_copies;
  std::array<Element<T>, N> m_elements{};
  bool m_none;
};

namespace {

template <const char* name, class Signature>
struct ClientFunction;

template <const char* name, class R, class... P>
struct ClientFunction<name, R(P...)> {
  static R Call(P... arguments) {
    // Looked up at every call, so a later registration counts at once.
    auto* function = reinterpret_cast<NativeFunction<R(P...)>*>(registeredFunction(name));
    return function ? CallNative<R, P...>(function, arguments...) : R();
  }
};

}  // namespace

namespace Raise {

// The name needs an array of its own, as a string literal can't be a template argument.
#define CLIENT_FUNCTION(Result, name, setter, handler, ...) \
  static constexpr char name##Name[] = #name;               \
  Result (&name)(__VA_ARGS__) = ClientFunction<name##Name, Result(__VA_ARGS__)>::Call;
#include "abi/callbacks.inc"

}  // namespace Raise
