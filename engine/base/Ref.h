// The one kind of shared reference. An object lives as long as somebody refers to it; main thread only.
//
//   Ref<Pet> pet = New<Pet>("Red Hare");   // none by default
//   if (pet) pet->Feed();                  // a use through none throws
//
// What its users can count on:
// - a constructor may hand its object out: `Ref<Pet> me = this;`
// - `->` holds its object until the call has ended, so an object may drop its last reference while it runs;
// - an object that was declared gone (a destroyed scene object) reads as none through every old reference;
//   so does one whose constructor threw after it had handed the object out;
// - a Ref to a class that is only declared can be kept, copied and dropped;
// - a Ref to an interface works too: the interface derives from nothing, the object's class from both.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "engine/base/Error.h"

class Shared;
template <class T>
class Ref;

// How many objects of a class live; a system that is left must give back what it took.
struct LiveCount {
  void AddOne();

  const std::type_info& type;
  std::int64_t live = 0;
  bool isListed = false;
};
template <class T>
constinit inline LiveCount liveCount{typeid(T)};
std::map<std::string, std::int64_t> LiveObjects();
std::string ReadableName(const std::type_info& type);

// What Back refers to: outlives the object and knows when it is gone.
struct BackPoint {
  Shared* object;
  std::int32_t uses;
};

class Shared {
 public:
  Shared(const Shared&) = delete;
  Shared& operator=(const Shared&) = delete;
  virtual ~Shared();
  static void* operator new(std::size_t size);
  static void operator delete(void* memory, std::size_t size);

  // Destroyed, though somebody still refers to it: every reference reads as none.
  bool IsGone() const { return m_gone; }
  int Uses() const { return m_uses; }  // the references to it

 protected:
  Shared() = default;
  void SetGone(bool gone = true) { m_gone = gone; }
  // Runs right after the constructor: here virtual operations reach the subclass.
  virtual void OnNew() {}

 private:
  template <class T, class... Args>
  friend Ref<T> New(Args&&... args);
  friend void Begin(Shared* object, LiveCount& count);
  friend void Hold(Shared* object);
  friend void Release(Shared* object);
  friend BackPoint* PointBack(Shared* object);

  std::int32_t m_uses =
      1;  // the constructor's own until New() has its reference, at the end the destructor's
  bool m_gone = false;
  LiveCount* m_count = nullptr;
  BackPoint* m_back = nullptr;
};

inline void Hold(Shared* object) {
  if (object) ++object->m_uses;
}
void Release(Shared* object);  // stands at the end of each scope: inlined it is a twentieth of the program
void Begin(Shared* object, LiveCount& count);  // after its constructor
BackPoint* PointBack(Shared* object);
void ReleaseBack(BackPoint* point);

[[noreturn]] void ThrowNone(const std::type_info& type);
[[noreturn]] void ThrowNoSuch(const std::type_info& type);

template <class T>
T* FromShared(Shared* object) {
  if constexpr (std::is_base_of_v<Shared, T>) {
    return static_cast<T*>(object);
  } else {
    return dynamic_cast<T*>(object);
  }
}

template <class T>
Shared* ToShared(T* object) {
  if constexpr (std::is_base_of_v<Shared, T>) {
    return const_cast<std::remove_const_t<T>*>(object);
  } else {
    return dynamic_cast<Shared*>(object);
  }
}

template <class T>
class Ref {
 public:
  using Target = T;

  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : m_object(ToShared(object)) { Hold(m_object); }
  Ref(const Ref& other) : m_object(other.m_object) { Hold(m_object); }
  Ref(Ref&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : m_object(other.Raw()) { Hold(m_object); }
  ~Ref() { Release(m_object); }
  Ref& operator=(Ref other) noexcept {
    std::swap(m_object, other.m_object);
    return *this;
  }

  explicit operator bool() const { return Alive() != nullptr; }

  // The object, or null; for a moment's use.
  T* Get() const {
    Shared* object = Alive();
    return object ? FromShared<T>(object) : nullptr;
  }

  // Holds the object until the end of the full expression.
  class Call {
   public:
    explicit Call(Shared* object) : m_object(object) { Hold(m_object); }
    Call(const Call&) = delete;
    ~Call() { Release(m_object); }
    T* operator->() const { return FromShared<T>(m_object); }

   private:
    Shared* m_object;
  };
  Call operator->() const { return Call(Checked()); }
  T& operator*() const { return *FromShared<T>(Checked()); }

  // The same object as another class: throws for a wrong one, as for none. Cast() below answers none.
  template <class U>
  Ref<U> As() const {
    U* object = dynamic_cast<U*>(Checked());
    if (!object) ThrowNoSuch(typeid(U));
    return Ref<U>(object);
  }

  Shared* Raw() const { return m_object; }  // also when gone: for identity and for holding only

  static Ref Adopt(T* object) {
    Ref ref;
    ref.m_object = ToShared(object);
    return ref;
  }

 private:
  Shared* Alive() const { return m_object && !m_object->IsGone() ? m_object : nullptr; }
  Shared* Checked() const {
    if (!m_object || m_object->IsGone()) ThrowNone(typeid(Ref<T>));
    return m_object;
  }

  Shared* m_object = nullptr;
};

template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
  Shared* left = a ? a.Raw() : nullptr;
  return left == (b ? b.Raw() : nullptr);
}
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
  return !a;
}

template <class T, class... Args>
Ref<T> New(Args&&... args) {
  Ref<T> ref = Ref<T>::Adopt(new T(std::forward<Args>(args)...));
  Begin(ref.Raw(), liveCount<T>);
  return ref;
}

// The same object as another class, or none when it is none or no T.
template <class T, class U>
Ref<T> Cast(const Ref<U>& object) {
  return Ref<T>(object ? dynamic_cast<T*>(object.Raw()) : nullptr);
}

// Of exactly this class, not of a subclass.
template <class T, class U>
bool IsExactly(const Ref<U>& object) {
  if (!object) return false;
  const Shared& shared = *object.Raw();
  return typeid(shared) == typeid(T);
}

// A reference that doesn't count, for what points back at its owner: none when the owner is gone.
template <class T>
class Back {
 public:
  Back() = default;
  Back(std::nullptr_t) {}
  Back(T* object) : m_point(object ? PointBack(ToShared(object)) : nullptr) {}
  Back(const Ref<T>& object) : m_point(object ? PointBack(object.Raw()) : nullptr) {}
  Back(const Back& other) : m_point(other.m_point) {
    if (m_point) ++m_point->uses;
  }
  ~Back() { ReleaseBack(m_point); }
  Back& operator=(Back other) noexcept {
    std::swap(m_point, other.m_point);
    return *this;
  }

  Ref<T> Get() const {
    return m_point && m_point->object ? Ref<T>(FromShared<T>(m_point->object)) : Ref<T>();
  }
  operator Ref<T>() const { return Get(); }
  explicit operator bool() const { return m_point && m_point->object && !m_point->object->IsGone(); }
  typename Ref<T>::Call operator->() const { return Get().operator->(); }
  // The same object, even if it is gone by now.
  friend bool operator==(const Back&, const Back&) = default;

 private:
  BackPoint* m_point = nullptr;
};

template <class T>
struct std::hash<Ref<T>> {
  std::size_t operator()(const Ref<T>& ref) const { return std::hash<const void*>()(ref.Raw()); }
};
