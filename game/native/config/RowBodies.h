// Before a list of rows is read a second time, for the functions themselves; see RowWords.h.
#include "engine/base/Math.h"
#include "game/native/Client.h"

#undef ROW
#undef ROWS
#undef IDS
#undef VALUE

#define ROW(T, name, parameters, ...)                \
  Ref<T> name parameters {                           \
    return CopyNative<T>(ClientImport::__VA_ARGS__); \
  }
#define ROWS(T, most, name, parameters, ...)            \
  List<Ref<T>> name parameters {                        \
    std::array<Address, most> slots{};                  \
    return Copies<T>(slots, ClientImport::__VA_ARGS__); \
  }
#define IDS(most, name, parameters, ...)   \
  List<int> name parameters {              \
    std::array<int, most> slots{};         \
    int count = ClientImport::__VA_ARGS__; \
    return First(slots, count);            \
  }
#define VALUE(T, name, parameters, ...)               \
  T name parameters {                                 \
    return static_cast<T>(ClientImport::__VA_ARGS__); \
  }

#ifndef ROW_BODIES
#define ROW_BODIES
namespace GameClient {

// So many of what the native library filled in, never more than there is room for.
template <class T, std::size_t N>
List<T> First(const std::array<T, N>& slots, int count) {
  List<T> first = List<T>::New();
  for (int i = 0; i < Clamp<int>(count, 0, N); ++i) first.Add(slots[i]);
  return first;
}

template <class T, std::size_t N>
List<Ref<T>> Copies(const std::array<Address, N>& slots, int count) {
  return CopySkippingNull<T>(slots.data(), Clamp<int>(count, 0, N));
}

}  // namespace GameClient
#endif
