// SetUsable: a button that can be pressed now has its own look; else it is grey, and takes no touch.
#pragma once

#include "engine/scene/GameObject.h"

void SetUsable(const Ref<GameObject>& button, bool isUsable, const Text& look = "button1");
