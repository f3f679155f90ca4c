// Which hero shall train? Those who are on no platform yet, by their kind.
#pragma once

#include "abi/EnumNames.h"
#include "game/core/TimerHelper.h"
#include "game/ui/UIBase.h"

class UIPracticedCardBagPanelScript : public UIBase {
 public:
  UIPracticedCardBagPanelScript();
  void showCardsByType(GameClient::ECardAttackType type);  // ECardAttackType_Max: all

 private:
  void AddCard(int card);
  void Place();

  Timer m_timerId;
};
