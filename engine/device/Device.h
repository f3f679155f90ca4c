// What the program may know of the machine that it runs on.
#pragma once

#include "engine/base/Math.h"
#include "engine/base/Text.h"

namespace Device {

Text Model();     // the maker's name for machines of this kind
Text Name();      // as its owner calls it
Text UniqueId();  // the same at every start, and tells nothing else
int ProcessorCount();

Text GraphicsName();
int GraphicsMemory();  // megabytes
int PixelFillRate();   // megapixels a second

// In pixels; changes with the window, which sets it.
Vec2 ScreenSize();
void SetScreenSize(Vec2 size);

}  // namespace Device
