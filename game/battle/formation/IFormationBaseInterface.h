// What the player does on a line-up screen. Not every one has all of it.
#pragma once

#include "engine/base/Text.h"

class IFormationBaseInterface {
 public:
  virtual ~IFormationBaseInterface() = default;
  virtual void StartBattle() = 0;
  virtual void BackToLastSys() = 0;
  virtual void SelectCardType(Text /*name*/) {}  // the filter's button
  virtual void ClickHero(int /*cardId*/) {}
  virtual void ClickSlot(std::uint8_t /*slotId*/) {}
  virtual void ClickOut(std::uint8_t /*slotId*/) {}
  virtual void ClickCancel() {}
  virtual void OnSkipOpClick() {}
  virtual void OnUpDownClick(bool /*up*/) {}            // place all, or take all off
  virtual void OnBarbarianTeamClick(int /*teamId*/) {}  // from 1
  virtual void OnShowPlotPanel() {}
};
