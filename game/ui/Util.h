// Small helpers on texts, times and points that no feature owns.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Math.h"

class AndroidObject;

namespace Util {

Text AStringToCString(const Ref<AndroidObject>& astring);  // of a text object of the phone's platform

// The next number in the text, from the index on: "Mali-G72 MP3" has 72 and 3. The index then stands behind
// it. 0 when none is left.
int transferString2IntFrom(Text str, int& searchIndex);
double transferString2DoubleFrom(Text str, int searchIndex);  // "v1.2.3" has 1.2

Text replaceii(Text source, Text flag, Text repl);  // everywhere, once
Text getTranslate(Text content, Text args);         // "{0} has {1}" with "Lv 5"

// Where the main camera shows a point of the scene. False for one behind it, which is mirrored to its front.
bool WorldToScreenPoint(Vec3 pos, Vec3& screenPos);

}  // namespace Util

namespace StringUtlis {

int Count(Text str, char c);
List<Text> Split(Text str, char start, char end);  // what lies outside the pairs: "ab(cd)ef" gives ab and ef

}  // namespace StringUtlis
