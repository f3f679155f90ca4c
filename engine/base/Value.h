// Value: anything boxed, for event arguments, dialog answers and load parameters. Reading it as another type
// than it was boxed as throws: no integer widths are converted, since receivers tell messages apart by type.
// Two freedoms: an integer reads as an enumeration over that integer type and the reverse, and a reference
// reads as any class that its object is of.
#pragma once

#include <any>
#include <typeinfo>

#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {};

// The type that a value was boxed as.
struct BoxedType {
  const std::type_info& type;
  Text (*toText)(const std::any& boxed);
};
template <class T>
const BoxedType& BoxedTypeOf();

class Value {
 public:
  Value() = default;
  Value(std::nullptr_t) {}
  Value(const char* text);
  template <class T>
  requires(!std::is_same_v<std::decay_t<T>, Value> && !std::is_pointer_v<std::decay_t<T>> &&
           !std::is_same_v<std::decay_t<T>, std::nullptr_t>) Value(T&& boxed) {
    using D = std::decay_t<T>;
    m_type = &BoxedTypeOf<D>();
    if constexpr (std::is_enum_v<D>) {
      m_any = static_cast<std::underlying_type_t<D>>(boxed);
    } else if constexpr (IsRef<D>::value) {
      if (boxed.Raw()) m_any = Ref<Shared>(boxed.Raw());
    } else {
      m_any = std::forward<T>(boxed);
    }
  }

  bool IsNone() const { return !m_any.has_value(); }

  template <class T>
  bool Is() const {
    if constexpr (std::is_enum_v<T>) {
      return m_type && m_type->type == typeid(T);
    } else if constexpr (IsRef<T>::value) {
      auto* object = std::any_cast<Ref<Shared>>(&m_any);
      return object && dynamic_cast<typename T::Target*>(object->Get());
    } else {
      return m_type && m_type->type == typeid(T);
    }
  }

  // None reads as a none reference, text, list or map; everything else must fit.
  template <class T>
  T As() const {
    if constexpr (std::is_enum_v<T>) {
      auto* number = std::any_cast<std::underlying_type_t<T>>(&m_any);
      if (number && (m_type->type == typeid(T) || m_type->type == typeid(*number))) {
        return static_cast<T>(*number);
      }
    } else if constexpr (IsRef<T>::value) {
      if (IsNone()) return T();
      if (auto* object = std::any_cast<Ref<Shared>>(&m_any)) {
        if (!*object) return T();
        if (auto* as = dynamic_cast<typename T::Target*>(object->Raw())) return T(as);
      }
    } else {
      if (auto* same = std::any_cast<T>(&m_any)) return *same;
      if constexpr (std::is_convertible_v<std::nullptr_t, T>) {
        if (IsNone()) return T(nullptr);
      }
    }
    ThrowUnboxing(typeid(T));
  }

  // As logs and comparisons by text show it: numbers, texts and enumerations; others by their class.
  Text ToText() const { return IsNone() ? Text() : m_type->toText(m_any); }

 private:
  [[noreturn]] void ThrowUnboxing(const std::type_info& wanted) const;

  std::any m_any;
  const BoxedType* m_type = nullptr;
};

template <class T>
const BoxedType& BoxedTypeOf() {
  static const BoxedType type = {
      typeid(T), [](const std::any& boxed) -> Text {
        if constexpr (NamedEnum<T>) {
          return NameOf(static_cast<T>(std::any_cast<std::underlying_type_t<T>>(boxed)));
        } else if constexpr (std::is_enum_v<T>) {
          return Str(std::any_cast<std::underlying_type_t<T>>(boxed));
        } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, Text>) {
          return Str(std::any_cast<const T&>(boxed));
        } else if constexpr (IsRef<T>::value) {
          return ReadableName(typeid(*std::any_cast<const Ref<Shared>&>(boxed).Raw()));
        } else {
          return ReadableName(typeid(T));
        }
      }};
  return type;
}

using Values = List<Value>;
