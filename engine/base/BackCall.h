// BackCall: a callback that doesn't keep its owner alive, for what a screen gives to its own cells and pages.
// It holds them, so that a plain one would hold all of them for good.
//
//   m_cells.Add(New<HeroCell>(root, BackCall(this, &HeroList::OnHero)));
//   cell->SetClick(BackCall<>(this, [this, slot] { Choose(slot); }));
//
// It does nothing once the owner is gone.
#pragma once

#include "engine/base/Callback.h"

template <class... Args, class T, class Call>
Callback<Args...> BackCall(T* owner, Call call) {
  return {static_cast<Shared*>(nullptr), [owner = Back<T>(owner), call](Args... args) {
            if (Ref<T> held = owner) call(std::forward<Args>(args)...);
          }};
}
template <class T, class Base, class... Args>
Callback<Args...> BackCall(T* owner, void (Base::*method)(Args...)) {
  return BackCall<Args...>(owner,
                           [owner, method](Args... args) { (owner->*method)(std::forward<Args>(args)...); });
}
