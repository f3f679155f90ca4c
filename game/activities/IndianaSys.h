// The treasure snatch.
#pragma once

#include "game/core/UnbuiltSys.h"

class IndianaSys : public UnbuiltSys {
 public:
  IndianaSys() : UnbuiltSys(ESubSys::Indiana) {}
  // The registered system; its first request asks the server for its state.
  static Ref<IndianaSys> GetInstance() { return NotBuilt("IndianaSys::GetInstance"); }
  static inline bool isShow = false;
};
