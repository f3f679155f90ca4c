// The expressions of heroes' faces. A face's material is the model's name, "_Face" and the expression's
// suffix.
#pragma once

#include "engine/base/Text.h"

namespace FaceMap {

enum class FaceType { Default, Angry, CloseEye, Cry, Happy, Scared, Skill, Max };

inline Text SuffixOf(FaceType face) {  // none for what is no expression
  constexpr const char* suffixes[] = {"", "_Angry", "_Closeeye", "_Cry", "_Happy", "_Scared", "_Skill"};
  int index = static_cast<int>(face);
  return index >= 0 && index < static_cast<int>(FaceType::Max) ? suffixes[index] : nullptr;
}

}  // namespace FaceMap
