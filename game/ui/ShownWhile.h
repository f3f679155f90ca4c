// What is on the screen only while something holds, whenever it was filled last: that is asked again after each
// change.
//
//   ShowWhile(badge, [] { return DoubleRevenueSys::GetInstance()->sysType == ELimitSystemType_Mine; });
#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

// An object, which comes and goes with it.
void ShowWhile(const Ref<GameObject>& object, std::function<bool()> holds);

// A screen. When it has lost its sense, the player is told why and led back.
void CloseUnless(const Ref<GameObject>& screen, std::function<bool()> holds, int why, const Callback<>& close);
