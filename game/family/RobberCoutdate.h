// How many robbers are left in the family hall.
#pragma once

#include "engine/base/Ref.h"

class RobberCoutdate : public Shared {
 public:
  static Ref<RobberCoutdate> GetInstance() {
    static auto* instance = new Ref<RobberCoutdate>(New<RobberCoutdate>());
    return *instance;
  }
  void SendRobberCoutdateCMd0() { NotBuilt("RobberCoutdate::SendRobberCoutdateCMd0"); }
  int m_guid_count = 0;
  bool m_exitfighted = false, m_RobberEnter = false;
};
