// A button that filters a list of heroes by their attack type.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Label;

class HeroTypeBtn : public Shared {
 public:
  HeroTypeBtn(Ref<GameObject> btn, Text btnName, Callback<Text> selectCardType);  // gets the object's name
  void SetSelected(Text name);  // whether it is the one of that name

  // One for each child, which is named like "Button_AP"; none before the texts for them are there.
  static List<Ref<HeroTypeBtn>> Below(const Ref<GameObject>& parent, const Callback<Text>& selectCardType);

 private:
  Ref<GameObject> m_btn, m_selected, m_unSelected;
  Ref<Label> m_btnName;
};
