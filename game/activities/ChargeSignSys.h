// Signing in after a recharge.
#pragma once

#include "engine/base/Map.h"
#include "game/core/StillToCome.h"

// Hands out one shared instance that holds whether the sign-in is open and the state of each
// award. Both fields are public, so callers can read them without a call.
class ChargeSignSys : public Shared {
 public:
  static Ref<ChargeSignSys> GetInstance() {
    static auto* instance = new Ref<ChargeSignSys>(New<ChargeSignSys>());
    return *instance;
  }
  void GetStatus() { NotBuilt("ChargeSignSys::GetStatus"); }
  bool CheckRedPoint() { return NotBuilt("ChargeSignSys::CheckRedPoint"); }
  bool CheckRedPoint(Map<int, int> /*awardState*/) { return NotBuilt("ChargeSignSys::CheckRedPoint"); }
  void Enter() { StillToCome("ChargeSignSys::Enter"); }
  void ReloginInit() { NotBuilt("ChargeSignSys::ReloginInit"); }
  bool m_open = false;
  // Keyed by the number of days signed in.
  Map<int, int> m_award_state;  // none until the status has come
};
