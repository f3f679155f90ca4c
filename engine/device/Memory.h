// How the program takes its memory from the system.
#pragma once

#include <cstddef>

namespace Memory {

std::size_t GetUsed();  // in bytes, by the whole program

// Memory that was never used before comes page by page, which holds up a frame that shows much that is new.
// From now on another thread uses some in advance.
void KeepReady();

}  // namespace Memory
