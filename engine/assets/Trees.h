// Object trees from content/objects/, written as docs/trees.md describes. Others load trees through Assets,
// and scenes through Scenes.
#pragma once

#include <functional>

#include "engine/base/Xml.h"
#include "engine/scene/GameObject.h"

// A template; none when there is no such file. A malformed one throws an error that begins with file:line.
Ref<GameObject> ReadTree(const Text& path);
Ref<GameObject> ReadTree(const XmlElement& root, const Text& file, int layer);

// Destroys a loaded tree, unless somebody besides the caller refers to it or to a part of it.
bool ReleaseTree(GameObject& tree);
void ForgetTreeFiles();  // the texts of trees that others use

// Called for each object that its file gives no place, with its neighbour before it: the layer that knows how
// large things are puts one below the other.
void OnUnplaced(std::function<void(GameObject& object, const GameObject& before)> place);
