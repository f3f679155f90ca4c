// What the player does on a line-up screen.
#pragma once

#include "engine/base/Text.h"

class IFormationBaseInterface {
 public:
  virtual ~IFormationBaseInterface() = default;
  virtual void StartBattle() = 0;
  virtual void BackToLastSys() = 0;
  virtual void SelectCardType(Text name) = 0;  // the filter's button
  virtual void ClickHero(int cardId) = 0;
  virtual void ClickSlot(std::uint8_t slotId) = 0;
  virtual void ClickOut(std::uint8_t slotId) = 0;
  virtual void ClickCancel() = 0;
  virtual void OnSkipOpClick() = 0;
  virtual void OnUpDownClick(bool up) = 0;            // place all, or take all off
  virtual void OnBarbarianTeamClick(int teamId) = 0;  // from 1
  virtual void OnShowPlotPanel() = 0;
};
