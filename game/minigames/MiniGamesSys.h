// The small games that turn up in the campaign: starts them, and gives the place back when they are over.
#pragma once

#include "engine/base/Callback.h"

class MiniGamesSys : public Shared {
 public:
  static Ref<MiniGamesSys> GetInstance();

  // hideFightUI(true) shows again what lies behind.
  void EnterSys(int gameType, Callback<bool> hideFightUI);
  void UpdateSys(double time);
  void ExitSys();

 private:
  Callback<bool> callBack;
};
