// Ends one part of a screen, which may be none or ask for itself while it ends.
#pragma once

#include <utility>

#include "engine/base/Ref.h"

template <class T>
void DestroyOne(Ref<T>& part) {
  if (auto old = std::exchange(part, nullptr)) old->Destroy();
}
