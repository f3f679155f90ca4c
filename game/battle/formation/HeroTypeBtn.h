// A button that filters a list of heroes by their attack type.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Label;

class HeroTypeBtn : public Shared {
 public:
  HeroTypeBtn(Ref<GameObject> btn, Text btnName, Callback<Text> selectCardType);  // gets the object's name
  void SetSelected(Text name);  // whether it is the one of that name

 private:
  Ref<GameObject> m_btn, m_selected, m_unSelected;
  Ref<Label> m_btnName;
};
