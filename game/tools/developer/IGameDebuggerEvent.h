// What the panel of the GM console reports: everything typed and pressed. It knows nothing of commands.
#pragma once

#include "engine/base/Text.h"

// Values arrive as the text of the inputs, numbers included, so whoever implements this has to
// parse them and deal with empty ones.
class IGameDebuggerEvent {
 public:
  virtual ~IGameDebuggerEvent() = default;

  virtual void OnButtonSpecialCmd(Text cmd) = 0;
  virtual void OnButtonLead(Text level, Text vipLevel) = 0;
  // Star comes before rank and level here, while "gm addCard" takes them the other way round.
  virtual void OnButtonCard(Text cardId, Text cardStar, Text cardRank, Text cardLevel) = 0;
  virtual void OnEndEditCardId(Text cardId) = 0;
  virtual void OnEndEditCardName(Text cardName) = 0;
  virtual void OnButtonGetEquipment(Text cardId) = 0;
  virtual void OnButtonItem(Text itemId, Text itemCount) = 0;
  virtual void OnEndEditItemId(Text itemId) = 0;
  virtual void OnEndEditItemName(Text itemName) = 0;
  virtual void OnButtonCost(Text costType, Text costCount) = 0;
  virtual void OnEndEditCostType(Text costType) = 0;
  virtual void OnButtonLazy(Text buttonName) = 0;
  virtual void OnGuideIndex(Text index) = 0;
  virtual void OnSpecialBattle(Text sceneDataId, Text fieldDataId, Text diffcult) = 0;
  // No parameter: the panel leaves the number in GameDebugger::ComputerCount before it calls.
  virtual void OnAddPlayer() = 0;
  virtual void OnCardName() = 0;
  virtual void OnCostName() = 0;
  // Likewise, with the number in GameDebugger::Count.
  virtual void OnDoSomething() = 0;
};
