// RebornSystem: the rebirth of heroes: gives up part of a hero's growth for what it has cost.
#pragma once

#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class RebornSysUI;

class RebornSystem : public SubSysBase {
 public:
  RebornSystem();
  static bool CheckShowRedTips() { return false; }

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnBackToLastSys();  // to the hero from whom the player came
  void OpenSelectSys(int cardID) {
    m_shownId = cardID;
    Show(cardID, true);
  }
  void ChangeToPreviewForActivedCard(int) {}

 private:
  void Show(int cardID, bool showSay);
  void OnRewards(Ref<FromServerData> fsData);

  Ref<RebornSysUI> m_RebornSysUI;
  int m_cardId = 0;  // for whom the player came
  Chosen<int> m_shownId{"hero"};
};
