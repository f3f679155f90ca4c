// The one instance of a dialog or a feature's data, made when it is first asked for and gone at the next
// login:
//
//   Ref<RebirthDialog> RebirthDialog::GetInstance() { return TheOne<RebirthDialog>(); }
//
// At that login its Destroy() is called, if it has one: there it destroys what it made in the scene and
// leaves the event bus. What must outlive a login has a static of its own.
#pragma once

#include <utility>

#include "engine/base/Ref.h"
#include "game/core/AccountResets.h"

template <class T>
Ref<T> TheOne() {
  static auto& one = *new Ref<T>;
  static const AtReLogin forget([] {
    Ref<T> old = std::exchange(one, nullptr);
    if constexpr (requires { old->Destroy(); }) {
      if (old) old->Destroy();
    }
  });
  if (!one) one = New<T>();
  return one;
}
