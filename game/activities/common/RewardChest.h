// RewardChest: one of the chests along a bar. It opens at a value: before that it is shut, then it shines and
// can be emptied once. Its tree is the form <chest>.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"

ENUM(GiftState, std::int32_t, Close = 0, Open = 1, Empty = 2)

class RewardChest : public Shared {
 public:
  explicit RewardChest(Ref<GameObject> chest);
  void WhenTouched(Callback<> touched);
  void SetState(GiftState state);
  void SetValue(int value);  // the number below it

 private:
  Ref<GameObject> m_chest;
  Text m_shutLook;  // the other two end in "_Ready" and "_Empty"
};
