// The way to classes of the phone's platform, by name. On this machine stand-ins answer under the same names;
// PlatformSdk.cpp and HardwareClasses.cpp hold them.
//
//   m_sdk = AndroidBridge::FindClass(PlatformSdk::className);      keep it
//   m_sdk->Call("login", {userName, password});
//   Text account = m_sdk->Call("getUserPid").As<Text>();
//
// A class or an operation that isn't there throws. What the platform has to say later comes as messages to a
// scene object.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/Value.h"

// What a stand-in does when it is called: a plain function of texts, or always the same answer.
class AndroidOperation {
 public:
  template <class Result, class... Texts>
  AndroidOperation(Result (*function)(Texts...));
  template <class T>
  requires(!std::is_pointer_v<T>) AndroidOperation(T answer)
      : m_run([answer](auto&) { return Value(answer); }) {}

  Value operator()(const List<Text>& arguments) const { return m_run(arguments); }

 private:
  std::function<Value(const List<Text>&)> m_run;
};

// A class, ready to be called, or an object that one of its operations gave.
class AndroidObject : public Shared {
 public:
  using Operations = std::map<std::string, AndroidOperation, std::less<>>;
  explicit AndroidObject(Operations operations) : m_operations(std::move(operations)) {}

  Value Call(std::string_view operation, const List<Text>& arguments = List<Text>::New()) const;

 private:
  Operations m_operations;
};

namespace AndroidBridge {

Ref<AndroidObject> FindClass(std::string_view name);

// A class of this program that answers under the platform's name; a static object.
struct StandIn {
  StandIn(const char* name, AndroidObject::Operations operations);
};

// Calls an operation of a scene object before the next frame, which is how the platform answers.
void SendMessage(const Text& object, const Text& operation, const Text& text);

}  // namespace AndroidBridge

template <class Result, class... Texts>
AndroidOperation::AndroidOperation(Result (*function)(Texts...)) {
  m_run = [function](const List<Text>& arguments) -> Value {
    if (arguments.Count() != sizeof...(Texts)) Throw("a platform operation got another number of arguments");
    auto call = [&]<std::size_t... At>(std::index_sequence<At...>) {
      return function(arguments[At]...);
    };
    if constexpr (std::is_void_v<Result>) {
      call(std::index_sequence_for<Texts...>());
      return nullptr;
    } else {
      return call(std::index_sequence_for<Texts...>());
    }
  };
}
