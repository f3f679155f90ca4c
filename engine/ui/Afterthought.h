// Afterthought: whoever presses twice quickly doesn't mean what the first click has brought there, be it
// another widget or what a row of a list has come to stand for. Widgets don't hear of such a press as a
// click; whoever listens to the pointer himself, as scenes do, asks in its frame.
#pragma once

#include "engine/scene/GameObject.h"

bool IsAfterthought();
bool GoesOnTouching();                              // the last press was where the one before was, soon after it
void RememberClick(const Ref<GameObject>& object);  // by code, in place of the player

// What its row says, but for figures, which rise by a touch, and of how many it is one: where they close up,
// the next may differ in its figures alone. "" for what lies in no list.
Text WhatStandsBeside(const Ref<GameObject>& button);
