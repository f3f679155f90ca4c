// The family's red packets, as the server told of them.
#pragma once

#include "engine/base/Ref.h"

class FamilyRedpacketDataHelp : public Shared {
 public:
  static Ref<FamilyRedpacketDataHelp> GetInstance() {
    static auto* instance = new Ref<FamilyRedpacketDataHelp>(New<FamilyRedpacketDataHelp>());
    return *instance;
  }
  void RefreshSysInfo() { NotBuilt("FamilyRedpacketDataHelp::RefreshSysInfo"); }
  bool GetSysRedPoint() { return NotBuilt("FamilyRedpacketDataHelp::GetSysRedPoint"); }
  Ref<Shared> m_getPanelData, m_sendPanelData, m_systenPanelData;  // none until they were asked for
};
