// The names of a hero's destinies.
#pragma once

#include "game/ui/UIBase.h"

class CardDestinyOnLeftUI : public UIBase {
 public:
  explicit CardDestinyOnLeftUI(Ref<GameObject> /*parent*/) { NotBuilt("CardDestinyOnLeftUI"); }
  void SetData(List<Text> /*names*/) { NotBuilt("CardDestinyOnLeftUI::SetData"); }
};
