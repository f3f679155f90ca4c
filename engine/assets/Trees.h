// Object trees from content/objects/, written as docs/trees.md describes. Others load trees through Assets,
// and scenes through Scenes.
#pragma once

#include <set>
#include <unordered_set>

#include "engine/base/Xml.h"
#include "engine/scene/GameObject.h"

// A template; none when there is no such file. A malformed one throws an error that begins with file:line.
Ref<GameObject> ReadTree(const Text& path);
Ref<GameObject> ReadAnyTree(const Text& path);  // the one that stands in for those without a file
Ref<GameObject> ReadTree(const XmlElement& root, const Text& file, int layer);

// All that were read so far, those that others use too: what nobody ever sees isn't among them.
const std::set<Text>& TreesRead();

// Destroys a loaded tree, unless somebody besides the caller refers to it or to a part of it.
bool ReleaseTree(GameObject& tree);
void ForgetTreeFiles();  // the texts of trees that others use

// Called for each object with its parts, inner ones first: the layer that knows how large things are finds a
// place for those that aren't placed.
using Placed = std::unordered_set<const GameObject*>;
void OnUnplaced(void (*place)(GameObject& object, const Placed& placed));
// Called for each object that an element of a file has made, and again for one that uses that file.
void OnMade(void (*made)(GameObject& object, const Text& file, int line));
// Asked for the words behind text="#165".
void OnNumberedText(Text (*text)(int number));
