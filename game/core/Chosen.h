// Chosen: what the player has chosen on a screen, be it a page, a hero or what he has typed. It belongs to
// his visit: whoever steps back from elsewhere finds it again, whoever comes anew finds the first choice.
// What a window holds is forgotten when it is closed, unless the player leaves while it is open.
//
//   Chosen<int> m_soul{"soul", 1001};       reads and is written as an int
//
// Names are those of one system.
//
// A window over a screen that is open when the player leaves is opened again when he steps back, if whoever
// opened it said how. Over the town WayBack does so.
//
//   Visit::OpensAgain(window, {this, &FarmSys::OnShowBuffDialog});
//
// Lists are found as far scrolled as they were, by themselves.
#pragma once

#include <map>
#include <string>

#include "engine/base/Callback.h"
#include "engine/base/Math.h"
#include "engine/base/Value.h"
#include "game/core/ESubSys.h"

class GameObject;

// The choices of the visit that goes on now.
namespace Visit {

int Number();
Value Find(const char* name);  // none when nothing was chosen
void Note(const char* name, Value choice);
void Forget(const char* name);

void OpensAgain(const Ref<GameObject>& window, const Callback<>& opens);

using Lists = std::map<std::string, Vec2>;  // by their paths
Lists Scrolled();                           // that are open and not at their start, and how far

void Leave(ESubSys system);
void Enter(ESubSys system, bool isStepBack);
void OpenWindows();  // once the screen is there

}  // namespace Visit

template <class T>
class Chosen {
 public:
  explicit Chosen(const char* name, T first = T()) : m_name(name), m_first(std::move(first)) {}
  ~Chosen() {
    if (m_visit == Visit::Number()) Visit::Forget(m_name);
  }
  Chosen(const Chosen&) = delete;

  operator const T&() const { return Get(); }
  const T& Get() const {
    if (std::exchange(m_visit, Visit::Number()) != Visit::Number()) {
      Value left = Visit::Find(m_name);
      m_isAsLeft = !left.IsNone();
      m_value = m_isAsLeft ? left.As<T>() : m_first;
    }
    return m_value;
  }
  // The player has come back to it, and hasn't chosen since.
  bool IsAsLeft() const {
    Get();
    return m_isAsLeft;
  }
  Chosen& operator=(T value) {
    m_visit = Visit::Number();
    m_isAsLeft = false;
    m_value = std::move(value);
    Visit::Note(m_name, m_value);
    return *this;
  }

  void Forget() {
    *this = m_first;
    Visit::Forget(m_name);
  }

 private:
  const char* m_name;
  T m_first;
  mutable T m_value{};
  mutable bool m_isAsLeft = false;
  mutable int m_visit = -1;
};

template <class T>
auto ToInt(const Chosen<T>& chosen) {
  return ToInt(chosen.Get());
}
template <class T>
void AppendTo(std::string& out, const Chosen<T>& chosen) {
  AppendTo(out, chosen.Get());
}
