// Callback<Args...>: what to call when something happens. It names its owner and the owner's method, and
// equals another of the same two. It doesn't keep its owner alive: somebody else refers to it.
//
//   button->clicks.Add({this, &BagSystemUI::OnClose});
//   Callback<int> chosen = {this, [=](int index) { ... }};   equals only copies of itself
//   Callback<> done = &Finish;                               a plain function
//
// It may be none, which calls nothing, and may hold several targets, called in the order added, except those
// whose owner is gone. A target may remove itself, destroy its own button, screen or singleton, or set a new
// callback while it runs.
#pragma once

#include <array>
#include <cstring>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

// What a callback is apart from its arguments, compiled once.
class CallbackBase {
 public:
  CallbackBase(const CallbackBase&);
  ~CallbackBase();

  explicit operator bool() const { return !m_targets.empty(); }
  void Clear();
  std::vector<Ref<Shared>> GetOwners() const;  // those that still live

 protected:
  using Name = std::array<char, 16>;  // the method's or function's address
  struct Call {
    virtual ~Call() = default;
  };
  struct Target {
    Back<Shared> owner;
    bool isOwned;
    Name name;
    std::shared_ptr<Call> call;
    friend bool operator==(const Target& a, const Target& b) {
      return a.owner == b.owner && a.name == b.name;
    }
  };

  CallbackBase();
  template <class T>
  static Name Bytes(T value) {
    static_assert(sizeof(T) <= sizeof(Name));
    Name name{};
    std::memcpy(name.data(), &value, sizeof(T));
    return name;
  }
  void Hold(Shared* owner, Name name, Call* call);  // which is its own from now on
  void Swap(CallbackBase& other) noexcept;
  bool Equals(const CallbackBase& other) const;
  void AddAll(const CallbackBase& others);
  void RemoveAll(const CallbackBase& others);

  std::vector<Target> m_targets;
};

template <class... Args>
class Callback : public CallbackBase {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  Callback(void (*function)(Args...)) {
    if (function) Hold(nullptr, Bytes(function), MakeCall(function));
  }
  template <class T, class Base>
  requires std::is_base_of_v<Base, T> Callback(T* owner, void (Base::*method)(Args...)) {
    Hold(ToShared(owner), Bytes(method),
         MakeCall([owner, method](Args... args) { (owner->*method)(std::forward<Args>(args)...); }));
  }
  template <class T, class Base>
  requires std::is_base_of_v<Base, T> Callback(const Ref<T>& owner, void (Base::*method)(Args...))
      : Callback(owner.Get(), method) {}
  // Any callable that takes the arguments, or none of them.
  template <class T, class Function>
  requires((std::is_invocable_v<Function, Args...> ||
            std::is_invocable_v<Function>)&&!std::is_member_pointer_v<Function>)
      Callback(T* owner, Function function) {
    auto* call = MakeCall(std::move(function));
    Hold(ToShared(owner), Bytes(call), call);
  }
  Callback(const Callback&) = default;
  Callback& operator=(Callback other) noexcept {  // what it drops may look at this callback
    Swap(other);
    return *this;
  }

  friend bool operator==(const Callback& a, const Callback& b) { return a.Equals(b); }

  void Add(const Callback& other) { AddAll(other); }
  // For listeners that must be called once however often they are added.
  void AddOnce(const Callback& other) {
    RemoveAll(other);
    AddAll(other);
  }
  // Removes each target of the other once; harmless when it isn't there.
  void Remove(const Callback& other) { RemoveAll(other); }

  void operator()(Args... args) const {
    const Callback called = *this;
    for (const Target& target : called.m_targets) {
      Ref<Shared> owner = target.owner;
      if (owner || !target.isOwned) static_cast<Taking&>(*target.call).Run(args...);
    }
  }

 private:
  struct Taking : Call {
    virtual void Run(Args... args) = 0;
  };
  template <class Function>
  struct CallOf final : Taking {
    explicit CallOf(Function function) : function(std::move(function)) {}
    void Run([[maybe_unused]] Args... args) override {
      if constexpr (std::is_invocable_v<Function&, Args...>) {
        function(std::forward<Args>(args)...);
      } else {
        function();
      }
    }
    Function function;
  };
  template <class Function>
  static Call* MakeCall(Function function) {
    return new CallOf<Function>(std::move(function));
  }
};

// Listeners<Args...>: what a scene component calls. It does keep their owners alive, until its object is
// destroyed: so a view needs no other holder than the objects that it serves.
//
//   New<ItemNormalUI>(slot)->Show(item);   can be touched as long as the slot is there
template <class... Args>
class Listeners {
 public:
  Listeners() = default;
  Listeners(const Callback<Args...>& calls) : m_calls(calls), m_owners(calls.GetOwners()) {}
  Listeners& operator=(const Callback<Args...>& calls) { return *this = Listeners(calls); }
  Listeners(const Listeners&) = default;
  Listeners& operator=(Listeners other) noexcept {  // what it drops may look at these
    std::swap(m_calls, other.m_calls);
    std::swap(m_owners, other.m_owners);
    return *this;
  }

  explicit operator bool() const { return static_cast<bool>(m_calls); }
  operator const Callback<Args...>&() const { return m_calls; }

  void Add(const Callback<Args...>& call) { Change(&Callback<Args...>::Add, call); }
  void AddOnce(const Callback<Args...>& call) { Change(&Callback<Args...>::AddOnce, call); }
  void Remove(const Callback<Args...>& call) { Change(&Callback<Args...>::Remove, call); }
  void Clear() { *this = Listeners(); }

  void operator()(Args... args) const { m_calls(std::forward<Args>(args)...); }

 private:
  void Change(void (Callback<Args...>::*how)(const Callback<Args...>&), const Callback<Args...>& call) {
    (m_calls.*how)(call);
    auto dropped = std::exchange(m_owners, m_calls.GetOwners());
  }

  Callback<Args...> m_calls;
  std::vector<Ref<Shared>> m_owners;
};
