// CardDestinyOnLeftUI: the names of a hero's destinies.
#pragma once

#include "game/ui/UIBase.h"

class Label;

class CardDestinyOnLeftUI : public UIBase {
 public:
  explicit CardDestinyOnLeftUI(Ref<GameObject> parent);
  void SetData(List<Text> names);  // shows them, as many as there is room for

 private:
  List<Ref<Label>> m_labels;
};
