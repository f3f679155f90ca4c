// Reader: lets a window's last frame stand while other threads read the pictures that the next one needs.
#pragma once

#include "engine/draw/Picture.h"

namespace Reader {

// Thrown where a frame needs the pixels of a picture that isn't read yet. Whatever was being painted with it
// is painted again later.
struct Pending {};

// Answers whether all was there.
template <class Paint>
bool Try(const Paint& paint) {
  try {
    paint();
    return true;
  } catch (const Pending&) {
    return false;
  }
}

// Paints a frame, unless pictures are missing, or are still being read for the last one that was tried.
void Paint(const std::function<void()>& frame);

// Has another thread read a picture that will soon be shown, while frames go on.
void ReadAhead(Picture& picture);

// For work of this thread on so many pixels: when the frame has already done much, the rest is for the next
// one.
void TakeTurn(std::size_t pixels);

// For a picture of so many pixels. `read` is called on any thread: it may not touch Ref, Text, List or Map.
Picture::Read OnAnyThread(std::size_t pixels, Picture::Read read);

}  // namespace Reader
