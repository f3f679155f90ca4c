// The one instance of a dialog or a feature's data, made when it is first asked for and gone at the next
// login, from the event bus as well:
//
//   class RebirthDialog : public Shared, public Single<RebirthDialog> {
//   RebirthDialog::GetInstance()->Show();
//
// At that login its Destroy() is called, if it has one. What it made on the screen goes in any case
// (game/ui/Windows.h). What may end earlier drops itself by EndTheOne<T>(); the next who asks gets a new one.
// What belongs to the device and not to an account is a LastingSingle.
#pragma once

#include <concepts>
#include <utility>

#include "engine/base/Ref.h"
#include "game/core/AccountResets.h"

class IEventHandler;
void LeaveBus(const Ref<IEventHandler>& listener);

template <class T>
Ref<T>& PlaceOfTheOne() {
  static auto& one = *new Ref<T>;
  return one;
}

template <class T>
void EndTheOne() {
  Ref<T> old = std::exchange(PlaceOfTheOne<T>(), nullptr);
  if (!old) return;
  if constexpr (requires { old->Destroy(); }) old->Destroy();
  if constexpr (std::derived_from<T, IEventHandler>) LeaveBus(old);
}

template <class T>
Ref<T> TheOne() {
  static const AtReLogin forget(&EndTheOne<T>);
  Ref<T>& one = PlaceOfTheOne<T>();
  if (!one) one = New<T>();
  return one;
}

template <class T>
Ref<T> TheLasting() {
  static auto& one = *new Ref<T>(New<T>());
  return one;
}

template <class T>
struct Single {
  static Ref<T> GetInstance() { return TheOne<T>(); }
};
template <class T>
struct LastingSingle {
  static Ref<T> GetInstance() { return TheLasting<T>(); }
};
