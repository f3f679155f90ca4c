/*
 * Builds the one shared Pointer at the first call.
 */
#include "engine/input/Pointer.h"

Pointer& Pointer::Now() {
  static Pointer now;
  return now;
}
