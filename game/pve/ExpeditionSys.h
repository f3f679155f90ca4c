// The expedition.
#pragma once

#include "game/core/StillToCome.h"
#include "game/core/UnbuiltSys.h"

// Registers the expedition under its subsystem id. Its members are static, so callers need no
// instance; the introduction goes to StillToCome, the two queries to NotBuilt.
class ExpeditionSys : public UnbuiltSys {
 public:
  ExpeditionSys() : UnbuiltSys(ESubSys::Expedition) {}
  static void ShowIntroductionDialog() { StillToCome("ExpeditionSys::ShowIntroductionDialog"); }
  static bool CheckShowRedTips() { return NotBuilt("ExpeditionSys::CheckShowRedTips"); }
  static int GetExpeditionRemain() { return NotBuilt("ExpeditionSys::GetExpeditionRemain"); }  // free resets
};
