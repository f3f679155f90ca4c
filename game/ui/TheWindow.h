// The one instance of a dialog that knows nothing beyond its window: made when it is first asked for, and
// gone when the player goes on to another system, whatever was open.
//
//   class InputWordDialog : public Shared, public SingleWindow<InputWordDialog> {
#pragma once

#include "game/core/TheOne.h"
#include "game/ui/Windows.h"

template <class T>
Ref<T> TheWindow() {
  static const AtVisitEnd end(&EndTheOne<T>);
  return TheOne<T>();
}

template <class T>
struct SingleWindow {
  static Ref<T> GetInstance() { return TheWindow<T>(); }
};
