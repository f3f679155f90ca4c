// VarietyStoreMgr: the welfare page that tells when the shops renew their goods for less.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

class VarietyStoreMgr : public NoticePage, public Single<VarietyStoreMgr> {
 public:
  VarietyStoreMgr() : NoticePage(3583, "RefreshStoreSys/RefreshStore") {}

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until it led to the shops in this run

 private:
  void OnClickGoBtn() override;
};
