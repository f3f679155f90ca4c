// VarietyStoreMgr: the welfare page that tells when the shops renew their goods for less.
#pragma once

#include "game/activities/welfare/WelfarePage.h"

class VarietyStoreMgr : public WelfarePage {
 public:
  static Ref<VarietyStoreMgr> getInstance();
  VarietyStoreMgr() : WelfarePage("WelfareSys/NoticePage") {}

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until it once led to the shops, on this device

 private:
  void Build() override;
  void Draw() override;
  void ShowTime() override;
  void OnClickGoBtn();
};
