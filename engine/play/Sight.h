// Sight: what a player sees on the screen, for who plays by script.
//
// A name finds the objects that are called so and can be seen; "A/B" only those called B somewhere below an
// A. "=text" finds what says so. "A#3" is the third of those that "A" finds.
#pragma once

#include <optional>
#include <vector>

#include "engine/scene/GameObject.h"

class Widget;

namespace Sight {

// Those that are shown, the topmost first; of one screen in the order of its tree.
std::vector<Ref<GameObject>> Find(std::string_view name);
bool IsShown(const Ref<GameObject>& object);

bool IsDot(const Widget& widget);  // a red one: something waits there

bool IsLike(std::string_view text, std::string_view pattern);  // in which * stands for anything
Text TextOf(const GameObject& object);  // as it is shown; none when it says nothing itself
// What is written on it, or on the first label below it, as it is shown; none without one.
Text ReadText(const Ref<GameObject>& object);

// Where a finger reaches the object or what belongs to it, in pixels; nothing when it is covered or off the
// screen.
std::optional<Vec2> PointOn(const Ref<GameObject>& object);
// What a touch in its middle goes to; none when nothing there takes it.
Ref<GameObject> TouchedOn(const Ref<GameObject>& object);

// All that can be read or touched, as a tree of names and texts, one a line.
Text Describe();

}  // namespace Sight
