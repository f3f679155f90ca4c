// The expressions of heroes' faces. A face's material is the model's name, "_Face" and the expression's
// suffix.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Text.h"

namespace FaceMap {

ENUM(FaceType, std::int32_t, Default = 0, Angry = 1, CloseEye = 2, Cry = 3, Happy = 4, Scared = 5, Skill = 6,
     Max = 7)

inline Text SuffixOf(FaceType face) {  // none for what is no expression
  constexpr const char* suffixes[] = {"", "_Angry", "_Closeeye", "_Cry", "_Happy", "_Scared", "_Skill"};
  int index = static_cast<int>(face);
  return index >= 0 && index < static_cast<int>(FaceType::Max) ? suffixes[index] : nullptr;
}

}  // namespace FaceMap
