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

template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  Callback(void (*function)(Args...)) {
    if (function)
      Hold(nullptr, Bytes(function), [function](Args... args) { function(std::forward<Args>(args)...); });
  }
  template <class T, class Base>
  requires std::is_base_of_v<Base, T> Callback(T* owner, void (Base::*method)(Args...)) {
    Hold(ToShared(owner), Bytes(method),
         [owner, method](Args... args) { (owner->*method)(std::forward<Args>(args)...); });
  }
  template <class T, class Base>
  requires std::is_base_of_v<Base, T> Callback(const Ref<T>& owner, void (Base::*method)(Args...))
      : Callback(owner.Get(), method) {}
  // Any callable that takes the arguments, or none of them.
  template <class T, class Call>
  requires((std::is_invocable_v<Call, Args...> || std::is_invocable_v<Call>)&&!std::is_member_pointer_v<Call>)
      Callback(T* owner, Call call) {
    auto kept = std::make_shared<Call>(std::move(call));
    Hold(ToShared(owner), Bytes(kept.get()), [kept]([[maybe_unused]] Args... args) {
      if constexpr (std::is_invocable_v<Call, Args...>) {
        (*kept)(std::forward<Args>(args)...);
      } else {
        (*kept)();
      }
    });
  }
  Callback(const Callback&) = default;
  Callback& operator=(Callback other) noexcept {  // what it drops may look at this callback
    std::swap(m_targets, other.m_targets);
    return *this;
  }

  explicit operator bool() const { return !m_targets.empty(); }
  friend bool operator==(const Callback& a, const Callback& b) { return a.m_targets == b.m_targets; }

  void Add(const Callback& other) {
    auto added = other.m_targets;
    m_targets.insert(m_targets.end(), added.begin(), added.end());
  }
  // For listeners that must be called once however often they are added.
  void AddOnce(const Callback& other) {
    Remove(other);
    Add(other);
  }
  // Removes each target of the other once; harmless when it isn't there.
  void Remove(const Callback& other) {
    auto removed = other.m_targets;
    for (const Target& target : removed) {
      auto at = std::find(m_targets.begin(), m_targets.end(), target);
      if (at != m_targets.end()) m_targets.erase(at);
    }
  }
  void Clear() { auto dropped = std::exchange(m_targets, {}); }

  // Those that still live.
  std::vector<Ref<Shared>> GetOwners() const {
    std::vector<Ref<Shared>> owners;
    for (const Target& target : m_targets) owners.push_back(target.owner);
    return owners;
  }

  void operator()(Args... args) const {
    auto targets = m_targets;
    for (const Target& target : targets) {
      Ref<Shared> owner = target.owner;
      if (owner || !target.isOwned) (*target.call)(args...);
    }
  }

 private:
  using Name = std::array<char, 16>;  // the method's or function's address
  struct Target {
    Back<Shared> owner;
    bool isOwned;
    Name name;
    std::shared_ptr<std::function<void(Args...)>> call;
    friend bool operator==(const Target& a, const Target& b) {
      return a.owner == b.owner && a.name == b.name;
    }
  };

  template <class T>
  static Name Bytes(T value) {
    static_assert(sizeof(T) <= sizeof(Name));
    Name name{};
    std::memcpy(name.data(), &value, sizeof(T));
    return name;
  }
  void Hold(Shared* owner, Name name, std::function<void(Args...)> call) {
    m_targets.push_back(
        {owner, owner != nullptr, name, std::make_shared<std::function<void(Args...)>>(std::move(call))});
  }

  std::vector<Target> m_targets;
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
