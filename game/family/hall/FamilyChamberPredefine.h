// FamilyChamberPredefine: how free text travels in the family's commands, whose words are parted by blanks.
#pragma once

#include "engine/base/Text.h"

namespace FamilyChamberPredefine {

inline Text StringPackageFunc(bool pack, Text content) {
  return pack ? content.Replace(" ", "<br>") : content.Replace("<br>", " ");
}

}  // namespace FamilyChamberPredefine
