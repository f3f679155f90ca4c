// The bundles that content/bundles.xml names, with their index:
//
//   <bundle name="ui_bag" type="UI" folder="BagSys" as="AT_Ui" needs="ui_common"/>
//
// holds all trees and pictures of a folder, for the game to load them as that kind of asset. While one of
// them is loaded, the bundles that it needs are open as well.
#pragma once

#include "engine/base/Text.h"

// One pack, as it is unpacked into the persistent folder.
std::string PackBundles(const Text& content);
