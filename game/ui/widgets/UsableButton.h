// Buttons that can't be pressed now are grey; else they have their own look. SetUsable: a grey one takes no
// touch. LookUsable: it still takes one, and its screen tells what is missing.
#pragma once

#include "engine/scene/GameObject.h"

void SetUsable(const Ref<GameObject>& button, bool isUsable, const Text& look = "button1");
void LookUsable(const Ref<GameObject>& button, bool isUsable, const Text& look = "button1");
