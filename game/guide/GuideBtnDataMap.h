// The table "GuideBtn": what a lesson can point at.
#pragma once

#include "engine/base/Error.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct GuideBtnInfoData : Shared {
  Text GuideBtnId;
  Text GuideObjPath;  // in the scene
};

namespace GuideBtnDataMap {

inline Ref<GuideBtnInfoData> Find(const Text& /*guideBtnId*/) {
  return NotBuilt("GuideBtnDataMap::m_guideBtnInfos");
}

}  // namespace GuideBtnDataMap
