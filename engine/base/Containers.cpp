#include "engine/base/Map.h"

void ThrowOutside(int index, int count) {
  Throw("index " + std::to_string(index) + " is outside a list of " + std::to_string(count));
}

void ThrowMissingKey() {
  Throw("a map has no such key");
}
void ThrowRepeatedKey() {
  Throw("a map has that key already");
}
