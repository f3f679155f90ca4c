// Which of two objects comes later in the tree: parents before their children, children in their order.
#pragma once

#include "engine/scene/GameObject.h"

bool IsLaterInTree(const GameObject& object, const GameObject& other);
