// FashionPropertyData: what the player's fashion screen shows of one property, and what its rows tell it.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct FashionPropertyData : Shared {
  Text Icon, Name;
  int Property = 0, Max = 1;
};

class IPlayerFashionSysCallback {
 public:
  virtual ~IPlayerFashionSysCallback() = default;
  virtual void OnLockProperty(int index) = 0;  // or an effect, where these can be locked
};
