// Rates the device by what it is made of, for the first graphics settings.
#pragma once

#include "engine/base/Error.h"

namespace Performance {

inline int getRank() {
  return NotBuilt("Performance::getRank");
}

}  // namespace Performance
