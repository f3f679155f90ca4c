// Clipboard: texts that go from one program to another. Without a window they stay within this one.
#pragma once

#include "engine/base/Text.h"

namespace Clipboard {

Text Read();  // never none
void Write(const Text& text);

}  // namespace Clipboard
