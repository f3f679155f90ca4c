// SlotsSys: the family's slot machine. A turn spins six reels, and those that don't show the lucky symbol may
// spin again until the reward is taken. The native library decides what comes, and keeps the turn; leaving
// and coming back shows it as it was.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"

class SlotsSysUI;

class SlotsSys : public SubSysBase {
 public:
  SlotsSys();
  static bool ChekShowRedTips();  // plays are left

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  void HandleSlotsResultStatus(int num, int left_play_num, int left_reset_num,
                               List<Ref<GameClient::PlayerReward>> list);
  void HandleRewardSlotStatus();
  void Fill();

  Ref<SlotsSysUI> m_slotsUI;  // while the system is entered
  int m_specialCount = 0;     // lucky symbols of the open turn
  List<int> m_intArray;       // how far each reel's symbols stand from rest
  bool m_hasEntered = false;  // a reward waits to be taken
};
