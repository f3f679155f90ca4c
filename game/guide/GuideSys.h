// The tutorial: leads a new player from button to button.
#pragma once

#include "engine/base/Error.h"

namespace GuideSys {

inline void ExcuteNextGuide() { NotBuilt("GuideSys::ExcuteNextGuide"); }

}  // namespace GuideSys
